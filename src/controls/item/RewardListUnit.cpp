/*
 * Composes the shown name of a reward and fills a row with it. The name comes from the tables,
 * then takes a pack's name or a currency's mark, and last the number. The row writes it first and
 * then awaits the icon.
 */
#include "controls/item/RewardListUnit.h"

#include "controls/icon/IconUnitComponent.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "masterdata/tables/Voice.h"
#include "rules/RewardUtil.h"

COMPONENT(RewardListUnit)

std::string RewardListItem::Name() const
{
    std::string name;
    try
    {
        name = RewardUtil::GetRewardInfo(reward).name;
        if (reward.rewardType == Constants::RewardType::VOICE)
        {
            const int memberId = Master<VoiceMasterAccessor>().Require(reward.masterId).memberId;
            // A voice leaves here, so it takes neither a pack's name nor a number.
            return Message(Msg::COMMON_VOICE_OF, Master<MemberMasterAccessor>().Require(memberId).name, name);
        }
    }
    catch (const std::runtime_error& error)
    {
        // If the error came after name was set, that name stays, and the steps below still apply
        // to it.
        LogError("a reward has no name: {}", error.what());
    }

    if (reward.rewardType != Constants::RewardType::CURRENCY)
        name = StringUtil::IsBlank(packageName) ? name : packageName;
    else if (currencyNameType == CurrencyNameType::FREE)
        name += "(" + Message(Msg::COMMON_LABEL_FREE) + ")";
    else if (currencyNameType == CurrencyNameType::PAID)
        name += "(" + Message(Msg::COMMON_LABEL_PAID) + ")";
    return reward.number > 0 ? fmt::format("{}x{}", name, reward.number) : name;
}

Task<> RewardListUnit::SetData(Data data)
{
    _name->SetText(data.Name());
    _icon->SetStatusType(data.statusType);
    co_await _icon->SetData(data.reward);
    // Awaited after the reward's own picture, so that the two loads do not run at once on one
    // icon.
    if (!StringUtil::IsBlank(data.rewards))
        co_await _icon->SetPackage(data.rewards);
}
