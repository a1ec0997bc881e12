/*
 * Gathers what can be shown of a reward: its row, its texts and how many the player holds. The
 * kind of reward decides which master table and which user store are asked, and a shared helper
 * copies the texts of the kinds that have both a name and a description. A second function reads a
 * reward from its short text form, and its result can be handed to the first.
 */
#include "rules/RewardUtil.h"

#include "api/userdata/CampaignUserItem.h"
#include "api/userdata/EventUserItem.h"
#include "api/userdata/UserCurrency.h"
#include "api/userdata/UserItem.h"
#include "api/userdata/UserMedal.h"
#include "api/userdata/UserRecovery.h"
#include "api/userdata/UserTicket.h"
#include "masterdata/Cells.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Accessory.h"
#include "masterdata/tables/CampaignItem.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Currency.h"
#include "masterdata/tables/EventItem.h"
#include "masterdata/tables/Item.h"
#include "masterdata/tables/Medal.h"
#include "masterdata/tables/Recovery.h"
#include "masterdata/tables/RewardType.h"
#include "masterdata/tables/Ticket.h"
#include "masterdata/tables/Voice.h"

using Constants::RewardType;

namespace
{
// The member pointers let one helper serve rows that keep their description in differently named
// fields, such as itemEffect or comment. Without a row both texts stay as they came in.
template<class Row>
void Describe(RewardUtil::RewardInfo& info, const Row* row, std::string Row::* name, std::string Row::* description)
{
    info.baseDto = row;
    if (!row)
        return;
    info.name = row->*name;
    info.description = row->*description;
}
} // namespace

RewardUtil::RewardInfo RewardUtil::GetRewardInfo(const DataConvertUtil::RewardData& reward)
{
    // Copies the plain reward into the base part, so kind, id and number are kept and the cases
    // below only add to them.
    RewardInfo info{reward};
    const int masterId = reward.masterId;
    info.dtoRewardType = Master<RewardTypeMasterAccessor>().Find(static_cast<int>(reward.rewardType));

    switch (reward.rewardType)
    {
    case RewardType::CURRENCY:
        Describe(info, Master<CurrencyMasterAccessor>().Find(masterId), &DTOCurrency::name, &DTOCurrency::description);
        info.possessCount = Store<UserCurrency>().GetTotalCurrency();
        break;
    case RewardType::CARD:
        info.baseDto = Master<CardMasterAccessor>().Find(masterId);
        // The name is asked for only when the row exists. The held count is not filled in for
        // cards and stays 0.
        if (info.baseDto)
            info.name = Master<CardMasterAccessor>().GetCardName(masterId);
        break;
    case RewardType::RECOVERY:
        Describe(info, Master<RecoveryMasterAccessor>().Find(masterId), &DTORecovery::name, &DTORecovery::description);
        info.possessCount = Store<UserRecovery>().GetCount(masterId);
        break;
    case RewardType::ITEM:
        Describe(info, Master<ItemMasterAccessor>().Find(masterId), &DTOItem::name, &DTOItem::itemEffect);
        info.possessCount = Store<UserItem>().GetNumberByItemId(masterId);
        break;
    case RewardType::ACCESSORY:
        Describe(info, Master<AccessoryMasterAccessor>().Find(masterId), &DTOAccessory::name, &DTOAccessory::comment);
        // A fixed 1, not a count from a store; movies and voices do the same.
        info.possessCount = 1;
        break;
    case RewardType::TICKET:
        Describe(info, Master<TicketMasterAccessor>().Find(masterId), &DTOTicket::name, &DTOTicket::description);
        info.possessCount = Store<UserTicket>().GetUserTicketCount(masterId);
        break;
    case RewardType::MEDAL:
        Describe(info, Master<MedalMasterAccessor>().Find(masterId), &DTOMedal::name, &DTOMedal::description);
        info.possessCount = Store<UserMedal>().GetUserMedalCount(masterId);
        break;
    case RewardType::EVENTITEM:
        // Ids of event items are looked up together with the event, both for the row and for the
        // count, so the reward must carry its eventId. Campaign items need their campaignId in the
        // same way.
        Describe(info, Master<EventItemMasterAccessor>().Find(reward.eventId, masterId), &DTOEventItem::name,
                 &DTOEventItem::itemEffect);
        info.possessCount = Store<EventUserItem>().GetNumberByItemId(reward.eventId, masterId);
        break;
    case RewardType::CAMPAIGNITEM:
        Describe(info, Master<CampaignItemMasterAccessor>().Find(reward.campaignId, masterId), &DTOCampaignItem::name,
                 &DTOCampaignItem::itemEffect);
        info.possessCount = Store<CampaignUserItem>().GetNum(reward.campaignId, masterId);
        break;
    case RewardType::MOVIE:
    // Both kinds are rows of the voice table. Require returns a reference, so there is no null
    // case here as there is for the other kinds.
    case RewardType::VOICE:
    {
        const DTOVoice& voice = Master<VoiceMasterAccessor>().Require(masterId);
        info.baseDto = &voice;
        info.name = voice.title;
        info.possessCount = 1;
        break;
    }
    default:
        // Kinds without a case of their own get the name of the kind, and neither a row nor a
        // count. A kind that the type table lacks keeps the name it came with.
        if (info.dtoRewardType)
            info.name = info.dtoRewardType->name;
    }
    return info;
}

DataConvertUtil::RewardData RewardUtil::ConvertReward(std::string_view reward)
{
    const auto cells = Cells::Split(reward, '-');
    // "3-7" has two fields and gives an empty reward, before any field is read as a number.
    if (cells.size() < 3)
        return {};
    // "3-7-20" becomes kind 3, id 7 and number 20, with event and related id 0; "3-7-20-15" adds
    // event 15. The campaignId is not part of this form and keeps its default.
    return {
        .rewardType = static_cast<RewardType>(Cells::Int(cells[0])),
        .masterId = Cells::Int(cells[1]),
        .number = Cells::Int(cells[2]),
        .eventId = cells.size() > 3 ? Cells::Int(cells[3]) : 0,
        .relationId = cells.size() > 4 ? Cells::Int(cells[4]) : 0,
    };
}
