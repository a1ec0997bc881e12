/*
 * Shows a turn as one or two digit sprites, then plays the banner's animation.
 */
#include "battleview/effects/StartTurnEffect.h"

#include "controls/animation/AnimationController.h"
#include "engine/view/ui/Image.h"

COMPONENT(StartTurnEffect)

Task<> StartTurnEffect::Play(int turn, CancelToken ct)
{
    // So 120 shows 99, and 7 hides the tens.
    const int shown = std::clamp(turn, 0, 99);
    _digit1->SetSprite(_numberSprites.at(shown % 10));
    _digit2->SetSprite(_numberSprites.at(shown / 10));
    _digit2->GetNode().SetActive(shown > 9);
    GetNode().SetActive(true);
    return _animationController->WaitForEnd(std::move(ct));
}
