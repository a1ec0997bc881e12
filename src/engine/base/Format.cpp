/*
 * Fills the placeholders of a text and writes numbers by format. FormatText copies plain text and
 * hands what stands between braces to Fill, which parses it, lets the argument append itself and
 * pads the result. Numbers go through AppendNumber, which turns the format into a NumberFormat and
 * lets Decimal round and write the digits. A step that cannot understand its input returns false
 * or nothing before it has added any text, so FormatText can show the placeholder unchanged.
 */
#include "engine/base/Format.h"

#include "engine/base/Utf8.h"

#include <charconv>

namespace engine
{

namespace
{

/// How a number is written.
struct NumberFormat
{
    int leastWhole = 1; // digits before the point, at least
    int leastFraction = 0;
    int mostFraction = 0;
    bool grouped = false;
    // Both views point into the format text, so a NumberFormat must not outlive it.
    std::string_view before = {};
    std::string_view after = {};
};

/// A number as its decimal digits, so that halves round as they read: 2.675 with two places is 2.68.
class Decimal
{
public:
    explicit Decimal(std::int64_t value) { Read(fmt::format("{}", value), 0); }
    // Without a precision to_chars gives the shortest digits that read back as the same double, so
    // 2.675 arrives as "2.675e+00". The value has to be finite, since infinity and NaN are written
    // without an 'e'; AppendNumber sees to that.
    explicit Decimal(double value)
    {
        char text[64];
        const auto end = std::to_chars(text, text + sizeof(text), value, std::chars_format::scientific).ptr;
        const std::string_view all(text, static_cast<std::size_t>(end - text));
        const auto e = all.find('e');
        int exponent = 0;
        // from_chars accepts a minus but no plus, so a plus is stepped over.
        std::from_chars(all.data() + e + (all[e + 1] == '+' ? 2 : 1), end, exponent);
        Read(all.substr(0, e), exponent);
    }

    // Rounds the stored digits in place first, so the object is good for one format only.
    std::string Write(const NumberFormat& format)
    {
        Round(format.mostFraction);
        std::string whole = _point > 0 ? _digits.substr(0, static_cast<std::size_t>(_point)) : "";
        std::string fraction = _digits.substr(whole.size());
        // 0.05 is held as the digit "5" with the point at -1, so one zero goes in front and the
        // fraction reads "05".
        if (_point < 0)
            fraction.insert(0, static_cast<std::size_t>(-_point), '0');
        // Zeros at the end go as far as the format allows, and the resize below adds those that it
        // demands: 1.5 with two fixed places becomes "50" behind the point.
        while (static_cast<int>(fraction.size()) > format.leastFraction && fraction.ends_with('0'))
            fraction.pop_back();
        fraction.resize(std::max(fraction.size(), static_cast<std::size_t>(format.leastFraction)), '0');
        // A whole part of zeros becomes empty here, and leastWhole brings back as many as are
        // wanted. With the pattern "#", which wants none, zero is written as an empty text.
        whole.erase(0, whole.find_first_not_of('0'));
        if (static_cast<int>(whole.size()) < format.leastWhole)
            whole.insert(0, static_cast<std::size_t>(format.leastWhole) - whole.size(), '0');
        // Going from right to left keeps the places still to come valid: 1234567 gets a comma at 4
        // and then at 1, giving "1,234,567".
        if (format.grouped)
            for (int at = static_cast<int>(whole.size()) - 3; at > 0; at -= 3)
                whole.insert(static_cast<std::size_t>(at), ",");
        // Judged after rounding, so that -0.004 with two places is "0.00" and not "-0.00".
        const bool zero = _digits.find_first_not_of('0') == std::string::npos;

        std::string text = _negative && !zero ? "-" : "";
        text += format.before;
        text += whole;
        if (!fraction.empty())
            text += "." + fraction;
        text += format.after;
        return text;
    }

private:
    /// "-1.25" and an exponent of ten.
    void Read(std::string_view text, int exponent)
    {
        _negative = text.starts_with('-');
        text.remove_prefix(_negative);
        const auto point = text.find('.');
        // The point is kept as a position in the digits, moved by the exponent: "1.25" with
        // exponent 3 gives the digits "125" and the point at 4. The digits are then padded to
        // "1250", so that the point never lies beyond them.
        _point = static_cast<int>(std::min(point, text.size())) + exponent;
        _digits = text.substr(0, point);
        if (point != std::string_view::npos)
            _digits += text.substr(point + 1);
        if (_point > static_cast<int>(_digits.size()))
            _digits.resize(static_cast<std::size_t>(_point), '0');
    }

