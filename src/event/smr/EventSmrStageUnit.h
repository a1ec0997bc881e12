#pragma once

#include "engine/base/Component.h"

struct BaseDTOEventStage;
class BaseText;
class IconUnitComponent;
namespace engine
{
class Image;
}

/// What the lists of a lane and of a flash battle both show of a stage. The template is ui/event/smr/stage.
class EventSmrStageUnit : public Component
{
public:
    Ptr<BaseText> _stageName;
    Ptr<BaseText> _stamina;
    std::vector<Ptr<Image>> _attributeIcons; // of each wave's first enemy, as far as they go
    Ptr<IconUnitComponent> _iconUnit;        // the first clear's reward
    Ptr<Node> _getIcon;
    FIELDS(Component, _stageName, _stamina, _attributeIcons, _iconUnit, _getIcon)

    void SetData(int eventId, const BaseDTOEventStage& stage, bool isCleared);
};
