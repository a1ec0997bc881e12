/*
 * Searches for broken rules by playing many battles whose tables, party and stage come from a
 * seed. WatchedBattle inspects each unit before effects, at the start of a turn and at the end,
 * and keeps the first fault it finds. The test then asks that the battle is over, that there is no
 * fault, and that wins and defeats both occur often enough.
 */
#include "tests/battle/RandomWorld.h"

namespace
{
/// Looks at every unit whenever something is to be shown.
class WatchedBattle final : public BattleByRules
{
public:
    using BattleByRules::BattleByRules;

    std::string fault;

private:
    void PrepareVisualEffects(const SkillResults&, bool) override { Look(); }
    Task<> ShowTurnStartEffect() override { return Look(), Task<>(); }
    // Looks before the base marks the battle as over, so the final state is checked too.
    Task<> QuestEnd() override { return Look(), BattleByRules::QuestEnd(); }

    void Look()
    {
        // Later faults often follow from the first, so that one is kept.
        for (const InGameBasicStatsBase* unit : model.units())
            if (const char* what = FaultOf(*unit); what && fault.empty())
                fault = fmt::format("turn {}: unit {} {}", model.currentTurn, unit->targetId, what);
    }

    static const char* FaultOf(const InGameBasicStatsBase& unit)
    {
        // An enemy with an active stopper must not fall below its HP value; a card may go down to
        // 0.
        const int leastHp = unit.isCard() ? 0 : static_cast<const EnemyData&>(unit).activeStopper().stopHpValue;
        // A status may raise the maximum, but to no more than double: with a base of 500, HP up to
        // 1000 pass.
        if (unit.hp() < leastHp || unit.hp() > 2 * unit.baseMaxHp || unit.maxHp < 0 || unit.maxHp > 2 * unit.baseMaxHp)
            return "has HP that it cannot have";
        if (unit.sp() < 0 || unit.sp() > 99)
            return "has SP that it cannot have";
        if (unit.isDead() != (unit.hp() == 0) || (unit.isDead() && !unit.statusEffects().empty()))
            return "has not fallen properly";
        // Compares addresses and does not follow the pointer, so a status that was already
        // destroyed can be searched for as well.
        for (const auto& skill : unit.activeSkills())
            for (const StatusEffectBase* status : skill->disabledBy)
                if (std::ranges::none_of(unit.statusEffects(), [=](const auto& held) { return held.get() == status; }))
                    return "has a skill disabled by a status that is gone";
        return nullptr;
    }
};
} // namespace

// For a longer search: RANDOM_BATTLES=100000 battle_tests -tc='*by chance*'
TEST_CASE("battles of rows and decks made by chance come to an end, with every unit in order")
{
    const char* wanted = std::getenv("RANDOM_BATTLES");
    const int count = wanted ? std::atoi(wanted) : 400;
    const char* from = std::getenv("RANDOM_BATTLES_FROM"); // to share a long run among processes
    const int first = from ? std::atoi(from) : 0;
    std::optional<RandomWorld> world;
    int won = 0;
    int lost = 0;
    for (int seed = first; seed < first + count; seed++)
    {
        // New tables come at each multiple of 40, and the party is drawn from the same generator
        // as they are. To repeat seed 57 from a run that began at 0, start at 40, not at 57.
        if (!world || seed % 40 == 0)
            world.emplace(seed);
        Random::Seed(seed);
        UseParty(world->Party());
        WatchedBattle battle(world->Stage());
        battle.PlayOnAuto(100);

        CAPTURE(seed);
        REQUIRE(battle.isOver);
        REQUIRE(battle.fault == "");
        won += battle.model.isClear;
        lost += !battle.model.isClear && !battle.model.isRetire;
    }
    // With 400 battles, more than 40 must be won and more than 40 lost; those that ended by
    // retiring count for neither.
    CHECK(won > count / 10); // otherwise they would show little
    CHECK(lost > count / 10);
}