    /// Halves go away from zero.
    void Round(int places)
    {
        // So many digits stay. For 2.675 with two places the digits are "2675" and the point is at
        // 1, so three stay, the '5' behind them rounds up, and "267" becomes "268".
        const int keep = _point + places;
        if (keep >= static_cast<int>(_digits.size()))
            return;
        // Even the first digit lies more than one place behind the last one wanted, so the value
        // is zero: 0.009 with one place gives -1 here.
        if (keep < 0)
        {
            _digits.clear();
            _point = 0;
            return;
        }
        const bool up = _digits[static_cast<std::size_t>(keep)] >= '5';
        _digits.resize(static_cast<std::size_t>(keep));
        if (!up)
            return;
        for (int at = keep - 1; at >= 0; --at)
        {
            char& digit = _digits[static_cast<std::size_t>(at)];
            if (digit != '9')
            {
                ++digit;
                return;
            }
            digit = '0';
        }
        // Every digit kept was a nine, or none was kept, so the carry needs a new digit in front.
        // 9.99 with one place goes from "99" to "00" to "100", and the point moves to 2: 10.0.
        _digits.insert(0, "1");
        ++_point;
    }

    bool _negative = false;
    std::string _digits;
    int _point = 0; // so many digits stand before it
};

/// "D2", "F", "N0": one letter and how many digits.
std::optional<NumberFormat> ParseStandard(std::string_view format, bool isInteger)
{
    // Stays -1 when the letter stands alone, which lets each format choose its own default.
    int digits = -1;
    if (format.size() > 1)
    {
        const char* end = format.data() + format.size();
        const auto [stop, error] = std::from_chars(format.data() + 1, end, digits);
        // The rest has to be a number to its very end. Otherwise the format is no standard one,
        // and AppendNumber tries it as a pattern.
        if (error != std::errc() || stop != end || digits < 0 || digits > 99)
            return {};
    }
    // Needs a format that is not empty; AppendNumber has dealt with the empty one before.
    switch (format[0])
    {
    case 'D':
    case 'd':
        if (!isInteger)
            return {};
        return NumberFormat{.leastWhole = std::max(digits, 1)};
    case 'F':
    case 'f':
    case 'N':
    case 'n':
    {
        const int places = digits < 0 ? 2 : digits;
        return NumberFormat{
            .leastFraction = places, .mostFraction = places, .grouped = format[0] == 'N' || format[0] == 'n'};
    }
    default:
        return {};
    }
}

/// "#,0.0#" with other characters around it.
std::optional<NumberFormat> ParsePattern(std::string_view format)
{
    const auto first = format.find_first_of("0#");
    if (first == std::string_view::npos)
        return {};
    const auto last = format.find_last_of("0#") + 1;
    NumberFormat number{.leastWhole = 0, .before = format.substr(0, first), .after = format.substr(last)};
    bool behindPoint = false;
    // In "#,0.0#" the '#' asks for nothing, the comma turns grouping on, and the '0' sets
    // leastWhole to 1. Behind the point the '0' makes both fraction counts 1 and the '#' raises
    // only the most to 2, so 12000 becomes "12,000.0". Once a '0' has come, each further place
    // before the point counts as required. A second point, a comma behind the point or another
    // character in between refuses the pattern.
    for (char c : format.substr(first, last - first))
    {
        if (c == '.' && !behindPoint)
            behindPoint = true;
        else if (c == ',' && !behindPoint)
            number.grouped = true;
        else if (c != '0' && c != '#')
            return {};
        else if (!behindPoint)
            number.leastWhole += c == '0' || number.leastWhole > 0;
        else
        {
            // A '0' also requires the places before it: ".#0" always shows two.
            ++number.mostFraction;
            if (c == '0')
                number.leastFraction = number.mostFraction;
        }
    }
    return number;
}

template<class Number>
bool AppendNumber(std::string& text, Number value, std::string_view format)
{
    constexpr bool IsInteger = std::is_integral_v<Number>;
    if constexpr (!IsInteger)
    {
        // Infinity and NaN have no digits for Decimal, so they drop their format and are written
        // plainly.
        if (!std::isfinite(value))
            format = {};
    }
    if (format.empty())
    {
        text += fmt::format("{}", value);
        return true;
    }
    // The standard form goes first, so "N0" means grouping without a fraction and not the letter N
    // before a number.
    auto number = ParseStandard(format, IsInteger);
    if (!number)
        number = ParsePattern(format);
    if (!number)
        return false;
    text += Decimal(value).Write(*number);
    return true;
}

/// What stands between the braces.
struct Placeholder
{
    // Unsigned, so an index with a minus sign does not parse.
    std::size_t index = 0;
    int width = 0;
    std::string_view format;

