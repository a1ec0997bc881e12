/*
 * Supplies battle tests with master data that lives in memory. UseSmallWorld completes the
 * caller's tables with small defaults, packs them into one content string and hands it to
 * MasterDataCache; the battle then reads them as it would the real ones. The ids in the defaults
 * refer to each other, so a replaced table must still offer the rows that the others name.
 * smallStage points to the single default stage, and RowsJson turns typed rows into text that can
 * serve as a table.
 */
#pragma once

#include "engine/base/Json.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/MasterDataFile.h"
#include "tests/battle/BattleByRules.h"

#include <fmt/ranges.h>

/// The least tables for a battle. Card 1 has 1000 HP and hits enemy 1 (2000 HP) for 400, which hits back for 200.
/// Tables that are given take the place of these, each as its rows in JSON.
inline void UseSmallWorld(std::map<std::string, std::string> tables = {})
{
    std::vector<std::string> icons;
    // Gives each status condition an icon row under its own number, so new conditions are covered
    // once they are in allStatusConditions.
    for (const StatusCondition condition : allStatusConditions)
        icons.push_back(fmt::format(R"({{"id": {}}})", std::to_underlying(condition)));
    // The five ranges add up to 100. Cards and accessories share this one curve.
    const std::string growth = R"([{"id": 1, "range1": 20, "range2": 20, "range3": 20, "range4": 20, "range5": 20}])";
    const std::string attack =
        R"([{"id": 1, "skillType1": 101, "skillMainTarget1": 1, "skillNum1": 1, "skillEffectSize1": 100}])";
    // insert leaves existing keys alone, which is how the caller's tables win. A table is replaced
    // as a whole: its default rows are not merged in.
    tables.insert({
        {"/battle/icon", fmt::format("[{}]", fmt::join(icons, ","))},
        {"/battle/love/member/1", R"([{"id": 1, "enemyId": "1", "turnSp": 1, "bg": 7}])"},
        {"/battle/enemy",
         R"([{"id": 1, "memberId": 9, "action": 1, "enemyHp": 2000, "attack": 600, "guard": 400, "activeskillId": "1"}])"},
        {"/battle/enemyactiveskill", attack},
        {"/battle/ingamemember", R"([{"id": 1, "startVoice": 91}])"},
        {"/battle/ingametext", R"([{"id": 1, "memberId": 9, "hpCondition": 1, "enemyHpText": "Hello"},
                                   {"id": 2, "memberId": 9, "hpCondition": 2, "enemyHpText": "Not bad"},
                                   {"id": 3, "memberId": 9, "hpCondition": 3, "enemyHpText": "Oh dear"}])"},
        {"/card",
         R"([{"id": 1, "rarity": 1, "memberId": 1, "attribute": 4, "growthType": 1, "actionId": 1, "normalAttack": 1,
                       "hpMin": 1000, "hpMax": 2000, "attackMin": 1000, "attackMax": 1500, "guardMin": 400, "guardMax": 600}])"},
        {"/card/activeskill", attack},
        {"/card/growth", growth},
        {"/card/maxlevel", R"([{"id": 1, "rarity": 1, "value": 50}])"},
        {"/card/ingamemember", R"([{"id": 1, "cutinVoice": "11", "skillMovie": "21|22"}])"},
        {"/accessory",
         R"([{"id": 7, "rarity": 1, "growthType": 1, "hpMin": 100, "hpMax": 100, "attackMin": 20, "attackMax": 20}])"},
        {"/accessory/growth", growth},
        {"/accessory/maxlevel", R"([{"id": 1, "rarity": 1, "value": 20}])"},
    });
    std::string content;
    // Wraps the rows as {"data": [...]}, the form in which a table is stored.
    for (const auto& [name, rows] : tables)
        MasterDataFile::Append(content, name, fmt::format(R"({{"data": {}}})", rows));
    MasterDataCache::Use(std::move(content));
}

inline constexpr BattleInfo smallStage{.memberId = 1, .battleId = 1};

/// The rows of a table as JSON.
template<class Dto>
std::string RowsJson(const std::vector<Dto>& rows)
{
    // An empty vector gives "[]", a table without rows.
    std::vector<std::string> texts;
    for (const Dto& row : rows)
        texts.push_back(WriteJson(row));
    return fmt::format("[{}]", fmt::join(texts, ","));
}
