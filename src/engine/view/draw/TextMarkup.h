#pragma once

#include "engine/base/Geometry.h"

namespace engine
{

/// A stretch of text under one tag, in bytes.
struct TextSpan
{
    enum class Kind
    {
        Bold,
        Italic,
        Underline,
        Color,
        Size,
        Link,
    };
    Kind kind;
    int from = 0;
    int to = 0;
    Color color;
    float size = 0;
    std::string link;
};

struct MarkedText
{
    std::string text;            // valid UTF-8 without the tags
    std::vector<TextSpan> spans; // in the order of opening: the later one holds where two overlap
};

/// Understands <b> <i> <u> <color=#RRGGBB[AA]> <size=N> <link="id"> and their ends. A tag without an end holds to the
/// end of the text; whatever else looks like a tag is text. <lt> is a "<" that begins no tag.
MarkedText ReadMarkup(std::string_view text);

/// The same without looking for tags.
MarkedText PlainText(std::string_view text);

} // namespace engine
