/*
 * Works out what an effect does to its target: whether it hits, whether it is critical, how the
 * attributes meet and how much damage results. GetActiveSkillDamage settles critical and
 * effectiveness first, then takes the base damage through a chain of float factors and rounds once
 * at the end. It does not ask whether the blow lands; CheckHit answers that separately.
 * DamageOptions can fix hit, critical and effectiveness for each side, and the spread for both.
 */
#include "battle/skills/DamageUtil.h"

#include "battle/QuestInGameRandom.h"
#include "battle/QuestInGameUtil.h"
#include "battle/skills/Numbers.h"
#include "battle/units/InGameBasicStatsBase.h"
#include "core/util/CollectionExtensions.h"

// The order of the operations and their brackets are part of the rules: another order rounds differently.

namespace
{
using Type = SkillEffectType;

/// The sub size at weight 0 and the main size at weight 1.
float SizeBetween(const SkillEffect& effect, float weight)
{
    const float low = Rate(QuestInGameUtil::StrToInt(effect.effectSubSize, 0));
    const float high = Rate(effect.effectSize);
    // Sizes of 0.5 and 1.5 at weight 0.25 give 0.75. Either size may be the larger one, and
    // std::clamp needs its bounds in order, hence min and max.
    return std::clamp(low + (high - low) * weight, std::min(low, high), std::max(low, high));
}

/// The sub size is "status|size": the size against a target with that status.
float SizeByStatus(const SkillEffect& effect, const InGameBasicStatsBase& target)
{
    const auto numbers = QuestInGameUtil::CreateIntListFromString(effect.effectSubSize, false);
    // A sub size without numbers skips this return and ends in the exception below; a status
    // without a size does so only against a target that has it.
    if (!numbers.empty() && !target.HasStatusEffect(numbers[0]))
        return Rate(effect.effectSize);
    if (numbers.size() < 2)
        throw std::runtime_error(fmt::format("\"{}\" is no status with a size", effect.effectSubSize));
    return Rate(numbers[1]);
}

float GetEffectSize(const SkillCommand& command)
{
    const SkillEffect& effect = *command.skillEffect;
    // Clamped because it serves as a weight from 0 to 1; at a quarter of health LowHpBasedAttack
    // weighs 0.75 and HighHpBasedAttack 0.25.
    const float health = std::clamp(command.owner->hpPercentage(), 0.0f, 1.0f);
    switch (effect.skillType)
    {
    case Type::LowHpBasedAttack:
        return SizeBetween(effect, 1 - health);
    case Type::HighHpBasedAttack:
        return SizeBetween(effect, health);
    case Type::StatusAttack:
        return SizeByStatus(effect, *command.target);
    default:
        return Rate(effect.effectSize);
    }
}

/// The owner's strength against the target's guard.
float GetBaseDamage(const SkillCommand& command)
{
    const InGameBasicStatsBase& owner = *command.owner;
    const InGameBasicStatsBase& target = *command.target;
    const AttributeType attribute = command.skillEffect->attribute;
    // For this type the owner's guard and guard buff take the place of attack and attack buff.
    const bool byGuard = command.skillEffect->skillType == Type::GuardBasedAttack;

    const auto attack = static_cast<float>(byGuard ? owner.baseGuard : owner.baseAttack);
    const float attackBuff = byGuard ? owner.GetGuardBuff() : owner.GetAttackBuff();
    const float size = owner.GetAttributeDamage(attribute) * GetEffectSize(command);
    const auto guard = static_cast<float>(target.baseGuard);
    const float guardBuff = target.GetGuardBuff() * target.GetAttributeResistance(attribute);
    // Attack 1000 against guard 400, with size and buffs at 1, gives 500 - 100 = 400. A high guard
    // can make this negative; the caller's minimum of 1 catches that.
    return (attack * 0.5f) * (size * attackBuff) + (guard * -0.25f) * guardBuff;
}

/// The sub size for an effect of that type, and 1 for all others.
float BonusOf(const SkillEffect& effect, Type type)
{
    return effect.skillType == type ? QuestInGameUtil::StrToPercentage(effect.effectSubSize, 1) : 1;
}

float GetCritical(const SkillCommand& command, bool isCritical)
{
    if (!isCritical)
        return 1;
    // The sub size of HighCriticalDamageAttack adds to critical blows only, as others have
    // returned 1 above.
    return command.owner->GetCriticalDamagePower() * BonusOf(*command.skillEffect, Type::HighCriticalDamageAttack);
}

float GetAttributeMatch(const SkillCommand& command)
{
    // Compares the owner with the skill's attribute, while base damage and effectiveness go by the
    // effect's.
    return command.owner->attribute() == command.skill->attribute() ? 1.3f : 1;
}

float GetTypeEffectiveness(const SkillEffect& effect, DamageEffectiveness effectiveness)
{
    // A WeakAttributeAttack with a bonus of 1.2 reaches 1.5 * 1.2 = 1.8 here; without High its sub
    // size has no influence.
    if (effectiveness == DamageEffectiveness::High)
        return 1.5f * BonusOf(effect, Type::WeakAttributeAttack);
    return effectiveness == DamageEffectiveness::Low ? 0.67f : 1;
}

float SumOfSection(std::vector<int>& percentages)
{
    // Largest first, each further rate counts only as a share of those before it: 0.5 and 0.2 give
    // 0.5 + 0.5 * 0.2 = 0.6, where ascending order would give 0.3. An empty list gives 0.
    std::ranges::sort(percentages, std::greater());
    float product = 1;
    float sum = 0;
    for (const int percentage : percentages)
    {
        product *= Rate(percentage);
        sum += product;
    }
    return sum;
}
} // namespace

