/*
 * Writes the numbers before and after a change beside a reward's picture. The call with numbers
 * formats them and hands the texts to the other one, which by itself leaves the picture as it is.
 */
#include "controls/item/ItemIconNToNUnit.h"

#include "controls/item/RewardPicture.h"
#include "controls/text/BaseText.h"
#include "core/corelib/StringUtil.h"

COMPONENT(ItemIconNToNUnit)

void ItemIconNToNUnit::SetData(Constants::RewardType rewardType, int itemId, int beforeNum, int afterNum)
{
    const auto text = [this](int number)
    { return _isAmount ? StringUtil::IntToAmountString(number) : std::to_string(number); };
    SetData(text(beforeNum), text(afterNum));
    ShowRewardPicture(_icon, rewardType, itemId);
}

void ItemIconNToNUnit::SetData(std::string beforeText, std::string afterText)
{
    _beforeNumber->SetText(std::move(beforeText));
    _afterNumber->SetText(std::move(afterText));
}
