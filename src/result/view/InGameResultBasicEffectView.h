#pragma once

#include "shell/view/BaseLayoutViewController.h"

class AnimationController;

/// Plays the animation of its layout over the result page, and closes at its end or by a tap. Each effect is a layout
/// of its own made of ui/result_effect.
class InGameResultBasicEffectView : public InstantViewController
{
public:
    Ptr<AnimationController> _animationController; // its node is inactive until the view is seen
    Ptr<Node> _skipButton;
    FIELDS(BaseLayoutViewController, _animationController, _skipButton)

    void OnClickSkip() { Close(); }

protected:
    void OnCreate() override;
};
