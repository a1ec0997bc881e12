/*
 * Describes a deck in the flat record that the battle requests carry, with numbered fields for
 * five cards. Describe reads the deck afresh, fills the fields through a table of member pointers
 * and adds the skill counts of the fought battle if there is one. Ending and skipping share this
 * path; a skip passes a null model, which leaves the auto flag false and the counts at zero.
 */
#include "battle/log/QuestAnalyticsUtil.h"

#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "battle/DeckCard.h"
#include "battle/QuestInGameModelManager.h"

#include <fmt/ranges.h>

namespace
{
using Params = AnalyticsBattleParams;

// Member pointers to the fields of one numbered card, so that a loop can fill them by index.
struct Slot
{
    int Params::* hp;
    int Params::* attack;
    int Params::* defense;
    std::string Params::* accessories;
    std::string Params::* skillUsage;
};

// Each row must keep the order of Slot's fields. The compiler notices an int in place of a string,
// but not attack and defense swapped.
constexpr Slot slots[] = {
    {&Params::cardHp1, &Params::cardAtk1, &Params::cardDef1, &Params::accesoryInfo1, &Params::cardSkillUsage1},
    {&Params::cardHp2, &Params::cardAtk2, &Params::cardDef2, &Params::accesoryInfo2, &Params::cardSkillUsage2},
    {&Params::cardHp3, &Params::cardAtk3, &Params::cardDef3, &Params::accesoryInfo3, &Params::cardSkillUsage3},
    {&Params::cardHp4, &Params::cardAtk4, &Params::cardDef4, &Params::accesoryInfo4, &Params::cardSkillUsage4},
    {&Params::cardHp5, &Params::cardAtk5, &Params::cardDef5, &Params::accesoryInfo5, &Params::cardSkillUsage5},
};

std::string GetAnalyticsAccessoryInfo(const DeckCard& card)
{
    std::vector<std::string> entries;
    // Accessory 12 at level 3 and accessory 15 at level 1 give "12-3,15-1"; a card without any
    // gives an empty text.
    for (const auto& accessory : card.userAccessories)
        entries.push_back(fmt::format("{}-{}", accessory->accessoryId, accessory->level));
    return fmt::to_string(fmt::join(entries, ","));
}

/// Without the normal attack.
std::string GetAnalyticsActiveSkillUsage(const DeckCard& card, const QuestInGameModelManager* model)
{
    // One zero for each active skill, which is what remains when there is no model or no fought
    // card from this slot.
    std::vector<int> uses(card.userCard->activeSkillIds.size());
    if (model)
        for (const auto& fought : model->cardDataList)
            if (fought->groupIndex == card.slot)
                uses.assign(fought->skillExecuted.begin() + 1, fought->skillExecuted.end());
    return fmt::to_string(fmt::join(uses, ","));
}

std::vector<Params> Describe(int deckNo, const QuestInGameModelManager* model)
{
    Params params{.autoFlg = model && model->isAutoPlayUsed()};
    const std::vector<DeckCard> cards = DeckCard::AllOf(deckNo);
    // Stops at the shorter of the two, so a sixth card would be left out and unfilled fields keep
    // their defaults. `i` counts filled slots, whereas the skill counts are matched by the card's
    // own slot.
    for (std::size_t i = 0; i < std::min(cards.size(), std::size(slots)); i++)
    {
        const auto status = cards[i].Status();
        params.*slots[i].hp = status.hp;
        params.*slots[i].attack = status.attack;
        params.*slots[i].defense = status.defense;
        params.*slots[i].accessories = GetAnalyticsAccessoryInfo(cards[i]);
        params.*slots[i].skillUsage = GetAnalyticsActiveSkillUsage(cards[i], model);
    }
    return {params};
}
} // namespace

std::vector<Params> QuestAnalyticsUtil::GetAnalyticsBattleParamsForEnd(int deckNo, const QuestInGameModelManager& model)
{
    return Describe(deckNo, &model);
}

std::vector<Params> QuestAnalyticsUtil::GetAnalyticsBattleParamsForSkip(int deckNo)
{
    return Describe(deckNo, nullptr);
}
