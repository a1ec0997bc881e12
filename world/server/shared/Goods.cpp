#include "world/server/shared/Goods.h"

#include "masterdata/Constant.h"
#include "masterdata/tables/Accessory.h"
#include "masterdata/tables/CampaignItem.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Currency.h"
#include "masterdata/tables/EventItem.h"
#include "masterdata/tables/Item.h"
#include "masterdata/tables/Medal.h"
#include "masterdata/tables/Reason.h"
#include "masterdata/tables/Recovery.h"
#include "masterdata/tables/Ticket.h"
#include "masterdata/tables/Voice.h"
#include "rules/DataConvertUtil.h"
#include "world/server/Refusal.h"
#include "world/server/World.h"
#include "world/server/shared/Holdings.h"

namespace server
{

namespace
{

constexpr int gemsId = 101001;
constexpr int gemsForSecondVoice = 10;
constexpr int mostOfAnything = 999'999'999;

RewardType TypeOf(const RewardModel& good)
{
    return static_cast<RewardType>(good.type);
}

/// A number that the player holds, and how far it may rise.
struct Pile
{
    int& number;
    int limit;

    int Room() const { return std::max((limit > 0 ? limit : mostOfAnything) - number, 0); }
};

template<class Row>
Pile PileIn(const Call& call, Row& row, int limit)
{
    if constexpr (requires { row.createdAt; })
        if (row.createdAt.empty())
            row.createdAt = call.now.Format();
    return {row.number, limit};
}

/// Of the kinds that are only counted. Refuses the others, and what the tables do not know.
Pile PileOf(Call& call, const RewardModel& good)
{
    Belongings& own = call.State<Belongings>();
    const int id = good.masterId;
    switch (TypeOf(good))
    {
    case RewardType::CARD:
        Known<CardMasterAccessor>(id);
        return PileIn(call, RowOf(own.user_card_storage, &UserCardStorageModel::cardId, id), 0);
    case RewardType::RECOVERY:
        return PileIn(call, RowOf(own.user_recovery, &UserRecoveryModel::recoveryId, id),
                      Known<RecoveryMasterAccessor>(id).upperLimit);
    case RewardType::ITEM:
        return PileIn(call, RowOf(own.user_item, &UserItemModel::itemId, id), Known<ItemMasterAccessor>(id).upperLimit);
    case RewardType::TICKET:
        return PileIn(call, RowOf(own.user_ticket, &UserTicketModel::ticketId, id),
                      Known<TicketMasterAccessor>(id).upperLimit);
    case RewardType::MEDAL:
        return PileIn(call, RowOf(own.user_medal, &UserMedalModel::medalId, id),
                      Known<MedalMasterAccessor>(id).upperLimit);
    case RewardType::EVENTITEM:
        return PileIn(
            call,
            RowOf(own.event_user_item, &EventUserItemModel::eventId, good.eventId, &EventUserItemModel::itemId, id),
            Known<EventItemMasterAccessor>(good.eventId, id).upperLimit);
    case RewardType::CAMPAIGNITEM:
        return PileIn(call,
                      RowOf(own.campaign_user_item, &CampaignUserItemModel::campaignId, good.campaignId,
                            &CampaignUserItemModel::itemId, id),
                      Known<CampaignItemMasterAccessor>(good.campaignId, id).upperLimit);
    default:
        throw Refusal("この種類のものは使えません");
    }
}

UserCurrencyModel& Purse(Call& call, int currencyId)
{
    Known<CurrencyMasterAccessor>(currencyId);
    UserCurrencyModel& purse =
        RowOf(call.State<Belongings>().user_currency, &UserCurrencyModel::currencyId, currencyId);
    if (purse.createdAt.empty())
        purse.createdAt = call.now.Format();
    return purse;
}

const DTOReason& ReasonRow(Reason reason)
{
    return Master<ReasonMasterAccessor>().Require(static_cast<int>(reason));
}

void ChangePurse(Call& call, UserCurrencyModel& purse, int free, int paid, Reason reason)
{
    if (free == 0 && paid == 0)
        return;
    UserHistoryCurrencyModel& line = call.State<CurrencyHistory>().lines.emplace_back();
    line.userHistoryCurrencyId = call.NewId();
    line.masterId = purse.currencyId;
    line.freeTransaction = free;
    line.paidTransaction = paid;
    line.freeBalance = purse.free += free;
    line.paidBalance = purse.paid += paid;
    line.reasonId = static_cast<int>(reason);
    line.message = ReasonRow(reason).message;
    line.registrationUnixTime = (World::Universal(call.now) - DateTime(1970, 1, 1)) / std::chrono::seconds(1);
    line.registrationTime = line.createdAt = call.now.Format();
}

/// How many more of it he can hold.
int Room(Call& call, const RewardModel& good)
{
    switch (TypeOf(good))
    {
    case RewardType::CURRENCY:
    {
        int held = Held(call, Good(RewardType::CURRENCY, good.masterId, 0));
        return Pile{held, Known<CurrencyMasterAccessor>(good.masterId).upperLimit}.Room();
    }
    case RewardType::ACCESSORY:
        Known<AccessoryMasterAccessor>(good.masterId);
        return std::max<int>(Constant::USER_ACCESSORY_LIMIT() - std::ssize(call.State<Accessories>().user_accessory),
                             0);
    case RewardType::MOVIE:
    case RewardType::VOICE:
        return good.number;
    default:
        return PileOf(call, good).Room();
    }
}

/// False when he has the card already.
bool AddFirstCard(Call& call, int cardId)
{
    std::vector<UserCardModel>& cards = call.State<Cards>().user_card;
    if (FindRow(cards, &UserCardModel::cardId, cardId))
        return false;
    UserCardModel& card = cards.emplace_back();
    card.userCardId = call.NewId();
    card.cardId = cardId;
    card.level = 1;
    card.activeSkillIds = CardUtil::GetActiveSkillIds(cardId, card.level, card.evolve);
    if (const std::vector<int> images = ImagesOf(card); !images.empty())
        card.imageId = images.front();
    card.createdAt = call.now.Format();
    return true;
}

void AddAccessory(Call& call, int accessoryId)
{
    UserAccessoryModel& accessory = call.State<Accessories>().user_accessory.emplace_back();
    accessory.userAccessoryId = call.NewId();
    accessory.accessoryId = accessoryId;
    accessory.level = 1;
    accessory.createdAt = call.now.Format();
}

/// So many as fit.
void Add(Call& call, const RewardModel& good, int number, Reason reason)
{
    switch (TypeOf(good))
    {
    case RewardType::CURRENCY:
        return ChangePurse(call, Purse(call, good.masterId), good.isPaid ? 0 : number, good.isPaid ? number : 0,
                           reason);
    case RewardType::ACCESSORY:
        for (int i = 0; i < number; ++i)
            AddAccessory(call, good.masterId);
        return;
    case RewardType::VOICE:
        RowOf(call.State<Belongings>().user_voice, &UserVoiceModel::voiceId,
              Known<VoiceMasterAccessor>(good.masterId).id);
        return;
    case RewardType::MOVIE: // the game knows by itself which it may show
        return;
    default:
        if (TypeOf(good) == RewardType::CARD && number > 0 && AddFirstCard(call, good.masterId))
            --number;
        PileOf(call, good).number += number;
    }
}

void GrantOne(Call& call, RewardModel good, Reason reason);

void GrantInstead(Call& call, const RewardModel& original, const Goods& goods, Reason reason)
{
    for (RewardModel good : goods.list)
    {
        good.typeConverted = original.type;
        good.masterIdConverted = original.masterId;
        good.numberConverted = original.number;
        good.relationIdConverted = original.relationId;
        GrantOne(call, std::move(good), reason);
    }
}

void GrantOne(Call& call, RewardModel good, Reason reason)
{
    Require(good.number >= 0, "この数は選べません");
    if (good.number == 0)
        return;
    if (TypeOf(good) == RewardType::VOICE && Held(call, good) > 0)
        return GrantInstead(call, good, Gems(gemsForSecondVoice), reason);

    const int fitting = std::min(good.number, Room(call, good));
    Add(call, good, fitting, reason);
    RewardModel rest = good;
    rest.number -= fitting;
    const std::string instead =
        TypeOf(good) == RewardType::MEDAL ? Known<MedalMasterAccessor>(good.masterId).convertItem : "";
    if (instead.empty())
        SendPresent(call, rest, reason);
    else
        good.number = fitting;

    good.reasonId = static_cast<int>(reason);
    good.message = ReasonRow(reason).message;
    if (good.number > 0)
        call.changes->reward.push_back(std::move(good));
    if (!instead.empty() && rest.number > 0)
        GrantInstead(call, rest, Goods(instead) * rest.number, reason);
}

} // namespace

RewardModel Good(RewardType type, int id, int number, int ownerId)
{
    RewardModel good;
    good.type = static_cast<int>(type);
    good.masterId = id;
    good.number = number;
    (type == RewardType::CAMPAIGNITEM ? good.campaignId : good.eventId) = ownerId;
    return good;
}

RewardModel Item(int itemId, int number)
{
    return Good(RewardType::ITEM, itemId, number);
}

RewardModel Coins(int number)
{
    const DTOItem* coin = Master<ItemMasterAccessor>().GetCoin();
    return coin ? Item(coin->id, number) : throw MissingRow(ItemMasterAccessor::FilePath, "Coin");
}

RewardModel Gems(int number, bool paid)
{
    RewardModel gems = Good(RewardType::CURRENCY, gemsId, number);
    gems.isPaid = paid;
    return gems;
}

Goods::Goods(const std::string& text)
{
    for (const DataConvertUtil::RewardData& reward : DataConvertUtil::RewardList(text).rewardList)
        list.push_back(reward.ToRewardModel());
}

Goods Goods::operator*(int times) const
{
    Goods product = *this;
    for (RewardModel& good : product.list)
        good.number *= Count(good.number < 0 ? 0 : times, mostOfAnything / std::max(good.number, 1));
    return product;
}

int Held(Call& call, const RewardModel& good)
{
    switch (TypeOf(good))
    {
    case RewardType::CURRENCY:
    {
        const UserCurrencyModel& purse = Purse(call, good.masterId);
        return purse.paid + (good.isPaid ? 0 : purse.free);
    }
    case RewardType::ACCESSORY:
        return static_cast<int>(std::ranges::count(call.State<Accessories>().user_accessory, good.masterId,
                                                   &UserAccessoryModel::accessoryId));
    case RewardType::VOICE:
        return FindRow(call.State<Belongings>().user_voice, &UserVoiceModel::voiceId, good.masterId) ? 1 : 0;
    default:
        return PileOf(call, good).number;
    }
}

void Take(Call& call, const Goods& price, Reason reason)
{
    for (const RewardModel& good : price.list)
    {
        Require(good.number >= 0, "この数は選べません");
        if (Held(call, good) < good.number)
        {
            DataConvertUtil::RewardData about{TypeOf(good), good.masterId, good.number, good.eventId, good.campaignId};
            DataConvertUtil::SetRewardInfo(about);
            throw Refusal(about.name + "が足りません", Code::Lacking);
        }
        if (TypeOf(good) == RewardType::CURRENCY)
        {
            UserCurrencyModel& purse = Purse(call, good.masterId);
            const int free = good.isPaid ? 0 : std::min(good.number, purse.free);
            ChangePurse(call, purse, -free, free - good.number, reason);
        }
        else
            PileOf(call, good).number -= good.number;
    }
}

void Grant(Call& call, const Goods& goods, Reason reason)
{
    for (const RewardModel& good : goods.list)
        GrantOne(call, good, reason);
}

bool GrantIfItFits(Call& call, RewardModel good, Reason reason)
{
    if (good.number > Room(call, good))
        return false;
    GrantOne(call, std::move(good), reason);
    return true;
}

void SendPresent(Call& call, const Goods& goods, Reason reason, const std::string& message)
{
    for (const RewardModel& good : goods.list)
    {
        if (good.number < 1)
            continue;
        UserPresentModel& present = call.State<Presents>().all.emplace_back();
        present.userPresentId = call.NewId();
        present.reasonId = static_cast<int>(reason);
        present.message = message.empty() ? ReasonRow(reason).message : message;
        present.rewardTypeId = good.type;
        present.masterId = good.masterId;
        present.rewardNumber = good.number;
        present.eventId = good.eventId;
        present.campaignId = good.campaignId;
        present.relationId = good.relationId;
        present.rewardAddedAt = present.createdAt = call.now.Format();
        if (reason != Reason::Purchase)
            present.expiredAt = call.now.AddDays(ReasonRow(reason).limitDays).Format();
        if (good.isPaid)
            call.State<Presents>().paid.push_back(present.userPresentId);
    }
}

std::vector<RewardModel> DrawLots(Call& call, const std::string& lots)
{
    std::vector<RewardModel> drawn;
    for (const DataConvertUtil::LotRewardData& lot : DataConvertUtil::LotRewardList(lots).lotRewardList)
        drawn.push_back(
            call.chance.Draw(lot.lotRewardCandidateList, &DataConvertUtil::LotRewardCandidate::odds).ToRewardModel());
    return drawn;
}

} // namespace server
