#include "rules/BadgeUtil.h"

#include "api/localsave/LocalDataCardSkill.h"
#include "api/localsave/LocalSaveCardListBadge.h"
#include "api/localsave/LocalSaveGacha.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserCardStorage.h"
#include "api/userdata/UserGacha.h"
#include "api/userdata/UserItem.h"
#include "engine/base/Component.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardEvolve.h"
#include "masterdata/tables/CardExceed.h"
#include "masterdata/tables/CardMaxlevel.h"
#include "masterdata/tables/Gacha.h"
#include "masterdata/tables/Item.h"

namespace
{

/// Asks a rule about an owned card and its row.
bool IsDue(int cardId, bool (*rule)(const UserCardModel&, const DTOCard&))
{
    const auto owned = Store<UserCard>().GetCardByCardId(cardId);
    try
    {
        return owned && rule(*owned, Master<CardMasterAccessor>().Require(cardId));
    }
    catch (const std::runtime_error& error)
    {
        LogError("card {} shows no badge: {}", cardId, error.what());
        return false;
    }
}

int Held(int itemId)
{
    return Store<UserItem>().GetNumberByItemId(itemId);
}

int LevelCap(const UserCardModel& owned, const DTOCard& card)
{
    return Master<CardMaxlevelMasterAccessor>().GetCardMaxLevel(card.rarity, owned.exceed);
}

bool CanPayLevelUp(const UserCardModel& owned, const DTOCard& card)
{
    const auto helps = [&](const DTOItem* item)
    { return (item->attribute == 0 || item->attribute == card.attribute) && Held(item->id) > 0; };
    return owned.level < LevelCap(owned, card) &&
           std::ranges::any_of(Master<ItemMasterAccessor>().GetByItemType("CardLevelUp"), helps);
}

bool CanPayLimit(const UserCardModel& owned, const DTOCard& card)
{
    if (LevelCap(owned, card) == Master<CardMasterAccessor>().GetCardMaxLevel(card.id))
        return false;
    auto& steps = Master<CardExceedMasterAccessor>();
    const auto next = CardUtil::ConvertNextExceedFindData(card.id);
    for (const auto& cost : steps.ConvertCardExceedItemData(next.attribute, next.rarity, next.step))
        if (Held(cost.itemId) < cost.quantity)
            return false;

    const DTOItem* coin = Master<ItemMasterAccessor>().GetCoin();
    const int coins = coin ? Held(coin->id) : 0;
    for (const DTOCardExceed& row : steps.All())
        if (row.attribute == next.attribute && row.rarity == next.rarity && row.step == next.step)
            return coins >= row.coin;
    return false;
}

const DTOCardEvolve* NextRank(const UserCardModel& owned, const DTOCard& card)
{
    const int next = std::min(owned.evolve + 1, CardUtil::GetTopRank(card.id));
    for (const DTOCardEvolve& row : Master<CardEvolveMasterAccessor>().All())
        if (row.rarity == card.rarity && row.evolve == next)
            return &row;
    return nullptr;
}

bool CanPayRankWithCopies(const UserCardModel& owned, const DTOCard& card)
{
    const DTOCardEvolve* next = NextRank(owned, card);
    const auto copies = Store<UserCardStorage>().GetByMasterId(card.id);
    return next && (copies ? copies->number : 0) >= next->cardNum;
}

bool CanPayRankWithItems(const UserCardModel& owned, const DTOCard& card)
{
    const DTOCardEvolve* next = NextRank(owned, card);
    if (!next || next->evolveItemNum == 0)
        return false;
    std::int64_t held = 0;
    for (const int itemId : CardUtil::ConvertEvoRankUpRequItemData(card.id))
        held += Held(itemId);
    return held >= next->evolveItemNum;
}

} // namespace

bool BadgeUtil::IsNewCardThisDay(int cardId)
{
    return LocalSaveCardListBadge::Instance().isNewCard(cardId);
}

bool BadgeUtil::HasNewOwnSkill(int cardId)
{
    return LocalDataCardSkill::Instance().HasNewOwnSkills(cardId);
}

bool BadgeUtil::IsNewOwnSkill(int cardId, int skillId)
{
    return LocalDataCardSkill::Instance().IsNewOwnSkill(cardId, skillId);
}

void BadgeUtil::ResetNewOwnSkillFlag(int cardId)
{
    LocalDataCardSkill::Instance().ResetNewOwnSkillFlag(cardId);
}

void BadgeUtil::SubscribeCardSkillOperation(Component& component, std::function<void()> action)
{
    component.Keep(LocalDataCardSkill::updateObservable.Subscribe(std::move(action)));
    LocalDataCardSkill::updateObservable.Publish();
}

bool BadgeUtil::CanLevelUp(int cardId)
{
    return IsDue(cardId, CanPayLevelUp);
}

bool BadgeUtil::CanLevelLimitOpen(int cardId)
{
    return IsDue(cardId, CanPayLimit);
}

bool BadgeUtil::CanRankupEvolution(int cardId)
{
    return !isEvoLevelMax(cardId) && CanRankUpEvolution(cardId);
}

bool BadgeUtil::CanBeRaised(int cardId)
{
    return CanLevelUp(cardId) || CanLevelLimitOpen(cardId) || CanRankupEvolution(cardId);
}

bool BadgeUtil::CanRankUpEvolution(int cardId)
{
    return CanRankUpEvolutionUsingCard(cardId) || CanRankUpEvolutionUsingItems(cardId);
}

bool BadgeUtil::CanRankUpEvolutionUsingCard(int cardId)
{
    return IsDue(cardId, CanPayRankWithCopies);
}

bool BadgeUtil::CanRankUpEvolutionUsingItems(int cardId)
{
    return IsDue(cardId, CanPayRankWithItems);
}

bool BadgeUtil::isEvoLevelMax(int cardId)
{
    return IsDue(cardId, [](const UserCardModel& owned, const DTOCard& card)
                 { return owned.evolve >= CardUtil::GetTopRank(card.id); });
}

bool BadgeUtil::Gacha::IsNewGacha(int gachaId)
{
    constexpr std::string_view announced[] = {"Common", "Beginner", "Loopstep", "Selection", "Step"};
    const DTOGacha* gacha = Master<GachaMasterAccessor>().Find(gachaId);
    return gacha && std::ranges::count(announced, gacha->type) && LocalSaveGacha::Instance().isNewGacha(gachaId);
}

bool BadgeUtil::Gacha::HasNewGacha()
{
    return std::ranges::any_of(Store<UserGacha>().UserGachaModels(),
                               [](const auto& gacha) { return IsNewGacha(gacha->id); });
}
