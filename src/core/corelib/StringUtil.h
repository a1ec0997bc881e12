#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// A namespace, so that every room can add its own text helpers under the same name.
namespace StringUtil
{
/// The bytes as valid UTF-8: what is not becomes the replacement character.
std::string BytesToString(std::string_view bytes);

/// A byte count in binary units, "1.50MB" with the format "F2"; below 1024 always whole: "512 B".
/// The format is "F" and the number of decimals.
std::string GetBytesReadable(std::int64_t i, std::string_view format);

/// Whole number with "," between groups of three digits.
std::string IntToAmountString(std::int64_t amount);
} // namespace StringUtil
