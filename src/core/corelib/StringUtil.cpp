#include "core/corelib/StringUtil.h"

#include <charconv>
#include <simdjson.h>

namespace
{
bool IsContinuation(std::uint8_t byte)
{
    return (byte & 0xc0) == 0x80;
}

struct Sequence
{
    std::size_t length; // bytes that belong together, valid or not
    bool valid;
};

Sequence FirstSequence(std::string_view text)
{
    const auto lead = static_cast<std::uint8_t>(text[0]);
    if (lead < 0x80)
        return {1, true};
    const std::size_t length = lead >= 0xf0 ? 4 : lead >= 0xe0 ? 3 : 2;
    if (lead < 0xc2 || lead > 0xf4)
        return {1, false};
    for (std::size_t i = 1; i < length; i++)
    {
        if (i == text.size())
            return {i, false};
        const auto byte = static_cast<std::uint8_t>(text[i]);
        // The second byte also tells overlong forms, halves of surrogate pairs and values past the last character.
        const bool outOfRange = i == 1 && ((lead == 0xe0 && byte < 0xa0) || (lead == 0xed && byte > 0x9f) ||
                                           (lead == 0xf0 && byte < 0x90) || (lead == 0xf4 && byte > 0x8f));
        if (!IsContinuation(byte) || outOfRange)
            return {i, false};
    }
    return {length, true};
}

std::string Format(double value, int decimals)
{
    // Halves are rounded away from zero; the conversion itself would round them to the even digit.
    const double scale = std::pow(10, decimals);
    std::array<char, 64> text;
    const auto end = std::to_chars(text.data(), text.data() + text.size(), std::round(value * scale) / scale,
                                   std::chars_format::fixed, decimals);
    return {text.data(), end.ptr};
}
} // namespace

std::string StringUtil::BytesToString(std::string_view bytes)
{
    if (simdjson::validate_utf8(bytes.data(), bytes.size()))
        return std::string(bytes);
    std::string text;
    while (!bytes.empty())
    {
        const Sequence sequence = FirstSequence(bytes);
        text += sequence.valid ? bytes.substr(0, sequence.length) : "\uFFFD";
        bytes.remove_prefix(sequence.length);
    }
    return text;
}

std::string StringUtil::GetBytesReadable(std::int64_t i, std::string_view format)
{
    assert(format.size() == 2 && format[0] == 'F' && format[1] >= '0' && format[1] <= '9');
    if (i < 1024)
        return std::to_string(i) + " B";

    constexpr std::array units = {"KB", "MB", "GB", "TB", "PB", "EB"};
    std::size_t unit = 0;
    for (; i >= 1024 * 1024; i >>= 10)
        unit++;
    return Format(static_cast<double>(i) / 1024, format[1] - '0') + units[unit];
}

std::string StringUtil::IntToAmountString(std::int64_t amount)
{
    std::string text = std::to_string(amount);
    const std::size_t firstDigit = amount < 0 ? 1 : 0;
    for (std::size_t position = text.size(); position > firstDigit + 3;)
        text.insert(position -= 3, 1, ',');
    return text;
}
