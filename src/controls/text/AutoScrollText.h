#pragma once

#include "engine/base/Node.h"
#include "engine/base/Tween.h"

class BaseText;

/// One line that runs through its frame, round and round, when it is too long for it. The template is ui/marquee.
class AutoScrollText final : public Component
{
public:
    BaseText& TextObject() const { return *_text; }
    /// It begins anew, after its pause.
    void SetText(std::string text);

    FIELDS(Component, _text, _textSub, _startWaitTime, _moveSpeed, _textLoopInterval)

protected:
    void Started() override { Begin(); }
    void Enabled() override { _sequence.Resume(); }
    void Disabled() override { _sequence.Pause(); }

private:
    void Begin();

    Ptr<BaseText> _text;
    Ptr<BaseText> _textSub;       // follows it
    float _startWaitTime = 1;     // seconds
    float _moveSpeed = 25;        // units a second
    float _textLoopInterval = 50; // units between the two
    Tween _sequence;
};
