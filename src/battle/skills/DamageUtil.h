#pragma once

#include "battle/skills/SkillResult.h"

class QuestInGameRandom;

/// Takes chance out of a battle, for each side by itself.
struct DamageOptions
{
    enum class CriticalType
    {
        Default,
        AlwaysNormal,
        AlwaysCritical,
    };
    enum class AccuracyType
    {
        Default,
        AlwaysHit,
        AlwaysMiss,
    };
    enum class EffectivenessType
    {
        Default,
        AllNormal,
        AllWeak,
        AllResist,
    };

    bool noRandom = false; // damage has no spread
    CriticalType playerCritical{};
    CriticalType enemyCritical{};
    AccuracyType playerAccuracy{};
    AccuracyType enemyAccuracy{};
    EffectivenessType playerEffectiveness{};
    EffectivenessType enemyEffectiveness{};

    /// The tutorial's battle must go as its words say.
    static DamageOptions ForTutorial();
};

/// A blow before it is known whether it lands.
struct DamageAnalysis
{
    int damage = 0;
    bool isCritical = false;
    DamageEffectiveness effectiveness = DamageEffectiveness::Normal;
};

/// The rule book of blows: how hard they are, and whether they land.
class DamageUtil
{
public:
    explicit DamageUtil(QuestInGameRandom& random) : _random(random) {}

    DamageOptions options;

    /// Of an attack that depends on the values of its owner and target; at least 1.
    DamageAnalysis GetActiveSkillDamage(const SkillCommand& command) const;

    bool CheckHit(const SkillEffect& effect, const InGameBasicStatsBase& owner,
                  const InGameBasicStatsBase& target) const;
    bool CheckCritical(const InGameBasicStatsBase& owner, const SkillEffect& effect) const;

    /// The wheel of attributes.
    static DamageEffectiveness CheckTypeEffectiveness(AttributeType effect, AttributeType target);

    /// Rounded down.
    static int GetPercentage(int value, int percentage);

    /// What the buffs of one kind come to, from -1 to 1. The largest of each list counts fully and each further one
    /// only as a share of those before it: 50 and 30 percent give 0.5 + 0.15.
    static float CalculateTotalBuff(std::vector<int> up, std::vector<int> down, std::vector<int> accessoryUp,
                                    std::vector<int> accessoryDown);

private:
    DamageEffectiveness GetEffectiveness(const SkillCommand& command) const;
    float GetSpread() const;

    QuestInGameRandom& _random;
};
