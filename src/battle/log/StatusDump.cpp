/*
 * Turns battle units into text of several lines. One entry point describes a single card with its
 * skills and accessories, the other lists the model's units with their statuses. Both build on the
 * same BASE line, and the passive lines serve a card as well as its accessories. Each piece ends
 * in a newline, so callers append pieces without adding separators.
 */
#include "battle/log/StatusDump.h"

#include "api/userdata/UserCard.h"
#include "battle/QuestInGameModelManager.h"

namespace
{
std::string BaseLine(const InGameBasicStatsBase& unit)
{
    return fmt::format("BASE  attack={}, guard={}, avoidance={}\n", unit.baseAttack, unit.baseGuard,
                       unit.baseAvoidance);
}

std::string PassiveLines(const PassiveSkills& skills)
{
    std::string text;
    for (const auto& skill : skills)
    {
        text += fmt::format("    passive {}: startCondition={}, conditionValue={}, count={}", skill->id,
                            std::to_underlying(skill->startCondition), skill->conditionValue, skill->skillCount);
        // The effects go onto the skill's own line, so a skill with two effects still makes one
        // line; the newline follows after this loop.
        for (const auto& effect : skill->effects())
            text += fmt::format(", {}={}", NameOf(effect->skillType), effect->effectSize);
        text += '\n';
    }
    return text;
}
} // namespace

std::string DumpCardData(const CardData& card)
{
    std::string text = fmt::format("[{}] {}{}: card={}, member={}, attribute={}, maxHp={}\n", card.targetId,
                                   card.userCard->userCardId, card.isSupporter() ? " (supporter)" : "", card.id(),
                                   card.memberId(), NameOf(card.attribute()), card.maxHp);
    text += BaseLine(card);
    for (const auto& skill : card.activeSkills())
        text += fmt::format("    {} {}: sp={}\n", skill->isNormalAttack ? "attack" : "skill", skill->id, skill->sp);
    text += PassiveLines(card.passiveSkills());
    // The last placeholder takes the accessory's own passive lines, which puts them directly below
    // it and apart from the card's.
    for (const InGameAccessory& accessory : card.accessories)
        text += fmt::format("ACCESSORY {}: level={}, hp={}, attack={}, guard={}\n{}", accessory.id, accessory.level,
                            accessory.hp, accessory.attack, accessory.guard, PassiveLines(accessory.passiveSkills));
    return text;
}

std::string DumpMemberStatus(const QuestInGameModelManager& model)
{
    auto units = model.units();
    // The pair compares the group first and the attack order second. Units equal in both keep the
    // model's order, since the sort is stable.
    std::ranges::stable_sort(units, {}, [](const auto* unit) { return std::pair(unit->groupId, unit->attackOrder); });
    std::string text;
    for (const InGameBasicStatsBase* unit : units)
    {
        text += fmt::format("[{}] hp={}, sp={}\n{}STATUS\n", unit->targetId, unit->hp(), unit->sp(), BaseLine(*unit));
        for (const auto& effect : unit->statusEffects())
            text += fmt::format("    {}: duration={}, effectSize={}, effectSubSize={}\n", NameOf(effect->condition),
                                effect->duration, effect->effectSize, effect->effectSubSize);
    }
    return text;
}
