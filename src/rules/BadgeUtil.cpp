/*
 * Decides whether a badge is due, either by weighing an owned card against its prices in
 * RaiseCosts and the player's items, or by asking the local saves what is still new. The checks on
 * raising a card pass through IsDue, which takes a small rule and answers false if the card isn't
 * owned or the rule throws a runtime_error. CanBeRaised joins the three ways to raise a card and
 * stops at the first that is open.
 */
#include "rules/BadgeUtil.h"

#include "api/localsave/LocalDataCardSkill.h"
#include "api/localsave/LocalSaveCardListBadge.h"
#include "api/localsave/LocalSaveGacha.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserGacha.h"
#include "api/userdata/UserItem.h"
#include "engine/base/Component.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Gacha.h"
#include "masterdata/tables/Item.h"
#include "rules/RaiseCosts.h"

namespace
{

/// Asks a rule about an owned card.
bool IsDue(int cardId, bool (*rule)(const UserCardModel&))
{
    const auto owned = Store<UserCard>().GetCardByCardId(cardId);
    try
    {
        // Ownership is tested first, because the rule gets the dereferenced card.
        return owned && rule(*owned);
    }
    catch (const std::runtime_error& error)
    {
        LogError("card {} shows no badge: {}", cardId, error.what());
        return false;
    }
}

bool CanPayLevelUp(const UserCardModel& card)
{
    // One experience item of any kind is enough. How much it gives is not compared with what the
    // next level needs.
    return card.level < CardUtil::GetCurrentMaxLevel(card) &&
           std::ranges::any_of(
               RaiseCosts::Experience(card),
               [](const DTOItem* item) { return Store<UserItem>().GetNumberByItemId(item->id) > 0; });
}

bool CanPayLimit(const UserCardModel& card)
{
    // When the current maximum equals the card's final one, no limit is left to open. The test
    // also matters because all_of is true for an empty list of materials.
    return CardUtil::GetCurrentMaxLevel(card) != Master<CardMasterAccessor>().GetCardMaxLevel(card.cardId) &&
           std::ranges::all_of(RaiseCosts::LevelLimit(card), &RaiseMaterial::IsEnough);
}

bool CanPayRankWithCopies(const UserCardModel& card)
{
    return RaiseCosts::RankInCopies(card).IsEnough();
}

bool CanPayRankWithItems(const UserCardModel& card)
{
    const auto items = RaiseCosts::RankInItems(card);
    // A price in which no material has a required number is no way to rank up. As any_of is false
    // for an empty list, back() is reached only when there is an element.
    return std::ranges::any_of(items, &RaiseMaterial::requNum) && items.back().IsEnough();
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
    // The order matters: the publish below gives the action its first run, which it would miss if
    // it subscribed afterwards.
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
    // Without the first test, a card at the top rank could show a badge for a price that it no
    // longer has to pay. For a card that isn't owned isEvoLevelMax is false too, but then the
    // price checks also fail.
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
    return IsDue(cardId, [](const UserCardModel& card) { return card.evolve >= CardUtil::GetTopRank(card.cardId); });
}

bool BadgeUtil::Gacha::IsNewGacha(int gachaId)
{
    constexpr std::string_view announced[] = {"Common", "Beginner", "Loopstep", "Selection", "Step"};
    const DTOGacha* gacha = Master<GachaMasterAccessor>().Find(gachaId);
    // The type must equal one of the listed words exactly; a gacha of another type gets no badge,
    // however new it is.
    return gacha && std::ranges::count(announced, gacha->type) && LocalSaveGacha::Instance().isNewGacha(gachaId);
}

bool BadgeUtil::Gacha::HasNewGacha()
{
    return std::ranges::any_of(Store<UserGacha>().UserGachaModels(),
                               [](const auto& gacha) { return IsNewGacha(gacha->id); });
}
