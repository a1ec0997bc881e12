#pragma once

#include "battleview/units/Pace.h"
#include "core/util/YarboEnum.h"
#include "engine/base/Node.h"

class AnimationController;
namespace engine
{
class Image;
}

/// The seal of a unit's attribute, which can turn into another: <use layout="ui/battle/attribute_icon"/>
class MemberAttributeIcon final : public Component
{
public:
    void Init();
    Task<> Change(AttributeType attribute, Pace pace, bool force, CancelToken ct = {});

    FIELDS(Component, _iconImage, _prevImage, _nextImage, _animationController)

private:
    Ptr<Image> _iconImage;
    Ptr<Image> _prevImage;
    Ptr<Image> _nextImage;
    Ptr<AnimationController> _animationController;

    AttributeType _displayed{};
};
