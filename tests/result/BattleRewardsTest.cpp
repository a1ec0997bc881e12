/*
 * Follows a finished material battle from the server's answer to what the result page shows.
 * InGameResultModelManager::Init joins the answer with the master tables into summed rewards,
 * missions and the first enemy's member; BattleRewards::Of then parts the icons from the support
 * points.
 */
#include "result/content/BattleRewards.h"

#include "api/client/AnswerChanges.h"
#include "api/endpoints/BattleRequests.h"
#include "result/page/InGameResultModelManager.h"
#include "shell/contexts/BattleContexts.h"
#include "tests/MasterTables.h"

TEST_CASE("a result sums its rewards, puts the marked ones first, and tells new missions from old ones")
{
    const MasterTables tables({
        {"/item", R"([{"id": 9, "type": "SupportPoint"}])"},
        {"/member", R"([{"id": 3, "name": "アキ"}])"},
        {"/battle/mission",
         R"([{"id": 2, "type": "DeckMember", "explain": "{0}を{1}人"}, {"id": 4, "explain": "全員"}])"},
        {"/battle/material/quest/stage",
         R"([{"id": 1, "enemyId": "7:8|8", "stamina": 10, "mission1": "2|3-2", "mission2": "4", "mission3": "99"}])"},
        {"/battle/enemy", R"([{"id": 7, "action": 5}])"},
        {"/battle/ingamemember", R"([{"id": 5, "memberid": 3}])"},
    });
    const auto item = [](int id, int number, int reason, int type = 4)
    { return RewardModel{.type = type, .masterId = id, .number = number, .reasonId = reason}; };
    BattleMaterialEndResponse answer;
    // Item 3 comes four times, to show what is added up. The two with reason 0 make 2 + 5 = 7, the
    // one with reason 16 stays apart with 4, and the one with reason 30 is left out.
    answer.changes = std::make_shared<AnswerChanges>(
        AnswerChanges{.reward = {item(8, 1, 0), item(3, 2, 0), item(7, 1, 15), item(9, 10, 0), item(3, 5, 0),
                                 item(3, 1, 30), item(50, 1, 16), item(1, 1, 0, 11), item(3, 4, 16)}});
    answer.user_battle_material = {MakeRow(UserBattleMaterialModel{.isCleardMission1 = 1, .isCleardMission2 = 1})};
    // This is a mission's place in the stage, not its id: the first mission has id 2 and still
    // counts as old, while the second, with id 4, is new.
    answer.clearMissions = {2};

    InGameResultModelManager model;
    model.Init({.stageType = BattleStageType::Material,
                .battleId = 1,
                .responseMaterial = std::make_shared<BattleMaterialEndResponse>(answer)});

    const auto rewards = BattleRewards::Of(model.summedUpRewards);
    std::vector<std::pair<int, int>> icons;
    for (const RewardModel& reward : rewards.icons)
        icons.emplace_back(reward.masterId, reward.number);
    // Reason 16 comes first, then 15, then the unmarked ones. The reward of type 11 has no icon,
    // and item 9 is missing because its type turns it into support points.
    CHECK(icons == std::vector<std::pair<int, int>>{{50, 1}, {3, 4}, {7, 1}, {3, 7}, {8, 1}});
    CHECK(rewards.supportPoints == 10);

    const auto& [first, second, third] = model.missions;
    // "2|3-2" means mission 2 with the values 3 and 2; for this type of mission the first value is
    // a member id and is replaced by the name.
    CHECK(first.text == "アキを2人");
    CHECK((first.isCleared && !first.isNew));
    CHECK((second.isCleared && second.isNew));
    // Mission 99 has no row, which leaves the text empty instead of failing.
    CHECK(third.text.empty());
    // Found in three steps: enemy 7 has action 5, in-game member 5 has memberid 3.
    CHECK(model.firstEnemyMember.memberid == 3);
}
