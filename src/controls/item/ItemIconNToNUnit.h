#pragma once

#include "core/util/Constants.h"
#include "engine/base/Node.h"

class BaseText;
namespace engine
{
class Image;
}

/// The picture of a reward with its number before and after a change. The template is ui/item_change.
class ItemIconNToNUnit final : public Component
{
public:
    void SetData(Constants::RewardType rewardType, int itemId, int beforeNum, int afterNum);
    void SetData(std::string beforeText, std::string afterText);

    FIELDS(Component, _icon, _beforeNumber, _afterNumber, _isAmount)

private:
    Ptr<Image> _icon;
    Ptr<BaseText> _beforeNumber;
    Ptr<BaseText> _afterNumber;
    bool _isAmount = true; // "1,200"
};
