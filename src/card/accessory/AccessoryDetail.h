#pragma once

#include "engine/base/Node.h"

class BaseText;
class IconUnitComponent;

/// The player wants to raise this accessory of his: the accessory page, if it is open, turns to it.
struct AccessoryToRaise
{
    std::string userAccessoryId;
};

/// An accessory at a level with its values and skills: ui/accessory_detail.
class AccessoryDetail final : public Component
{
public:
    /// `tellsLastUnlock` names the level of its last skill; otherwise that of the first is named until it is reached.
    void Initialize(int accessoryId, int level, bool tellsLastUnlock = false);

    FIELDS(Component, _icon, _nameText, _statusTexts, _effectText, _unlockCondition, _unlockText, _skillDisableObj)

private:
    Ptr<IconUnitComponent> _icon;
    Ptr<BaseText> _nameText;
    std::vector<Ptr<BaseText>> _statusTexts; // hp, attack, defense
    Ptr<BaseText> _effectText;
    Ptr<Node> _unlockCondition;
    Ptr<BaseText> _unlockText;
    Ptr<Node> _skillDisableObj; // over skills of which none works yet
};
