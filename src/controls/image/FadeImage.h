#pragma once

#include "engine/base/Node.h"
#include "engine/base/Tween.h"

/// Fades the image or plain colour of its node from one colour to another.
class FadeImage final : public Component
{
public:
    std::function<void()> OnComplete;

    /// From the beginning.
    void Execute();
    /// Stops it at the first colour.
    void Reset();

    FIELDS(Component, _IsExecuteOnEnable, _StartColor, _EndColor, _delay, _duration)

protected:
    void Created() override { Reset(); }
    void Enabled() override;

private:
    bool _IsExecuteOnEnable = true;
    Color _StartColor{0, 0, 0, 0};
    Color _EndColor{0.5f, 0.5f, 0.5f, 1};
    float _delay = 0;
    float _duration = 0.5f;
    Tween tweener;
};
