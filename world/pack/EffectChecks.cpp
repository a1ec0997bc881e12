/*
 * Walks the rows of each table whose name ends in "skill" and pairs every skillType column with
 * the skillEffect column of the same suffix. An id of 0 is judged by the type beside it, and any
 * other id by whether the plan holds both overlay prefabs. Problems are only collected, so one run
 * reports them all.
 */
#include "world/pack/EffectChecks.h"

#include "battle/skills/SkillEffect.h"

namespace pack
{

namespace
{

int NumberIn(const Tables::Row& row, const std::string& column)
{
    // A missing column and a cell that does not begin with a number both give 0, which the check
    // below takes as no effect.
    const auto cell = row.find(column);
    return cell == row.end() ? 0 : std::atoi(cell->second.c_str());
}

bool ChangesHp(SkillEffectType type)
{
    using enum SkillEffectType;
    // The range relies on the order in which the enum declares its values.
    return (type >= PercentageAttack && type <= Resurrection) || type == Healing || type == Nervous;
}

} // namespace

void CheckSkillEffects(const Tables& tables, const Plan& plan, std::vector<std::string>& problems)
{
    for (const auto& [name, rows] : tables.All())
    {
        if (!name.ends_with("skill"))
            continue;
        for (const Tables::Row& row : rows)
            for (const auto& [typeColumn, cell] : row)
            {
                constexpr std::string_view prefix = "skillType";
                if (!typeColumn.starts_with(prefix))
                    continue;
                // The suffix carries over: "skillType2" leads to "skillEffect2".
                const std::string column = "skillEffect" + typeColumn.substr(prefix.size());
                const int id = NumberIn(row, column);
                if (id == 0 && ChangesHp(SkillEffectType(NumberIn(row, typeColumn))))
                    problems.push_back(fmt::format("{}: what changes HP needs a {}", tables.Place(name, &row), column));
                for (const char* side : {"card", "enemy"})
                    if (const std::string overlay =
                            fmt::format("misc/prefabs/page/quest_ingame/ui/animation/effect/{}/{}_prefab", side, id);
                        id != 0 && !plan.contains(overlay))
                        problems.push_back(
                            fmt::format("{}: {}: there is no overlay {}", tables.Place(name, &row), column, overlay));
            }
    }
}

} // namespace pack
