#pragma once

#include "engine/view/ui/Align.h"
#include "engine/view/ui/Graphic.h"

namespace engine
{

/// Text in its node's rectangle. Understands the tags of TextMarkup.h.
class Label : public Graphic, public Measured, public Animated
{
public:
    Label();

    const std::string& GetText() const { return _text; }
    void SetText(std::string text) { ChangeText(_text, std::move(text)); }

    float GetFontSize() const { return _fontSize; }
    void SetFontSize(float size) { ChangeText(_fontSize, size); }
    /// Above 0, the text shrinks down to this size to fit the node.
    void SetMinFontSize(float size) { ChangeText(_minFontSize, size); }
    void SetBold(bool bold) { ChangeText(_bold, bold); }
    void SetOutline(const Color& color, float width);
    void SetAlign(Align align) { ChangeText(_align, align); }
    void SetLineSpacing(float spacing) { ChangeText(_lineSpacing, spacing); }
    void SetWraps(bool wraps) { ChangeText(_wraps, wraps); }
    void SetRich(bool rich) { ChangeText(_rich, rich); }

    /// Shows only the first so many characters, tags not counted. The others keep their room.
    void SetVisibleCharacters(int count) { Change(_visibleCharacters, count); }
    void ShowAllCharacters() { SetVisibleCharacters(std::numeric_limits<int>::max()); }

    /// The text as it stands in the node now: lines, links, length.
    const TextLayout& GetLayout() const;
    /// The upper left corner of the layout, in the node.
    Vec2 Corner() const;
    /// From the world to the places of the layout.
    Vec2 ToLayout(Vec2 world) const { return GetNode().ToLocal(world) - Corner(); }
    /// The id of the link at a point of the world, or null.
    const std::string* LinkAt(Vec2 world) const { return GetLayout().LinkAt(ToLayout(world)); }

    Vec2 PreferredSize(float width = 0) const override;

    FIELDS(Graphic, _text, _fontSize, _minFontSize, _bold, _font, _align, _outline, _outlineWidth, _lineSpacing,
           _letterSpacing, _wraps, _keepsPhrases, _ellipsis, _rich, _visibleCharacters)

protected:
    void FieldAnimated(const void* field) override;
    void Draw(DrawList& list) override;

private:
    template<class T>
    void ChangeText(T& field, std::type_identity_t<T> value)
    {
        if (Change(field, std::move(value)))
            SetAnew();
    }
    void SetAnew();
    TextStyle Style() const;

    std::string _text;
    float _fontSize = 24;
    float _minFontSize = 0;
    bool _bold = false;
    std::string _font; // empty: the usual one
    Align _align;
    Color _outline;
    float _outlineWidth = 0;
    float _lineSpacing = 0;
    float _letterSpacing = 0;
    bool _wraps = true;
    bool _keepsPhrases = false; // for speech: lines end where a phrase does
    bool _ellipsis = false;
    bool _rich = true;
    int _visibleCharacters = std::numeric_limits<int>::max();

    // Worked out when asked for.
    mutable std::optional<TextLayout> _layout;
    mutable Vec2 _layoutSize;
    mutable std::optional<std::pair<float, Vec2>> _preferred; // for a width
    struct Piece
    {
        TextLayout::Band band;
        std::optional<TextPicture> picture = {}; // of a long text, only while it is in view
    };
    std::vector<Piece> _pieces;
    mutable Color _pictureColor;
    mutable float _pictureScale = 0;
};

} // namespace engine
