/*
 * Checks how the result of a skipped event battle works out the state of a lane's story gauge. The
 * lane is stored with its experience after the battle, and the model has to find the value before
 * it by taking off what the battle added.
 */
#include "api/endpoints/EventSmrBattleRequests.h"
#include "api/userdata/EventSmrUserBattleLane.h"
#include "core/util/GameClock.h"
#include "result/page/InGameResultModelManager.h"
#include "shell/contexts/BattleContexts.h"
#include "tests/MasterTables.h"

TEST_CASE("a lane counts as full only when it was so before the battle")
{
    const MasterTables tables({
        {"/events", R"([{"id": 9, "type": "smr"}])"},
        {"/event/smr/9/quest/stage", R"([{"id": 1, "laneId": 2, "enemyId": "7", "specialskipticketId": 44}])"},
        {"/event/smr/9/quest/lane", R"([{"id": 2}])"},
        {"/event/smr/9/quest/storygauge", R"([{"id": 1, "laneId": 2, "totalStoryGaugeExperience": 100}])"},
        {"/event/smr/9/battle/enemy", R"([{"id": 7, "action": 5}])"},
        {"/battle/ingamemember", R"([{"id": 5}])"},
    });
    EventSmrBattleSkipResponseData answer;
    answer.event_battle_result.addStoryGauge = 30;

    // The battle adds 30 and the gauge holds 100. A total of 20 would give -10 before the battle
    // and is held at 0. A total of 130 gives exactly 100, which is not yet full; 131 gives 101,
    // which is.
    for (const auto [total, before, isFull] : {std::tuple(20, 0, false), {130, 100, false}, {131, 101, true}})
    {
        EventSmrUserBattleLaneModel lane{.laneId = 2, .storyGaugeExperience = total};
        lane.eventId = 9;
        // Has to come before Init, which takes the lane's experience from the store.
        Store<EventSmrUserBattleLane>().Update({MakeRow(lane)});
        InGameResultModelManager model;
        model.Init({.stageType = BattleStageType::Event,
                    .eventId = 9,
                    .eventStageType = 1,
                    .battleId = 1,
                    .responseEventSmrSkip = std::make_shared<EventSmrBattleSkipResponseData>(answer)});
        CHECK(model.isSkipped);
        // Comes from the stage's row, found through battleId 1.
        CHECK(model.specialSkipTicketId == 44);
        CHECK(model.smrEvent->previousExperience() == before);
        CHECK(model.smrEvent->isLaneMax == isFull);
        // The lane was stored without such a time, and that must read as already over.
        CHECK(model.smrEvent->flashBattleExpireAt < GameClock::Now());
    }
    // Empties the shared store, so that the lane does not leak into other tests.
    ServerData::Reset();
}
