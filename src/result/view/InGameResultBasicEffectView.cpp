/*
 * Hooks the end of the animation to Close before it activates the animation's node, so that even
 * the shortest effect still closes the view.
 */
#include "result/view/InGameResultBasicEffectView.h"

#include "controls/animation/AnimationController.h"
#include "engine/base/ComponentClass.h"

COMPONENT(InGameResultBasicEffectView, OnClickSkip)

void InGameResultBasicEffectView::OnCreate()
{
    _animationController->endCallback = [this] { Close(); };
    _animationController->GetNode().SetActive(true);
    _skipButton->SetActive(true);
}
