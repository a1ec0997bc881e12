/*
 * Fills a unit with a reward's picture, word and number, and pairs two such units. The single unit
 * keeps the reward's type and id to tell them when its add button is tapped. The pair keeps both
 * numbers itself, apart from the shown texts, and from them colours the side named by _limitType
 * and answers IsLimit.
 */
#include "controls/item/ItemIconNumberUnit.h"

#include "controls/item/RewardPicture.h"
#include "controls/text/BaseText.h"
#include "core/corelib/StringUtil.h"
#include "engine/view/ui/Image.h"

COMPONENT(ItemIconNumberUnit, OnClickAdd)
COMPONENT(ItemIconNumberLeftRightUnit)

void ItemIconNumberUnit::SetData(const Data& data)
{
    SetNumber(data.itemNumber);
    SetLabel(data.label);
    _rewardType = data.rewardType;
    _itemId = data.itemId;
    ShowRewardPicture(_icon, data.rewardType, data.itemId, data.eventId);
}

void ItemIconNumberUnit::SetNumber(int number)
{
    SetNumber(_isAmount ? StringUtil::IntToAmountString(number) : std::to_string(number));
}

void ItemIconNumberUnit::SetNumber(std::string text)
{
    _value->SetText(std::move(text));
}

void ItemIconNumberUnit::SetIcon(Sprite sprite)
{
    _icon->SetSprite(std::move(sprite));
}

void ItemIconNumberUnit::SetLabel(std::string label)
{
    _label->SetText(std::move(label));
}

void ItemIconNumberUnit::SetFondColor(YarboConfig::FontColorType fontColorType)
{
    _value->SetFontColor(fontColorType);
}

void ItemIconNumberUnit::OnClickAdd()
{
    if (onClickAddButton)
        onClickAddButton(_rewardType, _itemId);
}

void ItemIconNumberLeftRightUnit::SetLeftData(Constants::RewardType rewardType, int itemId, int number,
                                              std::string label, int eventId)
{
    _left->SetData({rewardType, itemId, number, std::move(label), eventId});
    _leftNumber = number;
    // Called after either side, since they may come in any order; until both numbers are there it
    // changes nothing.
    SetLimitColor();
}

void ItemIconNumberLeftRightUnit::SetRightData(Constants::RewardType rewardType, int itemId, int number,
                                               std::string label, int eventId)
{
    _right->SetData({rewardType, itemId, number, std::move(label), eventId});
    _rightNumber = number;
    SetLimitColor();
}

void ItemIconNumberLeftRightUnit::SetLimitColor()
{
    if (!_leftNumber || !_rightNumber)
        return;
    // Compares with zero and not with the other side, unlike IsLimit: with LEFT, 2 against 5 keeps
    // the default colour although IsLimit is true, and 0 takes the limit colour.
    if (_limitType == LimitType::LEFT)
        SetLeftValueColor(*_leftNumber > 0 ? _limitDefaultColor : _limitColor);
    else if (_limitType == LimitType::RIGHT)
        SetRightValueColor(*_rightNumber > 0 ? _limitDefaultColor : _limitColor);
}

bool ItemIconNumberLeftRightUnit::IsLimit() const
{
    // An unset optional is less than a set one, so with LEFT and only the right side filled this
    // is already true.
    return (_limitType == LimitType::LEFT && _leftNumber < _rightNumber) ||
           (_limitType == LimitType::RIGHT && _rightNumber < _leftNumber);
}

void ItemIconNumberLeftRightUnit::SetConsumeIcon(Constants::RewardType type, int consumeId)
{
    // For ITEM the id is not used: the picture is the same for all.
    if (type == Constants::RewardType::ITEM)
        SpriteLoader::LoadFriendCoinImage(_consumeIcon).Forget();
    else if (type == Constants::RewardType::MEDAL)
        SpriteLoader::LoadMedalIconImage(consumeId, _consumeIcon).Forget();
    else
        ShowRewardPicture(_consumeIcon, type, consumeId);
}
