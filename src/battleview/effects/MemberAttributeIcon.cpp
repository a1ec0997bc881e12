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

Task<> MemberAttributeIcon::Change(AttributeType attribute, bool immediate, bool force, CancelToken ct)
{
    if (!force && attribute == _displayed)
        co_return;
    co_await SpriteLoader::card.LoadCardAttributeImage(std::to_underlying(attribute),
                                                       immediate ? _iconImage : _nextImage);
    if (!immediate)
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
