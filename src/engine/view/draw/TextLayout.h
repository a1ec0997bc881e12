#pragma once

#include "engine/view/draw/Sprite.h"

struct _PangoLayout;

namespace engine
{

struct MarkedText;

enum class AlignAcross : std::uint8_t
{
    Left,
    Centre,
    Right,
};

enum class AlignDown : std::uint8_t
{
    Top,
    Middle,
    Bottom,
};

struct TextStyle
{
    std::string family = "Noto Sans CJK JP";
    float size = 24;
    bool bold = false;
    bool rich = true; // tags are read, not shown
    Color color = Color::FromRgb(0x4A5570);
    Color outline;
    float outlineWidth = 0; // of the stroke, whose inner half the letters cover
    float letterSpacing = 0;
    float lineSpacing = 0; // added to every line's height

    // The box; 0 is as much as the text needs.
    float width = 0;
    float height = 0;
    AlignAcross across = AlignAcross::Left;
    AlignDown down = AlignDown::Top;
    bool wraps = true;
    bool keepsPhrases = false; // wraps between phrases, as long as that fits the box
    bool ellipsis = false;     // what does not fit the box is cut and ends in "…"
    float smallestSize = 0;    // above 0: the largest size from here to `size` at which the text fits the box

    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

/// Text as pixels, for DrawList::Text.
struct TextPicture
{
    Sprite sprite;
    Rect area; // from the upper left corner of the text's box
};

/// Text set in lines. Needs no graphics card. Positions count characters, never bytes, and leave out the tags.
/// Places are measured from the upper left corner of the box, y upwards, so all that lies below it is negative.
class TextLayout
{
public:
    struct Line
    {
        int first; // character
        int count;
        Rect area;
        float baseline;
    };
    struct Link
    {
        std::string id;
        std::vector<Rect> areas;
    };
    struct Caret
    {
        Vec2 top;
        float height;
    };

    TextLayout(std::string_view text, const TextStyle& style);
    TextLayout(TextLayout&&) noexcept;
    TextLayout& operator=(TextLayout&&) noexcept;
    ~TextLayout();

    /// The room that the text would like: no box, no wrapping.
    static Vec2 PreferredSize(std::string_view text, TextStyle style);
    /// From one line to the next.
    static float LineHeight(float size);

    /// What the lines take, which may be more than the box.
    Vec2 Size() const { return _size; }
    float FontSize() const { return _fontSize; }
    int Length() const { return int(_starts.size()) - 1; }
    const std::vector<Line>& Lines() const { return _lines; }
    const std::vector<Link>& Links() const { return _links; }
    /// Its id, or null.
    const std::string* LinkAt(Vec2 point) const;

    /// Where a character stands; from its length on, the end of the text.
    Caret CaretAt(int character) const;
    /// The place between two characters that is nearest to the point.
    int CharacterAt(Vec2 point) const;
    /// The areas of some characters, one a line: for selections, and to show a text letter by letter.
    std::vector<Rect> Parts(int first, int count) const;

    /// The text in pixels, `scale` of them a design unit; fewer when it would be too large for a picture.
    TextPicture Draw(float scale) const { return Draw(scale, {0, int(_lines.size()), {}}); }

    /// Lines that make one picture. A long text has several.
    struct Band
    {
        int firstLine;
        int endLine;
        Rect area;
    };
    std::vector<Band> Bands(float scale) const;
    TextPicture Draw(float scale, const Band& band) const;

private:
    struct FreeLayout
    {
        void operator()(_PangoLayout* layout) const;
    };

    void Set(const MarkedText& text, float fontSize, const std::vector<int>& phraseEnds = {});
    void WrapAtPhrases(const MarkedText& text);
    void Measure(const MarkedText& text);
    bool Fits() const;
    void FindLargestSize(const MarkedText& text);
    void CutToFit(MarkedText& text);
    int CharacterOf(int byte) const;

    TextStyle _style;
    float _fontSize = 0;
    std::unique_ptr<_PangoLayout, FreeLayout> _layout;
    std::vector<int> _starts; // byte of each character, and the end
    std::vector<Line> _lines;
    std::vector<Link> _links;
    Vec2 _size;
};

} // namespace engine
