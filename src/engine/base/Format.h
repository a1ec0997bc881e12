#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <variant>

namespace engine
{

/// A value for FormatText: a number, a flag, a text, or anything that has Format(pattern), as dates do. Refers to the
/// value, so it lives no longer than that.
class FormatArg
{
public:
    template<std::integral T>
        requires(!std::same_as<T, char>)
    FormatArg(T value) : _value(static_cast<std::int64_t>(value))
    {
    }
    FormatArg(bool value) : _value(std::string_view(value ? "True" : "False")) {}
    FormatArg(double value) : _value(value) {}
    FormatArg(float value);
    FormatArg(std::string_view text) : _value(text) {}
    FormatArg(const std::string& text) : _value(std::string_view(text)) {}
    FormatArg(const char* text) : _value(std::string_view(text)) {}
    template<class T>
        requires requires(const T& value) { std::string(value.Format(std::string_view())); }
    FormatArg(const T& value)
        : _value(Pattern{&value, [](const void* value, std::string_view pattern) -> std::string
                         {
                             const T& typed = *static_cast<const T*>(value);
                             return pattern.empty() ? typed.Format() : typed.Format(pattern);
                         }})
    {
    }

    /// False when the value has no such format.
    bool AppendTo(std::string& text, std::string_view format) const;

private:
    struct Pattern
    {
        const void* value;
        std::string (*format)(const void* value, std::string_view pattern);
    };
    std::variant<std::int64_t, double, std::string_view, Pattern> _value;
};

std::string FormatText(std::string_view format, std::span<const FormatArg> args);

/// The one formatter for texts that the player sees: FormatText("{0}/{1:D2} {2:#,0}", 3, 7, 12000) is "3/07 12,000".
///
/// A placeholder is {index[,width][:format]}; {{ and }} stand for single braces. A width pads with spaces, on the right
/// if it is negative. Numbers know D2, F2, N0 and patterns like 00, #,0 and 0.0#. Formats come from tables, so a bad
/// one never fails: what cannot be understood shows as it stands.
template<class... Args>
    requires(std::constructible_from<FormatArg, const Args&> && ...)
std::string FormatText(std::string_view format, const Args&... args)
{
    const std::initializer_list<FormatArg> list = {FormatArg(args)...};
    return FormatText(format, std::span<const FormatArg>(list.begin(), list.size()));
}

/// What a player typed, ready for a label or for a place in a text: nothing in it is read as a tag. For showing only.
std::string AsPlainText(std::string_view typed);

} // namespace engine
