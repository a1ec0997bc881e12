/*
 * Edits one focused field at a time, from SDL's text, composition and key events. Typing, pasting
 * and deleting all end in Replace, which works on whole characters, stores the text as UTF-8 again
 * and publishes a change. Text still being composed is kept apart: Show puts it into the label at
 * the caret, but not into the text, and then scrolls the label until the caret is visible. Draw
 * opens a clip, which DrawOver closes after marking the selection, the composition and the caret.
 */
#include "engine/view/ui/TextInput.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Utf8.h"
#include "engine/view/draw/DrawList.h"
#include "engine/view/ui/Clipboard.h"
#include "engine/view/ui/Label.h"
#include "engine/view/ui/Stage.h"

#include <SDL2/SDL.h>

namespace engine
{

COMPONENT(TextInput)

namespace
{

constexpr Color SelectionColor = Color::FromRgb(0x6470C0, 0.3f);
constexpr Color CaretColor = Color::FromRgb(0xC93A64);
constexpr float CaretWidth = 2;

// Shared by all fields; the keyboard writes to this one.
Ptr<TextInput> focused;

// Carets and limits count characters, while a character takes one to four bytes in UTF-8. In this
// form an index is a character's place.
std::u32string ToCharacters(std::string_view text)
{
    std::u32string characters;
    for (const char32_t character : Utf8::Characters(text))
        characters += character;
    return characters;
}

std::string ToText(std::u32string_view characters)
{
    std::string text;
    for (const char32_t character : characters)
        Utf8::Append(text, character);
    return text;
}

} // namespace

TextInput* TextInput::Focused()
{
    return focused;
}

int TextInput::Length() const
{
    return Utf8::Count(_text);
}

void TextInput::Created()
{
    if (_label)
    {
        _label->SetRich(false);
        _label->SetWraps(_multiline);
        // Show scrolls from this position, so it is taken before the first Show.
        _labelPosition = _label->GetNode().Position();
    }
    Show();
}

void TextInput::SetText(std::string text)
{
    if (_text == text)
        return;
    _text = std::move(text);
    _caret = _anchor = Length();
    Show();
    onChange.Publish(_text);
}

// ---- Beginning and ending ----

void TextInput::Focus()
{
    if (IsFocused() || !IsActiveAndEnabled())
        return;
    // The field before finishes completely, with its composition kept and its end published,
    // before this one takes the keyboard.
    if (focused)
        focused->EndEdit();
    focused = this;
    _caret = _anchor = Length();
    // Touch publishes a press before it looks for the control below, so editing has ended by the
    // time another control hears of the touch.
    _touches = Touch::onPress.Subscribe(
        [this](Vec2 point)
        {
            if (!GetNode().Area().Contains(GetNode().ToLocal(point)))
                EndEdit();
        });
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1"); // or a composition is cut off at 31 bytes
    SDL_StartTextInput();
    // What was being composed in the field before stayed there. Some input methods hand it over all the same, which SDL
    // hears only now.
    SDL_PumpEvents();
    SDL_FlushEvents(SDL_TEXTEDITING, SDL_TEXTINPUT);
    Show();
}

void TextInput::EndEdit()
{
    if (!IsFocused())
        return;
    // Cleared first, so that a handler of onChange that calls EndEdit again returns at once, and
    // Show puts the label back unscrolled.
    focused = nullptr;
    _touches.End();
    // A copy, because Type clears _composed before it reads the characters.
    if (!_composed.empty())
        Type(std::string(_composed)); // what the player sees is what was written
    _anchor = _caret;
    SDL_StopTextInput();
    Show();
    onEndEdit.Publish(_text);
}

void TextInput::Disabled()
{
    EndEdit();
}

void TextInput::OnPointerClick(const PointerEvent& event)
{
    Focus();
    // Comes after Focus, which puts the caret at the end of the text.
    if (_label)
        PlaceCaret(_label->GetLayout().CharacterAt(_label->ToLayout(event.position)), false);
}

// ---- Writing ----

void TextInput::Type(std::string_view characters)
{
    _composed.clear();
    std::u32string accepted;
    // What is selected will be replaced and so counts as free: a limit of 10, a length of 9 and 3
    // selected characters leave 10 - (9 - 3) = 4.
    const int free = _limit > 0 ? _limit - (Length() - (SelectionEnd() - SelectionStart())) : INT_MAX;
    for (char32_t character : Utf8::Characters(characters))
    {
        const bool isLineBreak = character == '\n';
        // Drops what exceeds the limit and control characters such as tabs; a line break passes in
        // a multiline field.
        if (int(accepted.size()) >= free || (character < ' ' && !(isLineBreak && _multiline)))
            continue;
        // The filter sees the text as it was before this call, with the selection still in it, and
        // the place where the character would go.
        if (_filter)
            character = _filter(_text, SelectionStart() + int(accepted.size()), character);
        if (character)
            accepted += character;
    }
    Replace(SelectionStart(), SelectionEnd(), accepted);
}

void TextInput::Compose(std::string_view characters)
{
    // The selection gives way as soon as composing begins. An empty composition leaves it alone.
    if (_caret != _anchor && !characters.empty())
        Replace(SelectionStart(), SelectionEnd(), {});
    _composed = characters;
    Show();
}

void TextInput::Press(Key key, bool selects)
{
    const bool hasSelection = _caret != _anchor;
    switch (key)
    {
    case Key::Left:
        // Without selecting, a selection from 2 to 5 collapses to 2 on Left and to 5 on Right,
        // wherever its caret stands.
        PlaceCaret(hasSelection && !selects ? SelectionStart() : _caret - 1, selects);
        break;
    case Key::Right:
        PlaceCaret(hasSelection && !selects ? SelectionEnd() : _caret + 1, selects);
        break;
    case Key::Start:
        PlaceCaret(0, selects);
        break;
    case Key::End:
        PlaceCaret(Length(), selects);
        break;
    case Key::Backspace:
        // With the caret at 3 this removes characters 2 to 3. At 0 it asks for -1 to 0, which
        // Replace clamps to nothing; Delete at the end of the text works likewise.
        Replace(hasSelection ? SelectionStart() : _caret - 1, SelectionEnd(), {});
        break;
    case Key::Delete:
        Replace(SelectionStart(), hasSelection ? SelectionEnd() : _caret + 1, {});
        break;
    case Key::Enter:
        if (_multiline)
            Type("\n");
        else
            EndEdit();
        break;
    }
}

void TextInput::SelectAll()
{
    _anchor = 0;
    _caret = Length();
    Show();
}

std::string TextInput::Selected() const
{
    return ToText(
        ToCharacters(_text).substr(std::size_t(SelectionStart()), std::size_t(SelectionEnd() - SelectionStart())));
}

void TextInput::Replace(int from, int to, std::u32string_view characters)
{
    std::u32string text = ToCharacters(_text);
    from = std::clamp(from, 0, int(text.size()));
    // Clamped against the corrected start, so the length is never negative.
    to = std::clamp(to, from, int(text.size()));
    text.replace(std::size_t(from), std::size_t(to - from), characters);
    _caret = _anchor = from + int(characters.size());
    std::string changed = ToText(text);
    const bool isNew = changed != _text;
    _text = std::move(changed);
    Show();
    // Published last, when text, caret and label already agree, and not when the replacement left
    // the text the same.
    if (isNew)
        onChange.Publish(_text);
}

void TextInput::PlaceCaret(int place, bool selects)
{
    _caret = std::clamp(place, 0, Length());
    if (!selects)
        _anchor = _caret;
    Show();
}

// ---- Showing ----

void TextInput::Show()
{
    Redraw();
    if (_hint)
        _hint->SetActive(_text.empty() && _composed.empty());
    if (!_label)
        return;

    std::u32string shown = ToCharacters(_text);
    const std::u32string composed = ToCharacters(_composed);
    // Goes into the label alone; _text stays without it until Type is called.
    shown.insert(std::size_t(_caret), composed);
    // One dot for each character, so the caret's index still fits the label.
    if (_password)
        shown.assign(shown.size(), U'●');
    _label->SetText(ToText(shown));

    // The text moves so far that the caret stays inside.
    Node& node = _label->GetNode();
    // Back to the unscrolled place first, or each call would add to the last one's shift.
    node.SetPosition(_labelPosition);
    if (!IsFocused())
        return;
    const TextLayout::Caret caret = _label->GetLayout().CaretAt(_caret + int(composed.size()));
    const Vec2 top = _label->Corner() + caret.top;
    const Rect area = node.Area();
    // Left when the caret passes the right edge, up when it passes the lower one: with the edge at
    // 100 and the caret at 130, x moves by 100 - 130 - 2 = -32. A caret already inside gives 0.
    node.SetPosition(_labelPosition + Vec2{std::min(0.0f, area.max.x - top.x - CaretWidth),
                                           std::max(0.0f, area.min.y - top.y + caret.height)});
    Stage::SetTypingArea({node.ToWorld(top - Vec2{0, caret.height}), node.ToWorld(top + Vec2{CaretWidth, 0})});
}

void TextInput::Draw(DrawList& list)
{
    list.transform = GetNode().World();
    // Stays in force until DrawOver pops it, which it does whether or not the field has the focus.
    list.PushClip(GetNode().Area());
}

void TextInput::DrawOver(DrawList& list)
{
    if (IsFocused() && _label)
    {
        const TextLayout& layout = _label->GetLayout();
        const Vec2 corner = _label->Corner();
        // A height of 0 covers the whole line, as for the selection; otherwise a strip of that
        // height is drawn at its lower edge, as for the composition.
        const auto mark = [&](int from, int to, const Color& color, float height)
        {
            for (const Rect& part : layout.Parts(from, to - from))
                list.Solid(
                    {corner + part.min, corner + Vec2{part.max.x, height > 0 ? part.min.y + height : part.max.y}},
                    color);
        };
        list.transform = _label->GetNode().World();
        const int composed = Utf8::Count(_composed);
        mark(SelectionStart(), SelectionEnd(), SelectionColor, 0);
        mark(_caret, _caret + composed, CaretColor, CaretWidth);
        const TextLayout::Caret caret = layout.CaretAt(_caret + composed);
        const Vec2 top = corner + caret.top;
        list.Solid({{top.x, top.y - caret.height}, {top.x + CaretWidth, top.y}}, CaretColor);
    }
    list.Pop();
}

// ---- The keyboard ----

bool TextInput::Read(const SDL_Event& event)
{
    TextInput* input = focused;
    // SDL hands over this text to be freed by the receiver, so it is dealt with even when no field
    // has the focus.
    if (event.type == SDL_TEXTEDITING_EXT)
    {
        const std::unique_ptr<char, void (*)(void*)> text(event.editExt.text, SDL_free);
        if (input && text)
            input->Compose(text.get());
        return true;
    }
    if (!input)
        return false;
    if (event.type == SDL_TEXTINPUT)
    {
        input->Type(event.text.text);
        return true;
    }
    if (event.type == SDL_TEXTEDITING)
    {
        input->Compose(event.edit.text);
        return true;
    }
    // A key's release goes on to the stage. Touch ignores a back release whose press was taken
    // here.
    if (event.type != SDL_KEYDOWN)
        return false;
    if (!input->_composed.empty())
        return true; // these keys choose letters

    const bool isCommand = event.key.keysym.mod & KMOD_CTRL;
    const bool selects = event.key.keysym.mod & KMOD_SHIFT;
    switch (event.key.keysym.sym)
    {
    case SDLK_LEFT:
        input->Press(Key::Left, selects);
        break;
    case SDLK_RIGHT:
        input->Press(Key::Right, selects);
        break;
    case SDLK_HOME:
        input->Press(Key::Start, selects);
        break;
    case SDLK_END:
        input->Press(Key::End, selects);
        break;
    case SDLK_BACKSPACE:
        input->Press(Key::Backspace);
        break;
    case SDLK_DELETE:
        input->Press(Key::Delete);
        break;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
        input->Press(Key::Enter);
        break;
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
        input->EndEdit();
        break;
    case SDLK_a:
        if (isCommand)
            input->SelectAll();
        break;
    case SDLK_c:
    case SDLK_x:
        // A password is never copied. Cutting is copying and then Backspace, which removes the
        // selection.
        if (isCommand && !input->_password && input->_caret != input->_anchor)
        {
            Clipboard::Set(input->Selected());
            if (event.key.keysym.sym == SDLK_x)
                input->Press(Key::Backspace);
        }
        break;
    case SDLK_v:
        // Pasting goes through Type, so limit, filter and line break rules hold for it too.
        if (isCommand)
            input->Type(Clipboard::Get());
        break;
    }
    // Keys without a use here are taken as well, and Escape ends the editing without also counting
    // as a back press.
    return true;
}

} // namespace engine
