#include "world/server/shared/Battles.h"

#include "api/userdata/SupportCardModel.h"
#include "api/userdata/UserBattleStatus.h"
#include "api/userdata/UserSupporter.h"
#include "masterdata/Cells.h"
#include "masterdata/tables/BattleMission.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Item.h"
#include "rules/CampaignUtil.h"
#include "world/server/Handler.h"
#include "world/server/shared/Holdings.h"
#include "world/server/shared/Invented.h"
#include "world/server/subjects/Deck.h"

#include <fmt/ranges.h>

namespace server
{
namespace
{

constexpr int mostSkips = 999;

/// The battle that was started last.
struct LastBattle : Record
{
    static constexpr const char* Name = "last battle";
    UserBattleStatusModel user_battle_status;
    SupportCardModel support_card;
    int eventId = 0;
    int eventStageType = 0;
    Party party;
    FIELDS(Record, user_battle_status, support_card, eventId, eventStageType, party)

    bool IsOpenOn(const Stage& stage) const
    {
        const UserBattleStatusModel& status = user_battle_status;
        return status.isPlaying == 1 && BattleStageType(status.battleType) == stage.type &&
               status.battleId == stage.row.id && status.memberId == stage.memberId && eventId == stage.eventId &&
               eventStageType == stage.eventStageType;
    }
};

struct Borrowed : Record
{
    static constexpr const char* Name = "borrowed";
    UserBattleSupportCounterModel user_battle_support_counter;
    FIELDS(Record, user_battle_support_counter)
};

/// Whose cards have helped the player to win today.
std::vector<std::string>& HelpersOfToday(Call& call)
{
    UserBattleSupportCounterModel& counter = call.State<Borrowed>().user_battle_support_counter;
    if (BeginsNewDay(call, counter.resetAt, Reset::AtMidnight))
        counter.supportUserIds.clear();
    return counter.supportUserIds;
}

SupportCardModel Borrow(Call& call, const std::string& userId, int cardId)
{
    const InventedPlayer supporter = Supporter(call, userId, cardId);
    const std::vector<std::string>& helpers = HelpersOfToday(call);
    Require(!Contains(helpers, userId) && std::ssize(helpers) < Constant::SUPPORT_MAX_COUNT(),
            "今日はもうこのサポートを頼めません", Code::LimitReached);

    const UserCardModel& card = supporter.card;
    std::vector<std::string> accessories;
    for (const UserAccessoryModel& worn : supporter.accessories)
        accessories.push_back(fmt::format("{}-{}", worn.accessoryId, worn.level));
    return {.cardId = card.cardId,
            .level = card.level,
            .evolve = card.evolve,
            .exceed = card.exceed,
            .activeSkillIds = fmt::format("{}", fmt::join(card.activeSkillIds, ",")),
            .imageId = card.imageId,
            .accessories = fmt::format("{}", fmt::join(accessories, ","))};
}

void PaySupport(Call& call, const std::string& userId)
{
    AddOnce(HelpersOfToday(call), userId);
    if (const DTOItem* points = FirstWith(Master<ItemMasterAccessor>().All(), &DTOItem::type, "SupportPoint"))
        Grant(call, Item(points->id, Constant::BATTLE_SUPPORT_POINT()), Reason::Support);
}

int RaisedNumber(const RewardModel& good)
{
    return CampaignUtil::GetRaisedNumber(good.masterId, good.number).value_or(good.number);
}

/// Equal things together, however often they were drawn.
std::vector<RewardModel> DrawDrops(Call& call, const Stage& stage, int times)
{
    std::vector<RewardModel> drops;
    for (int i = 0; i < times; ++i)
        for (RewardModel& drawn : DrawLots(call, stage.row.lotReward))
        {
            drawn.number = RaisedNumber(drawn) * stage.dropPercent / 100;
            const auto same =
                std::ranges::find_if(drops, [&](const RewardModel& drop)
                                     { return drop.type == drawn.type && drop.masterId == drawn.masterId; });
            if (same == drops.end())
                drops.push_back(drawn);
            else
                same->number += drawn.number;
        }
    return drops;
}

Did DeedOf(BattleStageType type)
{
    switch (type)
    {
    case BattleStageType::Normal:
        return Did::LoveBattleClear;
    case BattleStageType::Branch:
        return Did::BranchBattleClear;
    case BattleStageType::Material:
        return Did::MaterialBattleClear;
    default:
        return Did::EventBattleClear;
    }
}

} // namespace

Party Party::Of(Call& call, int deckNo, int supportCardId)
{
    std::vector<std::string> slots = OwnDeck(call, deckNo).userCardIds;
    if (supportCardId != 0)
        slots.pop_back();
    Party party{.supportCardId = supportCardId};
    for (const std::string& userCardId : slots)
        if (!userCardId.empty())
            party.ownCardIds.push_back(OwnCard(call, userCardId).cardId);
    Require(!party.ownCardIds.empty(), "デッキにカードがありません");
    return party;
}

std::vector<int> Party::CardIds() const
{
    std::vector<int> cardIds = ownCardIds;
    if (supportCardId != 0)
        cardIds.push_back(supportCardId);
    return cardIds;
}

bool Outcome::Fulfils(const std::string& mission) const
{
    if (!isWon || mission.empty())
        return isWon;
    const auto cell = Cells::Split(mission, '|');
    const std::string& type = Master<BattleMissionMasterAccessor>().Require(Cells::Int(cell[0])).type;
    const std::vector<int> arguments = cell.size() > 1 ? Cells::Ints(cell[1], '-') : std::vector<int>();
    const std::vector<int> cardIds = party.CardIds();
    const auto hasEnough = [&](int DTOCard::* column)
    {
        const auto valueOf = [column](int cardId) { return Master<CardMasterAccessor>().Require(cardId).*column; };
        return std::ranges::count(cardIds, arguments.at(0), valueOf) >= arguments.at(1);
    };

    if (type == "Clear")
        return true;
    if (type == "Turn")
        return turn <= arguments.at(0);
    if (type == "Survive")
        return survivors == std::ssize(cardIds);
    if (type == "DeckMember")
        return hasEnough(&DTOCard::memberId);
    if (type == "DeckAttribute")
        return hasEnough(&DTOCard::attribute);
    throw std::runtime_error("a battle's report does not tell of missions of the type " + type);
}

void StartBattle(Call& call, const Stage& stage, int deckNo, const std::string& supportUserId, int supportCardId)
{
    const bool isSupported = !supportUserId.empty() || supportCardId != 0;
    const SupportCardModel borrowed = isSupported ? Borrow(call, supportUserId, supportCardId) : SupportCardModel();
    SpendStamina(call, stage.row.stamina);
    call.State<LastBattle>() = {
        .user_battle_status = {.userId = call.PlayerId(),
                               .battleId = stage.row.id,
                               .memberId = stage.memberId,
                               .battleType = std::to_underlying(stage.type),
                               .deckNo = deckNo,
                               .isPlaying = 1,
                               .supportUserId = supportUserId,
                               .supportCardId = supportCardId},
        .support_card = borrowed,
        .eventId = stage.eventId,
        .eventStageType = stage.eventStageType,
        .party = Party::Of(call, deckNo, supportCardId),
    };
}

Outcome EndBattle(Call& call, const Stage& stage, bool isWon, int turn, int survivors)
{
    LastBattle& battle = call.State<LastBattle>();
    Require(battle.IsOpenOn(stage), "このバトルは始まっていません");
    Require(turn >= 1 && survivors >= (isWon ? 1 : 0) && survivors <= std::ssize(battle.party.CardIds()),
            "バトルの結果を確認できませんでした");
    battle.user_battle_status.isPlaying = 0;
    if (isWon)
    {
        PayWins(call, stage, battle.party);
        if (battle.party.supportCardId != 0)
            PaySupport(call, battle.user_battle_status.supportUserId);
    }
    return {isWon, turn, survivors, battle.party};
}

void SkipBattle(Call& call, const Stage& stage, int deckNo, int times, const RewardModel& ticket)
{
    Require(ticket.masterId != 0, "このバトルはスキップできません");
    Take(call, Goods(ticket) * Count(times, mostSkips));
    SpendStamina(call, std::int64_t(stage.row.stamina) * times);
    PayWins(call, stage, Party::Of(call, deckNo), times);
}

Goods Raised(Goods goods)
{
    for (RewardModel& good : goods.list)
        good.number = RaisedNumber(good);
    return goods;
}

void PayWins(Call& call, const Stage& stage, const Party& party, int times)
{
    AddExperience(call, std::int64_t(stage.row.playerExp) * times);
    for (const int cardId : party.ownCardIds)
        AddExperience(OwnCard(call, cardId), std::int64_t(stage.row.cardExp) * times);
    Grant(call, Raised(stage.row.coinReward) * times, Reason::Quest);
    Grant(call, DrawDrops(call, stage, times), Reason::Quest);
    Report(call, {DeedOf(stage.type), times, stage.row.id, stage.memberId, stage.eventId});
}

void PayFirstClear(Call& call, const Stage& stage)
{
    Grant(call, Raised(stage.row.firstClearReward),
          stage.type == BattleStageType::Event      ? Reason::EventFirstClear
          : stage.type == BattleStageType::Material ? Reason::MaterialFirstClear
                                                    : Reason::BattleFirstClear);
}

void RetireBattle(Call& call)
{
    call.State<LastBattle>().user_battle_status.isPlaying = 0;
}

} // namespace server
