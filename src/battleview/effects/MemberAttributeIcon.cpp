/*
 * Shows the seal of an attribute and, at the smooth pace, swaps it through an animation from the
 * old sprite to the new one, returning to the plain icon afterwards.
 */
#include "battleview/effects/MemberAttributeIcon.h"

#include "controls/animation/AnimationController.h"
#include "controls/sprites/SpriteLoader.h"
#include "engine/view/ui/Image.h"

COMPONENT(MemberAttributeIcon)

void MemberAttributeIcon::Init()
{
    _animationController->GetNode().SetActive(false);
    _iconImage->GetNode().SetActive(true);
}

Task<> MemberAttributeIcon::Change(AttributeType attribute, Pace pace, bool force, CancelToken ct)
{
    // _displayed starts at the enum's zero value, so a first call with that attribute does nothing
    // unless it is forced.
    if (!force && attribute == _displayed)
        co_return;
    co_await SpriteLoader::card.LoadCardAttributeImage(std::to_underlying(attribute),
                                                       pace == Pace::AtOnce ? _iconImage : _nextImage);
    if (pace == Pace::Smooth)
    {
        _prevImage->SetSprite(_iconImage->GetSprite());
        _iconImage->GetNode().SetActive(false);
        _animationController->GetNode().SetActive(true);
        co_await _animationController->WaitForEnd(ct);
        _iconImage->SetSprite(_nextImage->GetSprite());
        Init();
    }
    _displayed = attribute;
}