// Effectiveness is not fixed, so attributes still count in the tutorial.
DamageOptions DamageOptions::ForTutorial()
{
    return {.noRandom = true,
            .playerCritical = CriticalType::AlwaysNormal,
            .enemyCritical = CriticalType::AlwaysNormal,
            .playerAccuracy = AccuracyType::AlwaysHit,
            .enemyAccuracy = AccuracyType::AlwaysHit};
}

DamageAnalysis DamageUtil::GetActiveSkillDamage(const SkillCommand& command) const
{
    const SkillEffect& effect = *command.skillEffect;
    // The critical draw comes before that of the spread; swapping them would change which random
    // number each one gets.
    DamageAnalysis blow{.isCritical = CheckCritical(*command.owner, effect),
                        .effectiveness = GetEffectiveness(command)};

    float value = GetBaseDamage(command);
    value *= GetCritical(command, blow.isCritical);
    value *= GetAttributeMatch(command);
    value *= GetTypeEffectiveness(effect, blow.effectiveness);
    // Divides, so a cut of 2 halves the damage: a base of 400 with High effectiveness and no other
    // bonus becomes 600, then 300.
    value /= command.target->GetDamageCut();
    value *= GetSpread();
    // Even a negative value still does 1 damage.
    blow.damage = std::max(1, Floor(value));
    return blow;
}

DamageEffectiveness DamageUtil::GetEffectiveness(const SkillCommand& command) const
{
    using enum DamageOptions::EffectivenessType;
    using enum DamageEffectiveness;
    // The attacker's side picks the option, not the target's.
    const auto option = command.owner->isCard() ? options.playerEffectiveness : options.enemyEffectiveness;
    const DamageEffectiveness effectiveness =
        option == AllWeak     ? High
        : option == AllResist ? Low
        : option == AllNormal ? Normal
                              : CheckTypeEffectiveness(command.skillEffect->attribute, command.target->attribute());
    // Applies to a forced AllResist as well: Low becomes Normal, while High stays.
    const bool ignoresResistance = command.skillEffect->skillType == Type::IgnoreResistanceAttack;
    return ignoresResistance && effectiveness == Low ? Normal : effectiveness;
}

float DamageUtil::GetSpread() const
{
    return options.noRandom ? 1 : _random.Range(0.97f, 1.03f);
}

bool DamageUtil::CheckHit(const SkillEffect& effect, const InGameBasicStatsBase& owner,
                          const InGameBasicStatsBase& target) const
{
    // Odds of 0 stand for an effect that needs no roll; it hits before the options are even asked.
    if (effect.odds == 0)
        return true;
    const auto option = owner.isCard() ? options.playerAccuracy : options.enemyAccuracy;
    if (option != DamageOptions::AccuracyType::Default)
        return option == DamageOptions::AccuracyType::AlwaysHit;

    float accuracy = owner.GetAccuracy(effect);
    // Avoidance counts only across groups, so units do not dodge their own side. Accuracy 0.8
    // against avoidance 0.25 leaves 0.6, and draws from 0 to 59 hit.
    if (owner.groupId != target.groupId)
        accuracy *= 1 - target.GetAvoidance();
    return static_cast<float>(_random.Range(0, 100)) < std::nearbyint(accuracy * 100); // halves go to the even number
}

bool DamageUtil::CheckCritical(const InGameBasicStatsBase& owner, const SkillEffect& effect) const
{
    const auto option = owner.isCard() ? options.playerCritical : options.enemyCritical;
    if (option != DamageOptions::CriticalType::Default)
        return option == DamageOptions::CriticalType::AlwaysCritical;
    return _random.Range01() < owner.GetCriticalOdds(effect);
}

DamageEffectiveness DamageUtil::CheckTypeEffectiveness(AttributeType effect, AttributeType target)
{
    using enum AttributeType;
    // The first three beat each other in a circle. Happy and Mysterious beat each other both ways,
    // so High must be tested before Low.
    static constexpr std::pair<AttributeType, AttributeType> beats[] = {
        {Love, Casual}, {Casual, Intelligent}, {Intelligent, Love}, {Happy, Mysterious}, {Mysterious, Happy}};
    if (CollectionExtensions::Contains(beats, std::pair(effect, target)))
        return DamageEffectiveness::High;
    return CollectionExtensions::Contains(beats, std::pair(target, effect)) ? DamageEffectiveness::Low
                                                                            : DamageEffectiveness::Normal;
}

int DamageUtil::GetPercentage(int value, int percentage)
{
    // Rounds down: 15 percent of 99 is 14.85 and gives 14.
    return Floor(Rate(percentage) * static_cast<float>(value));
}

float DamageUtil::CalculateTotalBuff(std::vector<int> up, std::vector<int> down, std::vector<int> accessoryUp,
                                     std::vector<int> accessoryDown)
{
    // The lists come by value because SumOfSection sorts them in place. Accessories form sections
    // of their own: two rates of 0.5 make 0.75 within one section, but 1.0 when one of them comes
    // from an accessory.
    const float total = SumOfSection(up) - SumOfSection(down) + SumOfSection(accessoryUp) - SumOfSection(accessoryDown);
    return std::clamp(total, -1.0f, 1.0f);
}
