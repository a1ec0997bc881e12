/*
 * Checks the rules of one event's lanes, story gauge, memory ranks, box draws and flash battle
 * terms. The fixture supplies the master tables and clears the player's data around each case that
 * uses it. Most cases store or build a player's state and compare the computed result with numbers
 * that can be worked out from the tables by hand.
 */
#include "api/userdata/EventSmrUserBattleLane.h"
#include "api/userdata/EventSmrUserGachaCount.h"
#include "api/userdata/EventUserItem.h"
#include "api/userdata/Store.h"
#include "event/smr/box/BoxGacha.h"
#include "event/smr/flash/FlashBattle.h"
#include "event/smr/lane/Lanes.h"
#include "event/smr/top/MemoryRank.h"
#include "masterdata/tables/EventSmrFlashbattleTerm.h"
#include "masterdata/tables/EventSmrMemoryrank.h"
#include "masterdata/tables/EventSmrQuestStage.h"
#include "masterdata/tables/Message.h"
#include "tests/MasterTables.h"

#include <doctest/doctest.h>

namespace
{

constexpr int eventId = 2;

// Works on its own copy and returns it, so that a row can be built and tied to the event within
// one expression.
template<class Model>
Model OfEvent(Model model)
{
    model.eventId = eventId;
    return model;
}

struct Harbour
{
    Harbour() { ServerData::Reset(); }
    ~Harbour() { ServerData::Reset(); }

    // Stages and lanes stand out of order here, so the expected results hold only if level and
    // show decide the order, not the place in the table.
    const MasterTables tables{{
        {"/event/smr/2/quest/lane",
         R"([{"id": 1, "laneMembers": "5|6", "show": 2}, {"id": 2, "laneMembers": "7", "show": 1}])"},
        {"/event/smr/2/quest/stage", R"([{"id": 13, "laneId": 1, "level": 3}, {"id": 11, "laneId": 1, "level": 1},
            {"id": 12, "laneId": 1, "level": 2}, {"id": 21, "laneId": 2, "level": 1}])"},
        {"/event/smr/2/quest/storygauge", R"([{"id": 1, "laneId": 1, "totalStoryGaugeExperience": 0},
            {"id": 2, "laneId": 1, "totalStoryGaugeExperience": 100}, {"id": 3, "laneId": 1, "totalStoryGaugeExperience": 300}])"},
        {"/event/smr/2/memoryrank", R"([{"id": 1}, {"id": 2, "totalExperience": 400, "pickUpFlag": 1},
            {"id": 3, "totalExperience": 1000, "pickUpFlag": 1}, {"id": 4, "totalExperience": 300, "isRepeatable": 1, "pickUpFlag": 1}])"},
        {"/event/smr/2/gacha/drawcount", R"([{"id": 1, "times": 1}, {"id": 2, "times": 10}])"},
        {"/event/smr/2/gacha/setting", R"([{"id": 1}, {"id": 2, "isLoop": 1}])"},
        {"/event/smr/2/gacha/reward",
         R"([{"id": 1, "settingId": 1, "boxCount": 12}, {"id": 2, "settingId": 2, "boxCount": 50}])"},
    }};
};

} // namespace

TEST_CASE_FIXTURE(Harbour, "a lane lists what is cleared, one open stage and at most one locked")
{
    // Stores the cleared stages of lane 1 and writes the list as ids, highest level first. With
    // nothing cleared, 11 is open, 12 is locked and 13 is not listed at all.
    const auto listed = [](std::vector<int> cleared)
    {
        Store<EventSmrUserBattleLane>().Update(
            {MakeRow(OfEvent(EventSmrUserBattleLaneModel{.laneId = 1, .clearBattleIds = cleared}))});
        std::string text;
        for (const Lanes::Stage& stage : Lanes::ListStages(eventId, 1))
            text += fmt::format("{}{} ", stage.stageMaster->id,
                                stage.IsNew()      ? "new"
                                : stage.isReleased ? ""
                                                   : "locked");
        return text;
    };
    CHECK(listed({}) == "12locked 11new ");
    CHECK(listed({11, 12}) == "13new 12 11 ");
    CHECK(listed({11, 12, 13}) == "13 12 11 ");
}

