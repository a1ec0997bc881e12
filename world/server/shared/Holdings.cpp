#include "world/server/shared/Holdings.h"

#include "core/util/Constants.h"
#include "masterdata/tables/Card.h"
#include "world/server/shared/Time.h"

namespace server
{

UserCardModel& OwnCard(Call& call, const std::string& userCardId)
{
    UserCardModel* card = FindRow(call.State<Cards>().user_card, &UserCardModel::userCardId, userCardId);
    Require(card, "このカードは持っていません");
    return *card;
}

UserCardModel& OwnCard(Call& call, int cardId)
{
    UserCardModel* card = FindRow(call.State<Cards>().user_card, &UserCardModel::cardId, cardId);
    Require(card, "このカードは持っていません");
    return *card;
}

UserAccessoryModel& OwnAccessory(Call& call, const std::string& userAccessoryId)
{
    UserAccessoryModel* accessory =
        FindRow(call.State<Accessories>().user_accessory, &UserAccessoryModel::userAccessoryId, userAccessoryId);
    Require(accessory, "このアクセサリーは持っていません");
    return *accessory;
}

std::vector<int> ImagesOf(const UserCardModel& card)
{
    const DTOCard& row = Master<CardMasterAccessor>().Require(card.cardId);
    std::vector<int> images;
    for (const auto& [text, reached] :
         {std::tie(row.imageLevelId, card.level), std::tie(row.imageEvolveId, card.evolve)})
        for (const CardUtil::Release& release : CardUtil::Releases(text))
            if (release.from <= reached)
                images.push_back(release.id);
    return images;
}

bool IsWaiting(const Call& call, const UserPresentModel& present)
{
    return present.receivedAt.empty() && (present.expiredAt.empty() || call.now <= Date(present.expiredAt));
}

std::map<std::string, int> AllHoldings(Call& call)
{
    using enum Constants::RewardType;
    std::map<std::string, int> all;
    const auto add = [&](Constants::RewardType type, const auto& rows, auto id, auto number)
    {
        for (const auto& row : rows)
            all[fmt::format("{}-{}", static_cast<int>(type), row.*id)] += std::invoke(number, row);
    };
    const auto one = [](const auto&) { return 1; };
    const Belongings& own = call.State<Belongings>();
    add(CURRENCY, own.user_currency, &UserCurrencyModel::currencyId, [](auto& row) { return row.free + row.paid; });
    add(CARD, call.State<Cards>().user_card, &UserCardModel::cardId, one);
    add(CARD, own.user_card_storage, &UserCardStorageModel::cardId, &UserCardStorageModel::number);
    add(RECOVERY, own.user_recovery, &UserRecoveryModel::recoveryId, &UserRecoveryModel::number);
    add(ITEM, own.user_item, &UserItemModel::itemId, &UserItemModel::number);
    add(ACCESSORY, call.State<Accessories>().user_accessory, &UserAccessoryModel::accessoryId, one);
    add(TICKET, own.user_ticket, &UserTicketModel::ticketId, &UserTicketModel::number);
    add(MEDAL, own.user_medal, &UserMedalModel::medalId, &UserMedalModel::number);
    add(EVENTITEM, own.event_user_item, &EventUserItemModel::itemId, &EventUserItemModel::number);
    add(CAMPAIGNITEM, own.campaign_user_item, &CampaignUserItemModel::itemId, &CampaignUserItemModel::number);
    add(VOICE, own.user_voice, &UserVoiceModel::voiceId, one);
    return all;
}

} // namespace server