    static std::optional<Placeholder> Parse(std::string_view text)
    {
        Placeholder parsed;
        // The colon is cut off before the comma is looked for, since a format such as "#,0" has
        // commas of its own.
        if (const auto colon = text.find(':'); colon != std::string_view::npos)
        {
            parsed.format = text.substr(colon + 1);
            text = text.substr(0, colon);
        }
        const auto comma = text.find(',');
        if (!ReadNumber(text.substr(0, comma), parsed.index))
            return {};
        // A width beyond 1000 on either side makes the whole placeholder unreadable, just as a
        // comma without a number does.
        if (comma != std::string_view::npos &&
            (!ReadNumber(text.substr(comma + 1), parsed.width) || std::abs(parsed.width) > 1000))
            return {};
        return parsed;
    }

private:
    template<class Number>
    static bool ReadNumber(std::string_view text, Number& number)
    {
        while (text.starts_with(' '))
            text.remove_prefix(1);
        while (text.ends_with(' '))
            text.remove_suffix(1);
        // Blanks around the number are allowed, but nothing else may be left over, and an empty
        // text fails.
        const char* end = text.data() + text.size();
        const auto [stop, error] = std::from_chars(text.data(), end, number);
        return error == std::errc() && stop == end;
    }
};

bool Fill(std::string& text, std::string_view inBraces, std::span<const FormatArg> args)
{
    const auto placeholder = Placeholder::Parse(inBraces);
    if (!placeholder || placeholder->index >= args.size())
        return false;
    // Marks where the value begins, so that the padding measures and moves only the value and not
    // the text before it.
    const std::size_t start = text.size();
    if (!args[placeholder->index].AppendTo(text, placeholder->format))
        return false;
    if (const int width = std::abs(placeholder->width))
    {
        // Measured with Utf8::Count instead of the size in bytes. A width of 5 puts three blanks
        // before "42", and -5 puts them behind it; a longer value is never cut.
        const int missing = std::max(0, width - Utf8::Count(std::string_view(text).substr(start)));
        text.insert(placeholder->width > 0 ? start : text.size(), static_cast<std::size_t>(missing), ' ');
    }
    return true;
}

} // namespace

// A float's own digits: 0.1f is 0.1 and not 0.10000000149.
FormatArg::FormatArg(float value) : _value(0.0)
{
    char text[32];
    const auto end = std::to_chars(text, text + sizeof(text), value).ptr;
    // The initial 0.0 has made the variant hold a double, which std::get needs here.
    std::from_chars(text, end, std::get<double>(_value));
}

// Texts and flags ignore the format and so cannot fail; only numbers can refuse one.
bool FormatArg::AppendTo(std::string& text, std::string_view format) const
{
    if (const auto* own = std::get_if<std::string_view>(&_value))
        text += *own;
    else if (const auto* pattern = std::get_if<Pattern>(&_value))
        text += pattern->format(pattern->value, format);
    else if (const auto* whole = std::get_if<std::int64_t>(&_value))
        return AppendNumber(text, *whole, format);
    else
        return AppendNumber(text, std::get<double>(_value), format);
    return true;
}

std::string FormatText(std::string_view format, std::span<const FormatArg> args)
{
    std::string text;
    text.reserve(format.size() + 16);
    while (!format.empty())
    {
        const auto brace = format.find_first_of("{}");
        text += format.substr(0, brace);
        if (brace == std::string_view::npos)
            break;
        format.remove_prefix(brace);
        const auto end = format.find('}');
        std::size_t taken = 1;
        // Doubled braces are tested before placeholders, so "{{0}" gives "{0}" and fills nothing.
        if (format.starts_with("{{") || format.starts_with("}}"))
        {
            text += format[0];
            taken = 2;
        }
        else if (format[0] == '{' && end != std::string_view::npos && Fill(text, format.substr(1, end - 1), args))
            taken = end + 1;
        else
            text += format[0];
        // At least one character goes each time, so the loop ends. A refused placeholder loses
        // only its opening brace here, and the rest is read again as ordinary text: "{x}" comes
        // out as "{x}".
        format.remove_prefix(taken);
    }
    return text;
}

// Apply it once only: a second pass would escape the brackets that the first has written.
std::string AsPlainText(std::string_view typed)
{
    std::string text;
    for (const char character : typed)
        if (character == '<')
            text += "<lt>";
        else
            text += character;
    return text;
}

} // namespace engine
