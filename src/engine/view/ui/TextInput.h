#pragma once

#include "engine/view/ui/Touch.h"

union SDL_Event;

namespace engine
{

class Label;

/// Text that the player writes. A tap begins it; a touch elsewhere ends it, and so does Enter on a single line.
class TextInput final : public Component, public ClickHandler
{
public:
    /// Is asked for each character before it is put in at a place, counted in characters; returns the one to put in, or
    /// 0 for none.
    using Filter = std::function<char32_t(const std::string& text, int place, char32_t character)>;

    Event<std::string> onChange;
    Event<std::string> onEndEdit;

    const std::string& GetText() const { return _text; }
    void SetText(std::string text);
    int Length() const;
    void SetFilter(Filter filter) { _filter = std::move(filter); }
    void SetLimit(int characters) { _limit = characters; }

    void Focus();
    void EndEdit();
    bool IsFocused() const { return Focused() == this; }
    static TextInput* Focused();

    // What the keyboard does, for tests too.

    /// Puts characters in at the caret, in place of what is selected.
    void Type(std::string_view characters);
    /// Shows what the player is still choosing the letters for.
    void Compose(std::string_view characters);
    enum class Key
    {
        Left,
        Right,
        Start,
        End,
        Backspace,
        Delete,
        Enter,
    };
    void Press(Key key, bool selects = false);
    void SelectAll();
    std::string Selected() const;

    /// True when the event was meant for a text field.
    static bool Read(const SDL_Event& event);

    void OnPointerClick(const PointerEvent& event) override;

    FIELDS(Component, _text, _label, _hint, _multiline, _password, _limit, onChange, onEndEdit)

protected:
    void Created() override;
    void Disabled() override;
    void Draw(DrawList& list) override;
    void DrawOver(DrawList& list) override;

private:
    void Replace(int from, int to, std::u32string_view characters);
    void PlaceCaret(int place, bool selects);
    void Show();
    int SelectionStart() const { return std::min(_caret, _anchor); }
    int SelectionEnd() const { return std::max(_caret, _anchor); }

    std::string _text;
    OptionalPtr<Label> _label;
    OptionalPtr<Node> _hint; // shown while there is no text
    bool _multiline = false;
    bool _password = false;
    int _limit = 0; // characters; 0: as many as one likes
    Filter _filter;

    // Counted in characters. The selection lies between the caret and the anchor.
    int _caret = 0;
    int _anchor = 0;
    std::string _composed;
    Vec2 _labelPosition; // when nothing is scrolled
    Subscription _touches;
};

} // namespace engine
