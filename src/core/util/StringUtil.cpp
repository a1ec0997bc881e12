/*
 * Works on texts: trims, splits and replaces, reads numbers and bracketed lists, checks mail
 * addresses and words the time that remains. Number reading goes through ToNumber, which gives
 * nothing unless the whole text fits; the single-number functions turn that into 0, while
 * StringToIntArray then rejects the whole list. SplitAtAny is the common splitter, which is why
 * empty pieces vanish from lists, lines and snake-case names alike.
 */
#include "core/util/StringUtil.h"

#include "engine/base/Trim.h"
#include "engine/base/Utf8.h"

#include <charconv>
#include <glib.h>

namespace
{
void ReplaceAll(std::string& text, std::string_view from, std::string_view to)
{
    // An empty search text is found at every place, and with an empty replacement the loop would
    // never move on.
    if (from.empty())
        return;
    // The search goes on behind the inserted text, so replacing "a" with "aa" does not find its
    // own result again.
    for (std::size_t at = text.find(from); at != std::string::npos; at = text.find(from, at + to.size()))
        text.replace(at, from.size(), to);
}

template<class Condition>
bool AllCharacters(std::string_view text, Condition condition)
{
    for (const char32_t character : Utf8::Characters(text))
        if (!condition(character))
            return false;
    // An empty text passes with any condition; IsBlank relies on this.
    return true;
}

bool IsLetterOrDigit(char c)
{
    return g_ascii_isalnum(c);
}

bool IsQuotedMailbox(std::string_view name)
{
    // Three characters mean at least one between the quotes. A backslash before the last quote
    // would make that quote part of the name instead of its end.
    return name.size() >= 3 && name.front() == '"' && name.back() == '"' && name[name.size() - 2] != '\\';
}

bool IsMailboxCharacter(char32_t character)
{
    constexpr std::u32string_view signs = U"_.-!#$%&'*+/=?^`{}|~";
    return signs.contains(character) || g_unichar_isalnum(character) || g_unichar_ismark(character);
}

bool IsPlainMailbox(std::string_view name)
{
    // The first and last character must be ASCII, while those between may be letters, digits or
    // marks of any script. A name of one character is its own first and last.
    return !name.empty() && IsLetterOrDigit(name.front()) && IsLetterOrDigit(name.back()) && !name.contains("..") &&
           AllCharacters(name, IsMailboxCharacter);
}

// Four groups of one to three digits in square brackets.
bool IsNumericDomain(std::string_view domain)
{
    // The two brackets differ, so a domain that passes has at least two characters and the size -
    // 2 below cannot wrap round.
    if (!domain.starts_with('[') || !domain.ends_with(']'))
        return false;
    int groups = 1;
    int digits = 0;
    for (const char c : domain.substr(1, domain.size() - 2))
    {
        if (c == '.' && digits > 0)
        {
            groups++;
            digits = 0;
        }
        else if (!g_ascii_isdigit(c) || ++digits > 3)
            return false;
    }
    return groups == 4 && digits > 0;
}

// Labels before dots, and a last one of 2 to 24 characters.
bool IsNamedDomain(std::string_view domain)
{
    const std::size_t lastDot = domain.rfind('.');
    if (lastDot == std::string_view::npos)
        return false;
    for (const char c : domain)
        if (!IsLetterOrDigit(c) && c != '-' && c != '.')
            return false;
    // Visits the start of each label up to the last dot: for "a.b.com" the places 0 and 2, then 4
    // ends the loop. An empty label has a dot at its start and fails. The last label is checked
    // below.
    for (std::size_t label = 0; label <= lastDot; label = domain.find('.', label) + 1)
        if (!IsLetterOrDigit(domain[label]))
            return false;
    const std::string_view last = domain.substr(lastDot + 1);
    return last.size() >= 2 && last.size() <= 24 && IsLetterOrDigit(last.front()) && IsLetterOrDigit(last.back());
}

// International names in the form that the name servers know; nothing when there is none.
std::optional<std::string> ToAsciiDomain(std::string_view domain)
{
    // GLib allocates the result, so g_free has to release it; null means that the name cannot be
    // converted.
    const std::unique_ptr<char, decltype(&g_free)> ascii(g_hostname_to_ascii(Utf8::Valid(domain).c_str()), g_free);
    return ascii ? std::optional<std::string>(ascii.get()) : std::nullopt;
}
} // namespace

