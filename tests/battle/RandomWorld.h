/*
 * Makes a whole set of tables from a seed and loads it as the small world, then hands out parties
 * and stages that point into it. Every table has the same number of rows with ids from 1 up, so an
 * id drawn for one column finds its row in whichever table it refers to. Tables, parties and
 * stages share one generator: the same seed and the same order of calls give the same battles.
 */
#pragma once

#include "masterdata/tables/Accessory.h"
#include "masterdata/tables/AccessoryPassiveskill.h"
#include "masterdata/tables/BattleEnemy.h"
#include "masterdata/tables/BattleEnemyactiveskill.h"
#include "masterdata/tables/BattleLoveMember.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardActiveskill.h"
#include "masterdata/tables/CardBranchactiveskill.h"
#include "masterdata/tables/CardPassiveskill.h"
#include "tests/battle/SmallWorld.h"

/// Tables of valid rows made by chance, with every kind of effect, target and trigger, and parties and stages of them.
class RandomWorld
{
public:
    explicit RandomWorld(int seed) : _random(seed)
    {
        // The tables in the braces are made from left to right. Moving or adding one changes what
        // every seed stands for.
        UseSmallWorld({
            {"/card", Table<DTOCard>()},
            {"/card/activeskill", Table<DTOCardActiveskill>()},
            {"/card/branchactiveskill", Table<DTOCardBranchactiveskill>()},
            {"/card/passiveskill", Table<DTOCardPassiveskill>()},
            {"/accessory", Table<DTOAccessory>()},
            {"/accessory/passiveskill", Table<DTOAccessoryPassiveskill>()},
            {"/battle/enemy", Table<DTOBattleEnemy>()},
            {"/battle/enemyactiveskill", Table<DTOBattleEnemyactiveskill>()},
            {"/battle/love/member/1", Table<DTOBattleLoveMember>()},
        });
    }

    // Member 1 belongs to the path of the love table loaded above.
    BattleInfo Stage() { return {.memberId = 1, .battleId = Id()}; }

    std::vector<PartyCard> Party()
    {
        std::vector<PartyCard> party(Int(1, 5));
        for (PartyCard& card : party)
        {
            card = {.cardId = Id(), .level = Int(1, 50), .evolve = Int(0, 1), .activeSkillIds = Ids(0, 3)};
            for (const int id : Ids(0, 2))
                card.accessories.push_back({.accessoryId = id, .level = Int(1, 20)});
        }
        // The last card is lent in about half of the parties.
        party.back().supporter = Int(0, 1) == 1;
        return party;
    }

private:
    static constexpr int rowCount = 30;

    // Both ends are included here, while the generator leaves out its upper end; hence the 1.
    int Int(int least, int most) { return _random.Int(least, most + 1); }
    // Every value is worked out before one is picked, so each draw inside the braces counts. A
    // value that is written twice is twice as likely.
    int OneOf(std::initializer_list<int> values) { return values.begin()[Int(1, static_cast<int>(values.size())) - 1]; }
    int Id() { return Int(1, rowCount); }
    int Condition() { return std::to_underlying(_random.Pick(allStatusConditions)); }
    // The same id can come up more than once, so cards with doubled skills or accessories are
    // tried too.
    std::vector<int> Ids(int least, int most)
    {
        std::vector<int> ids(Int(least, most));
        std::ranges::generate(ids, [this] { return Id(); });
        return ids;
    }

    template<class Dto>
    std::string Table()
    {
        std::vector<Dto> rows(rowCount);
        // The id is set before Fill, whose overload is chosen by the type of the row.
        for (int id = 1; auto& row : rows)
        {
            row.id = id++;
            Fill(row);
        }
        return RowsJson(rows);
    }

    SkillEffectSlot Effect()
    {
        // A third of the effects are of types 101 to 112, a third are statuses, and the rest is
        // shared between the last two groups.
        const int type = OneOf(
            {Int(101, 112), Int(101, 112), Condition(), Condition(), Int(201, 204), OneOf({306, 311, 406, 411, 412})});
        // Types below 200 aim at target 1 in at least four of five cases, so that battles move on;
        // any other target is still possible. Type 105 needs a status and a size divided by a bar,
        // such as 600|120, or its row would be at fault. Other types take a single number.
        return {
            .skillType = type,
            .skillAttribute = Int(1, 6),
            .skillMainTarget = type < 200 && Int(0, 4) > 0 ? 1 : Int(1, 6),
            .skillSubTarget = OneOf({0, 0, 1, Int(10, 15), 20, Int(3, 7) * 10 + Int(0, 1), Int(52, 53), Int(80, 83)}),
            .skillSubTargetValue = std::to_string(OneOf({0, Int(1, 8), Condition()})),
            .skillNum = Int(0, 3),
            .skillEffectSize = OneOf({Int(0, 30), Int(0, 100), 100, Int(100, 300)}),
            .skillEffectSubSize = type == 105 ? fmt::format("{}|{}", OneOf({0, 600, Condition()}), Int(0, 300))
                                              : std::to_string(OneOf({0, Int(1, 6), Int(0, 200), Condition()})),
            .skillOdds = OneOf({0, 100, Int(1, 100)}),
            .skillDuration = Int(0, 4),
            .critical = Int(0, 50),
        };
    }

