#pragma once

#include "core/corelib/DateTime.h"
#include "core/corelib/StringUtil.h"
#include "engine/base/Record.h"

#include <vector>

namespace StringUtil
{
/// Empty, or white space of any script alone.
bool IsBlank(std::string_view value);

/// Without the white space around it.
std::string_view Trim(std::string_view value);

/// The pieces between any of the separators, without the empty ones.
std::vector<std::string> SplitAtAny(std::string_view text, std::string_view separators);

/// The path with every "\\" as "/".
std::string UnixPath(std::string_view value);

/// The whole text as a decimal number, white space around it allowed.
template<class Number>
std::optional<Number> ToNumber(std::string_view text);

/// 0 for a text that is no such number.
int StringToInt(std::string_view text);
std::uint32_t StringToUInt(std::string_view text);
std::int64_t StringToLong(std::string_view text);
float StringToFloat(std::string_view text);

/// The value by its exact name.
template<class E>
std::optional<E> StringToEnum(std::string_view text)
{
    const auto value = EnumValue(EnumMembers(E()), text);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

/// "[a,b,c]" and "[1,2,3]". Nothing for a text that is none of these; the numbers need at least one.
bool IsStringEncloseArrayFormat(std::string_view str);
std::optional<std::vector<std::string>> StringToStringArray(std::string_view str);
std::optional<std::vector<int>> StringToIntArray(std::string_view str);

/// Every "\r\n" becomes "\n".
std::string ConvertEnvironmentNewLineCode(std::string_view str);
/// The lines that are not empty.
std::vector<std::string> SplitTextNewLine(std::string_view text);
std::string RemoveNewLineCode(std::string_view rawStr);

/// Replaces `oldStr` between the markers, in every stretch from a `start` to the next `end`. Nothing when an end marker
/// is missing.
std::optional<std::string> ReplaceStrInTargetRange(std::string_view text, std::string_view start, std::string_view end,
                                                   std::string_view oldStr, std::string_view newStr);

/// "event_krs_top" becomes "EventKrsTop".
std::string SnakeToUpperCamel(std::string_view text);

/// Whether every character of the text is an allowed one.
bool IsHiragana(std::string_view str, std::string_view allowdStr);
/// Pieces of so many characters; the last one holds the rest.
std::vector<std::string> SplitCount(std::string_view str, int count);

/// The filter of input fields: 0, which drops the character, for emoji and others beyond the basic plane.
char32_t ValidateInput(std::string_view text, int charIndex, char32_t addedChar);

bool IsValidEmail(std::string_view email);

/// "残り 3日": the greatest unit alone.
std::string GetRemainTimeStr(DateTime currentTime, DateTime endTime);

/// 1200 becomes "1,200".
std::string ToPriceFormat(std::int64_t price);
} // namespace StringUtil
