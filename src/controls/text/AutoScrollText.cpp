/*
 * Scrolls a line that is wider than its frame with two labels that move together. A new text and
 * the component's start both measure the line and build the endless tween anew.
 */
#include "controls/text/AutoScrollText.h"

#include "controls/text/BaseText.h"
#include "engine/view/ui/Label.h"

COMPONENT(AutoScrollText)

void AutoScrollText::SetText(std::string text)
{
    _text->SetText(std::move(text));
    Begin();
}

void AutoScrollText::Begin()
{
    _sequence.Kill();
    const Label& label = _text->GetTextComponent();
    const float width = label.PreferredSize().x;
    // With a width of 200 and the default gap and speed, a round covers 250 units in 10 seconds.
    // It ends with the second label at 0, where the first began, so the jump back does not show.
    const float period = width + _textLoopInterval;
    const auto place = [this, period](float moved)
    {
        _text->GetNode().SetX(-moved);
        _textSub->GetNode().SetX(period - moved);
    };
    const bool runs = width > GetNode().Width() && _moveSpeed > 0;
    _text->GetNode().SetWidth(width);
    _textSub->GetNode().SetWidth(width);
    _textSub->GetNode().SetActive(runs);
    place(0);
    if (!runs)
        return;

    _textSub->SetText(label.GetText());
    _textSub->SetFontColor(label.GetColor());
    _sequence = Tween::Value<float>(*this, 0, period, period / _moveSpeed, place)
                    .SetEase(Ease::Linear)
                    .SetDelay(_startWaitTime)
                    .SetLoops(Tween::Endless);
    // A text may be set while the component is off; Enabled() then sets it moving.
    if (!IsActiveAndEnabled())
        _sequence.Pause();
}