    // Takes every row type that has effect slots. The columns that only some of them have are
    // asked for one by one below.
    template<class Skill>
        requires requires(Skill skill) { skill.effects; }
    void Fill(Skill& skill)
    {
        // At least one slot is filled, from the front; the others keep their defaults.
        for (SkillEffectSlot& slot : std::span(skill.effects).first(Int(1, static_cast<int>(skill.effects.size()))))
            slot = Effect();
        if constexpr (requires { skill.tempelateId; })
            skill.tempelateId = OneOf({1, 1, Int(1, 4) * 10 + Int(2, 3), 50});
        if constexpr (requires { skill.startCondition; })
        {
            skill.startCondition = Int(1, 9);
            // Start condition 3 compares with a status, so it needs the number of one; the others
            // take a plain number.
            skill.conditionValue = skill.startCondition == 3 ? Condition() : OneOf({Int(0, 5), Int(0, 100)});
            skill.skillCount = Int(0, 3);
        }
        if constexpr (requires { skill.sp; })
        {
            skill.sp = OneOf({0, Int(1, 8)});
            skill.skillRank = Int(0, 3);
            // One skill in six gets a 9901 in its first slot, with a text such as 50|12|7 whose
            // last two parts are ids of rows.
            if (Int(0, 5) == 0)
                skill.effects[0] = {.skillType = 9901,
                                    .skillEffectSize = Int(1, 4),
                                    .skillEffectSubSize = fmt::format("{}|{}|{}", OneOf({3, 50, 600}), Id(), Id())};
        }
    }

    void FillValues(auto& row, int most)
    {
        row.rarity = row.growthType = 1;
        // The inner assignment comes first, so the maximum is twice the minimum just drawn. HP
        // start at 1, since a unit with 0 would have fallen before the battle.
        row.hpMax = 2 * (row.hpMin = Int(1, 3 * most));
        row.attackMax = 2 * (row.attackMin = Int(0, most));
        row.guardMax = 2 * (row.guardMin = Int(0, most));
        // With ids 7 and 22 this gives 1-7|15-22.
        row.passiveLevelSkillId = fmt::format("1-{}|15-{}", Id(), Id());
    }

    void Fill(DTOAccessory& accessory) { FillValues(accessory, 100); }

    void Fill(DTOCard& card)
    {
        FillValues(card, 1000);
        card.memberId = Int(1, 5);
        card.attribute = Int(1, 5);
        card.actionId = 1;
        // Any of the skills made by chance can be the normal attack, even one that does no damage.
        card.normalAttack = Id();
        card.avoidance = Int(0, 30);
        card.passiveEvolveSkillId = fmt::format("1-{}", Id());
    }

    void Fill(DTOBattleEnemy& enemy)
    {
        enemy.memberId = 9;
        enemy.action = 1;
        enemy.attribute = Int(1, 5);
        enemy.enemyHp = Int(1, 5000);
        enemy.attack = Int(0, 1500);
        enemy.guard = Int(0, 1000);
        enemy.avoidance = Int(0, 30);
        // Up to four ids, such as 3|17. An enemy may also have no skill at all.
        enemy.activeskillId = fmt::to_string(fmt::join(Ids(0, 4), "|"));
    }

    void Fill(DTOBattleLoveMember& stage)
    {
        stage.turnSp = Int(1, 3);
        // Writes one to three places divided by bars, each with one to three enemies that follow
        // one another, such as 4:9|12. The counter runs down, so the last place gets no bar.
        for (int enemies = Int(1, 3); enemies > 0; enemies--)
            stage.enemyId += fmt::format("{}{}", fmt::join(Ids(1, 3), ":"), enemies > 1 ? "|" : "");
    }

    // Initialised before the constructor's body runs, which already draws from it.
    RandomGenerator _random;
};