TEST_CASE_FIXTURE(Harbour, "the story gauge shows the way from step to step, and stays full after the last")
{
    // The steps are at 0, 100 and 300, so 150 is 50 of the 200 between the last two, a quarter.
    // Reaching a step empties the gauge again, except at the last.
    for (const auto [experience, fill] : {std::pair{0, 0.f}, {100, 0.f}, {150, 0.25f}, {300, 1.f}, {900, 1.f}})
        CHECK(Lanes::GetStoryGauge(eventId, 1, experience) == fill);
}

TEST_CASE_FIXTURE(Harbour, "a rank-up past the last regular rank ends on the repeating gauge")
{
    // Rank 2 begins at 400 and rank 3 at 1000, hence 600 to go. 1750 is 750 past the last regular
    // rank: two rounds of 300 and 150 over, so the bar ends on level 3 + 2 = 5, half full, and not
    // on the stored rank 4.
    const auto before = OfEvent(EventSmrUserMemoryrankModel{.rank = 2, .experience = 400});
    const auto after = OfEvent(EventSmrUserMemoryrankModel{.rank = 4, .experience = 1750});
    const EventRankUpBar::Data bar = MemoryRank::GetRankUp(before, after);
    CHECK(std::tuple(bar.before.Level, bar.before.NeedExp, bar.before.MaxLevel) == std::tuple(2, 600, 3));
    CHECK(std::tuple(bar.after.Level, bar.after.Exp, bar.after.MaxLevel) == std::tuple(5, 150, INT32_MAX));
    // Member 7 comes first because her lane has the lower show.
    CHECK(bar.members.at(0).memberId == 7);
    CHECK(MemoryRank::GetFill(after) == 0.5f);

    // The repeatable row carries the flag too but is not offered. Once the others are obtained,
    // the last of them stays, with isAllObtained set.
    CHECK(MemoryRank::GetNextPrize(before).row->id == 3);
    CHECK(MemoryRank::GetNextPrize(after).row->id == 3);
    CHECK(MemoryRank::GetNextPrize(after).isAllObtained);
}

TEST_CASE_FIXTURE(Harbour, "a draw that cannot be made names the tickets before the box")
{
    // The box holds 12 and the chosen count draws 10. After 2 are drawn exactly 10 remain, which
    // is enough; after 3 it is not. If tickets are short as well, they are named first.
    const auto reason = [](int tickets, int drawn)
    {
        Store<EventUserItem>().Update({MakeRow(OfEvent(EventUserItemModel{.itemId = 9, .number = tickets}))});
        Store<EventSmrUserGachaCount>().Update(
            {MakeRow(EventSmrUserGachaCountModel{.settingId = 1, .rewardId = 1, .number = drawn})}, true);
        return BoxGacha::WhyNotDraw({.eventId = eventId, .settingId = 1, .drawCountId = 2, .ticketId = 9});
    };
    CHECK(reason(10, 2) == 0);
    CHECK(reason(10, 3) == Msg::BOX_NOT_ENOUGH_PRIZES);
    CHECK(reason(9, 3) == Msg::BOX_NOT_ENOUGH_TICKETS);
}

TEST_CASE_FIXTURE(Harbour, "a draw count of another event falls back to the usual one, and a loop box follows itself")
{
    // Only the counts 1 and 2 exist, so 3 is replaced by 2, and a known one is kept.
    CHECK(BoxGacha::WithKnownDrawCount({.eventId = eventId, .drawCountId = 3}).drawCountId == 2);
    CHECK(BoxGacha::WithKnownDrawCount({.eventId = eventId, .drawCountId = 1}).drawCountId == 1);
    CHECK(BoxGacha::GetNextBox(eventId, 1) == 2);
    CHECK(BoxGacha::GetNextBox(eventId, 2) == 2);
}

TEST_CASE("a term's members are those of its pieces that are numbers")
{
    CHECK(FlashBattle::GetMemberIds({.memberId = "3|x|5"}) == std::vector{3, 5});
}
