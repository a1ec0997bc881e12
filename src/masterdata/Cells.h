#pragma once

#include <optional>
#include <string_view>
#include <vector>

/// Texts that hold numbers or lists, as table cells do.
struct Cells
{
    /// A decimal number with an optional sign and white space around it; nothing for anything else.
    static std::optional<int> TryInt(std::string_view cell);
    static std::optional<float> TryFloat(std::string_view cell);

    /// A whole number that must be one. Throws a std::runtime_error when it is not.
    static int Int(std::string_view cell);

    /// The pieces between the separators, empty ones too; one empty piece for an empty cell. Throws a
    /// std::runtime_error when there are fewer than `atLeast`.
    static std::vector<std::string_view> Split(std::string_view cell, char separator, std::size_t atLeast = 1);

    /// The pieces as whole numbers, each of which must be one.
    static std::vector<int> Ints(std::string_view cell, char separator, std::size_t atLeast = 1);

    /// A backslash with an "n" stands for one.
    static std::string WithLineBreaks(std::string cell);
};
