/*
 * Turns tagged text into plain UTF-8 and a list of spans that say which bytes each tag covers. The
 * text is repaired before anything is read, so the bytes count in the result and not in what the
 * caller passed. ReadMarkup walks from one "<" to the next, and a tag it cannot accept is copied
 * as it stands, so bad markup shows on the screen instead of failing.
 */
#include "engine/view/draw/TextMarkup.h"

#include <glib.h>

#include <charconv>

namespace engine
{
namespace
{

constexpr float MaximumSize = 400;

// Broken bytes are replaced by the replacement character, so the result can be longer than the
// input. GLib allocates the repaired copy, which has to be freed with g_free.
std::string MakeValid(std::string_view text)
{
    if (g_utf8_validate(text.data(), gssize(text.size()), nullptr))
        return std::string(text);
    char* valid = g_utf8_make_valid(text.data(), gssize(text.size()));
    std::string result(valid);
    g_free(valid);
    return result;
}

std::optional<TextSpan::Kind> KindOf(std::string_view name)
{
    static constexpr std::pair<std::string_view, TextSpan::Kind> kinds[] = {
        {"b", TextSpan::Kind::Bold},      {"i", TextSpan::Kind::Italic},  {"u", TextSpan::Kind::Underline},
        {"color", TextSpan::Kind::Color}, {"size", TextSpan::Kind::Size}, {"link", TextSpan::Kind::Link},
    };
    for (const auto& [known, kind] : kinds)
        if (name == known)
            return kind;
    return std::nullopt;
}

/// What stands between "<" and ">" of an opening tag.
std::optional<TextSpan> ReadOpening(std::string_view tag)
{
    const std::size_t equals = tag.find('=');
    const auto kind = KindOf(tag.substr(0, equals));
    if (!kind)
        return std::nullopt;
    // Relies on the order of the enum: Color and the kinds after it need a value, the ones before
    // it must have none. So "b=1" and "size" are both refused.
    const bool takesValue = *kind >= TextSpan::Kind::Color;
    if (takesValue != (equals != tag.npos))
        return std::nullopt;
    TextSpan span{.kind = *kind};
    if (!takesValue)
        return span;

    std::string_view value = tag.substr(equals + 1);
    // Quotes are optional but are taken off just as a pair; a single one stays part of the value.
    if (value.size() >= 2 && value.front() == '"' && value.back() == '"')
        value = value.substr(1, value.size() - 2);
    if (*kind == TextSpan::Kind::Color)
    {
        const auto color = Color::Parse(value);
        if (!color)
            return std::nullopt;
        span.color = *color;
    }
    else if (*kind == TextSpan::Kind::Size)
    {
        const char* end = value.data() + value.size();
        const auto [next, error] = std::from_chars(value.data(), end, span.size);
        // The whole value must be a number, so "12px" is refused. The range is tested in the
        // positive and then negated so that "nan", which from_chars accepts, fails too.
        if (error != std::errc() || next != end || !(span.size >= 1 && span.size <= MaximumSize))
            return std::nullopt;
    }
    else
    {
        span.link = value;
    }
    return span;
}

} // namespace

MarkedText PlainText(std::string_view text)
{
    return {MakeValid(text), {}};
}

MarkedText ReadMarkup(std::string_view marked)
{
    const std::string valid = MakeValid(marked);
    std::string_view rest = valid;
    MarkedText result;
    constexpr int open = -1;

    const auto close = [&](std::string_view name)
    {
        const auto kind = KindOf(name);
        // Searches backwards for the innermost open span of this kind, so tags may cross:
        // "<b>x<i>y</b>z</i>" makes x and y bold, y and z italic. An end without a beginning
        // returns false and stays text.
        for (auto span = result.spans.rbegin(); kind && span != result.spans.rend(); ++span)
            if (span->kind == *kind && span->to == open)
            {
                span->to = int(result.text.size());
                return true;
            }
        return false;
    };
    const auto take = [&](std::string_view tag)
    {
        if (tag == "lt")
        {
            result.text += '<';
            return true;
        }
        if (tag.starts_with('/'))
            return close(tag.substr(1));
        auto span = ReadOpening(tag);
        if (!span)
            return false;
        span->from = int(result.text.size());
        span->to = open;
        result.spans.push_back(std::move(*span));
        return true;
    };

    while (!rest.empty())
    {
        const std::size_t start = std::min(rest.find('<'), rest.size());
        result.text += rest.substr(0, start);
        rest.remove_prefix(start);
        // Another "<" before the ">" means that the first one began no tag. In "a < b <b>c" the
        // first is copied alone, and reading goes on right behind it, so the real tag is still
        // found.
        const std::size_t end = rest.find_first_of("<>", 1);
        if (end != rest.npos && rest[end] == '>' && take(rest.substr(1, end - 1)))
        {
            rest.remove_prefix(end + 1);
        }
        else if (!rest.empty())
        {
            result.text += rest[0];
            rest.remove_prefix(1);
        }
    }
    // The mark for an open span is -1 and must not leave this function.
    for (TextSpan& span : result.spans)
        if (span.to == open)
            span.to = int(result.text.size());
    return result;
}

} // namespace engine
