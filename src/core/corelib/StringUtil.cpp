#include "core/corelib/StringUtil.h"

#include "engine/base/Utf8.h"

#include <charconv>
#include <simdjson.h>

namespace
{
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
    return Utf8::Valid(bytes);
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