bool StringUtil::IsBlank(std::string_view value)
{
    // g_unichar_isspace leaves out the vertical tab and U+0085, so both are named here.
    return AllCharacters(value, [](char32_t character)
                         { return g_unichar_isspace(character) || character == U'\v' || character == U'\u0085'; });
}

std::string_view StringUtil::Trim(std::string_view value)
{
    return engine::Trim(value);
}

std::vector<std::string> StringUtil::SplitAtAny(std::string_view text, std::string_view separators)
{
    std::vector<std::string> pieces;
    while (!text.empty())
    {
        // Without a further separator the minimum turns npos into the text's size, so the rest
        // becomes the last piece. ",a,,b" gives "a" and "b".
        const std::size_t end = std::min(text.find_first_of(separators), text.size());
        if (end > 0)
            pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return pieces;
}

std::string StringUtil::UnixPath(std::string_view value)
{
    std::string path(value);
    std::ranges::replace(path, '\\', '/');
    return path;
}

template<class Number>
std::optional<Number> StringUtil::ToNumber(std::string_view text)
{
    text = Trim(text);
    // std::from_chars takes no plus sign, so one is removed. In "+-5" it stays, so that the text
    // is refused and not read as -5.
    if (text.starts_with('+') && !text.starts_with("+-"))
        text.remove_prefix(1);
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Reading must end at the end of the text: "12a" gives nothing, as does a number too great for
    // the type.
    if (error != std::errc() || end != text.data() + text.size())
        return std::nullopt;
    return number;
}
// The template's body is only in this source file, so another number type needs its own line here
// to link.
template std::optional<int> StringUtil::ToNumber(std::string_view);
template std::optional<std::uint32_t> StringUtil::ToNumber(std::string_view);
template std::optional<std::int64_t> StringUtil::ToNumber(std::string_view);
template std::optional<float> StringUtil::ToNumber(std::string_view);

int StringUtil::StringToInt(std::string_view text)
{
    return ToNumber<int>(text).value_or(0);
}

std::uint32_t StringUtil::StringToUInt(std::string_view text)
{
    return ToNumber<std::uint32_t>(text).value_or(0);
}

std::int64_t StringUtil::StringToLong(std::string_view text)
{
    return ToNumber<std::int64_t>(text).value_or(0);
}

float StringUtil::StringToFloat(std::string_view text)
{
    return ToNumber<float>(text).value_or(0.f);
}

bool StringUtil::IsStringEncloseArrayFormat(std::string_view str)
{
    return str.starts_with('[') && str.ends_with(']');
}

std::optional<std::vector<std::string>> StringUtil::StringToStringArray(std::string_view str)
{
    // "[]" is too short and gives nothing, while "[,]" gives an empty list, which StringToIntArray
    // refuses in turn.
    if (str.size() < 3 || !IsStringEncloseArrayFormat(str))
        return std::nullopt;
    return SplitAtAny(str.substr(1, str.size() - 2), ",");
}

std::optional<std::vector<int>> StringUtil::StringToIntArray(std::string_view str)
{
    const auto texts = StringToStringArray(str);
    if (!texts || texts->empty())
        return std::nullopt;
    std::vector<int> numbers;
    for (const std::string& text : *texts)
    {
        const auto number = ToNumber<int>(text);
        if (!number)
            return std::nullopt;
        numbers.push_back(*number);
    }
    return numbers;
}

std::string StringUtil::ConvertEnvironmentNewLineCode(std::string_view str)
{
    std::string text(str);
    ReplaceAll(text, "\r\n", "\n");
    return text;
}

std::vector<std::string> StringUtil::SplitTextNewLine(std::string_view text)
{
    // Both characters separate, so "\r\n" makes an empty piece between them, which SplitAtAny
    // leaves out.
    return SplitAtAny(text, "\r\n");
}

std::string StringUtil::RemoveNewLineCode(std::string_view rawStr)
{
    std::string text(rawStr);
    std::erase_if(text, [](char c) { return c == '\r' || c == '\n'; });
    return text;
}

std::optional<std::string> StringUtil::ReplaceStrInTargetRange(std::string_view text, std::string_view start,
                                                               std::string_view end, std::string_view oldStr,
                                                               std::string_view newStr)
{
    std::string result(text);
    std::size_t from = 0;
    while ((from = result.find(start, from)) != std::string::npos)
    {
        // The search starts behind the start marker, so both markers may be the same text.
        const std::size_t to = result.find(end, from + start.size());
        if (to == std::string::npos)
            return std::nullopt;
        const std::string stretch = result.substr(from, to + end.size() - from);
        std::string changed = stretch;
        ReplaceAll(changed, oldStr, newStr);
        ReplaceAll(result, stretch, changed);
        // The step is at least 1, so the search also moves on and ends when both markers are
        // empty.
        from += std::max<std::size_t>(changed.size(), 1);
    }
    return result;
}

std::string StringUtil::SnakeToUpperCamel(std::string_view text)
{
    std::string result;
    for (std::string& piece : SplitAtAny(text, "_"))
    {
        // SplitAtAny gives no empty pieces, so there is a first character. The others keep their
        // case.
        piece.front() = g_ascii_toupper(piece.front());
        result += piece;
    }
    return result;
}

bool StringUtil::IsHiragana(std::string_view str, std::string_view allowdStr)
{
    return AllCharacters(str,
                         [&](char32_t character)
                         {
                             // The character is turned back into its UTF-8 bytes, because the
                             // allowed ones come as UTF-8 text.
                             std::string bytes;
                             Utf8::Append(bytes, character);
                             return allowdStr.contains(bytes);
                         });
}

std::vector<std::string> StringUtil::SplitCount(std::string_view str, int count)
{
    // A count of 0 would take empty pieces off the text and never reach its end.
    assert(count > 0);
    std::vector<std::string> pieces;
    while (!str.empty())
    {
        pieces.emplace_back(Utf8::First(str, count));
        // The count is in characters, but the view moves on by the bytes that the piece takes.
        str.remove_prefix(pieces.back().size());
    }
    return pieces;
}

char32_t StringUtil::ValidateInput(std::string_view, int, char32_t addedChar)
{
    return Utf8::IsBeyondTwoBytes(addedChar) ? 0 : addedChar;
}

bool StringUtil::IsValidEmail(std::string_view email)
{
    // The last "@" divides the address, since a quoted name may hold others, as in
    // "a@b"@example.com.
    const std::size_t at = email.rfind('@');
    if (at == std::string_view::npos)
        return false;
    const std::string_view name = email.substr(0, at);
    const auto domain = ToAsciiDomain(email.substr(at + 1));
    return domain && (IsQuotedMailbox(name) || IsPlainMailbox(name)) &&
           (IsNumericDomain(*domain) || IsNamedDomain(*domain));
}

std::string StringUtil::GetRemainTimeStr(DateTime currentTime, DateTime endTime)
{
    const std::int64_t seconds = std::chrono::duration_cast<std::chrono::seconds>(endTime - currentTime).count();
    const std::int64_t days = seconds / 86400;
    // A month counts as 30 days but starts to show at 31: 30 days give "残り 30日", 31 to 59 days "残り
    // 1ヶ月".
    if (days >= 31)
        return fmt::format("残り {}ヶ月", days / 30);
    if (days >= 1)
        return fmt::format("残り {}日", days);
    if (seconds >= 3600)
        return fmt::format("残り {}時間", seconds / 3600);
    if (seconds >= 60)
        return fmt::format("残り {}分", seconds / 60);
    return fmt::format("残り {}秒", seconds % 60);
}

std::string StringUtil::ToPriceFormat(std::int64_t price)
{
    return IntToAmountString(price);
}
