/*
 * Checks the lookups that go beyond finding a row by its id: by experience, rank or lane, by
 * several columns, or through cells that pack several values into one text. Each case that reads
 * tables puts a few small ones in place with MasterTables, asks the accessor and compares ids or
 * values. The rows are chosen around the edges, such as a total that is just reached, a missing
 * row or a malformed cell. Much of what is checked is whether such an edge throws, gives null or
 * gives an empty default, since this differs from one accessor to the next.
 */
#include "core/util/YarboEnum.h"
#include "masterdata/Master.h"
#include "masterdata/MedalExchangeMasterAccessor.h"
#include "masterdata/tables/BattleLoveMember.h"
#include "masterdata/tables/CardExceed.h"
#include "masterdata/tables/CardLevel.h"
#include "masterdata/tables/CardMaxlevel.h"
#include "masterdata/tables/CardRarity.h"
#include "masterdata/tables/EventKrsConstant.h"
#include "masterdata/tables/EventKrsRewardRankingFirsthalf.h"
#include "masterdata/tables/EventMesLoverank.h"
#include "masterdata/tables/EventSmrMemoryrank.h"
#include "masterdata/tables/EventSmrQuestStorygauge.h"
#include "masterdata/tables/Gacha.h"
#include "masterdata/tables/LoveKeytalk.h"
#include "masterdata/tables/LoveRoute.h"
#include "masterdata/tables/NotificationPush.h"
#include "masterdata/tables/OtherType.h"
#include "masterdata/tables/UserLevel.h"
#include "tests/MasterTables.h"

#include <doctest/doctest.h>

namespace
{
// Serves as both the card and the user table. Level 2 begins at 100 experience and level 3, the
// last, at 300.
constexpr const char* levels = R"([
    {"id": 1, "totalExperience": 0}, {"id": 2, "totalExperience": 100}, {"id": 3, "totalExperience": 300}])";
} // namespace

TEST_CASE("levels by experience")
{
    const MasterTables tables({{"/card/level", levels}, {"/user/level", levels}});
    auto& card = Master<CardLevelMasterAccessor>();
    // The row found is the last one whose total has been reached. Below 0 there is none, exactly
    // 100 is already level 2, and anything past 300 stays at level 3.
    CHECK(card.GetByCardExp(-1) == nullptr);
    CHECK(card.GetByCardExp(99)->id == 1);
    CHECK(card.GetByCardExp(100)->id == 2);
    CHECK(card.GetByCardExp(1000)->id == 3);
    CHECK(card.IsMaxLevel(3));
    // A level above the table falls back to its last row.
    CHECK(card.GetByCardLevel(5)->id == 3);
    CHECK(card.GetNextLevelAndNextExp(99) == std::pair(2, 100));
    CHECK(card.GetNextLevelAndNextExp(100) == std::pair(3, 300));
    // At the top the pair still names level 4, which has no row, along with the last total of 300.
    CHECK(card.GetNextLevelAndNextExp(300) == std::pair(4, 300));
    CHECK(card.GetCurrentLevel(300) == 3);
    // The gauge measures the way through the current level: 150 lies 50 into the 200 between 100
    // and 300, which is 0.25. Past the last level it stays full.
    CHECK(card.ConvertExpToCurrentGaugeValue(150) == 0.25f);
    CHECK(card.ConvertExpToCurrentGaugeValue(400) == 1.f);

    auto& user = Master<UserLevelMasterAccessor>();
    CHECK(user.GetByExp(10000)->id == 3);
    CHECK(user.GetByLevel(7)->id == 3);
    // Levels above the table are brought down to the last row, but level 0 is not brought up to
    // the first.
    CHECK(user.GetByLevel(0) == nullptr);
    CHECK(user.GetMaxLevel()->id == 3);
}

TEST_CASE("cards: the highest level, and what packed cells say about prices")
{
    const MasterTables tables({
        {"/card/maxlevel", R"([
            {"id": 1, "rarity": 1, "exceedStep": 0, "value": 20}, {"id": 2, "rarity": 2, "exceedStep": 0, "value": 40},
            {"id": 3, "rarity": 1, "exceedStep": 1, "value": 25}])"},
        {"/card/exceed", R"([
            {"id": 1, "rarity": 1, "attribute": 3, "step": 1, "cost": "4-1001-5|4-1002-1"},
            {"id": 2, "rarity": 1, "attribute": 3, "step": 2, "cost": "4-1001"}])"},
        {"/card/rarity", R"([{"id": 1, "exchange": "8-3001-10"}, {"id": 2, "exchange": "8-x-10"}])"},
    });
    auto& maxLevel = Master<CardMaxlevelMasterAccessor>();
    // Without a step the best value of the rarity counts: 25 at step 1 and not 20 at step 0.
    CHECK(maxLevel.GetCardMaxLevel(1) == 25);
    CHECK(maxLevel.GetCardMaxLevel(1, 0) == 20);
    CHECK_THROWS_WITH(maxLevel.GetCardMaxLevel(1, 3), "master data /card/maxlevel has no row for rarity 1 and step 3");

    auto& exceed = Master<CardExceedMasterAccessor>();
    // The arguments are attribute, rarity and step, while GetMaxStep below takes the rarity before
    // the attribute. All of them are plain numbers, so the compiler does not notice when they are
    // swapped.
    const auto items = exceed.ConvertCardExceedItemData(3, 1, 1);
    REQUIRE(items.size() == 2);
    CHECK(items[0].itemId == 1001);
    CHECK(items[0].quantity == 5);
    // Two failures with different reasons: the cell of step 2 has no quantity, and step 3 has no
    // row.
    CHECK_THROWS(exceed.ConvertCardExceedItemData(3, 1, 2));
    CHECK_THROWS(exceed.ConvertCardExceedItemData(3, 1, 3));
    CHECK(exceed.GetMaxStep(1, 3).step == 2);
    // A rarity without any rows gives an empty row with step 0 and no exception.
    CHECK(exceed.GetMaxStep(2, 3).step == 0);

    auto& rarity = Master<CardRarityMasterAccessor>();
    // The cell "8-3001-10" holds the id in its second place and the count in its third. The
    // unreadable "x" of row 2 throws only when row 2 is asked for.
    CHECK(rarity.GetMetalInfo(1).metalId == 3001);
    CHECK(rarity.GetMetalInfo(1).metalCount == 10);
    CHECK_THROWS(rarity.GetMetalInfo(2));
}

TEST_CASE("the tickets with which a gacha can be drawn")
{
    // Each gacha has its draws in a table of its own, named by its type and id. Here gacha 3 has
    // no such table, and gacha 4, asked for below, has no row at all.
    const MasterTables tables({
        {"/gacha", R"([{"id": 1, "type": "Common"}, {"id": 2, "type": "Premium"}, {"id": 3, "type": "Beginner"}])"},
        {"/gacha/common/1", R"([
            {"id": 1, "ticketId": 7, "times": 10}, {"id": 2, "ticketId": 0}, {"id": 3, "ticketId": 7, "times": 1},
            {"id": 4, "ticketId": 8, "times": 1}])"},
        {"/gacha/premium/2", R"([{"id": 1, "ticketId": 8, "times": 10}])"},
        {"/ticket", R"([{"id": 7, "type": 3}])"},
    });
    auto& gacha = Master<GachaMasterAccessor>();
    const auto tickets = gacha.GetGachaTicketInfo(1);
    // Four draws lead to two tickets: the draw with ticketId 0 needs none, and ticket 7 counts
    // once, with the 10 times of its first row.
    REQUIRE(tickets.size() == 2);
    CHECK(tickets[0].ticketId == 7);
    CHECK(tickets[0].times == 10);
    // The row of this premium gacha says 10, but 1 is expected, so its times do not come from that
    // cell.
    CHECK(gacha.GetGachaTicketInfo(2).front().times == 1);
    CHECK(gacha.GetGachaTicketInfo(3).empty());
    CHECK(gacha.GetGachaTicketInfo(4).empty());
    // The type comes from the row of ticket 7. A gacha without tickets has the type NONE.
    CHECK(gacha.GetTicketType(1) == GachaTicketType::SELECT_TICKET);
    CHECK(gacha.GetTicketType(3) == GachaTicketType::NONE);
    CHECK(gacha.GetGachaIdByTicketId(7) == 1);
    CHECK(gacha.GetGachaIdByTicketId(8) == 2); // the later gacha
    // A ticket that no gacha takes gives 0.
    CHECK(gacha.GetGachaIdByTicketId(9) == 0);
}

TEST_CASE("a gacha whose draws are missing does not take the tickets of the others along")
{
    // Gacha 1 has a row but no table of draws, while the table of gacha 2 is complete.
    const MasterTables tables({
        {"/gacha", R"([{"id": 1, "type": "Step"}, {"id": 2, "type": "Choice"}])"},
        {"/gacha/choice/2", R"([{"id": 1, "ticketId": 8}])"},
    });
    auto& gacha = Master<GachaMasterAccessor>();
    // The first question throws although it is about gacha 2, so it also reads the draws of gacha
    // 1. The second has to find the ticket of gacha 2, which means that the failure must not leave
    // the collected tickets incomplete.
    CHECK_THROWS(gacha.GetGachaTicketInfo(2));
    CHECK(gacha.GetGachaTicketInfo(2).size() == 1);
}

TEST_CASE("a love route's key talks and their hints")
{
    // The groups of keytalkHints belong to keytalkId1 to keytalkId3 by their place. Row 1 names
    // talk 5 twice, and row 2 has a second group that is too short and no third.
    const MasterTables tables({
        {"/love/route/101", R"([
            {"id": 1, "keytalkId1": 5, "keytalkId2": 6, "keytalkId3": 5, "keytalkHints": "1-2|3-4|5-6"},
            {"id": 2, "keytalkId1": 5, "keytalkId2": 6, "keytalkId3": 7, "keytalkHints": "1-2|3"}])"},
        {"/love/keytalk/5", R"([
            {"id": 1, "memberId": 0, "message": "Hi", "jumpTo": 3}, {"id": 3, "memberId": 103, "message": "Hello"},
            {"id": 2, "memberId": 101, "message": "Bye"}])"},
    });
    auto& routes = Master<LoveRouteMasterAccessor>();
    // Talk 5 stands first and third in row 1, and the first place decides, so the hints are 1 and
    // 2 and not 5 and 6. A talk that the row does not name has no hints.
    CHECK(routes.GetHints(101, 1, 5) == std::vector{1, 2});
    CHECK(routes.GetHints(101, 1, 6) == std::vector{3, 4});
    CHECK(routes.GetHints(101, 1, 9).empty());
    CHECK(routes.GetAllHints(101, 1) == std::vector{1, 2, 3, 4, 5, 6});
    CHECK(routes.GetHints(101, 2, 5) == std::vector{1, 2}); // its own group can be read
    // The short group "3" throws when it is asked for itself and when all hints are read together.
    CHECK_THROWS(routes.GetHints(101, 2, 6));
    CHECK_THROWS(routes.GetAllHints(101, 2));

    auto& talks = Master<LoveKeytalkMasterAccessor>();
    // The opening row has memberId 0, so the member comes from row 3, which is both the next row
    // of the table and the target of jumpTo.
    CHECK(talks.GetFirstMessageMemberId(5) == 103);
    // The size written here has to be found again by the later calls, so ConvertDtoData must hand
    // out the same stored rows each time and not fresh copies.
    talks.ConvertDtoData(5).Find(3)->size = 40;
    CHECK(talks.ConvertDtoData(5).Find(3)->message == "Hello");
    CHECK(talks.ConvertDtoData(5).Find(0) == nullptr);
    CHECK(std::next(talks.ConvertDtoData(5).begin())->size == 40); // as they stand in the table
}

TEST_CASE("the steps of a lane's story gauge")
{
    // The rows of both lanes are mixed in one table. Lane 1 has its steps at 0, 100 and 250, and
    // lane 2 at 10 and 20.
    const MasterTables tables({{"/event/smr/9/quest/storygauge", R"([
        {"id": 1, "laneId": 1, "totalStoryGaugeExperience": 0},
        {"id": 2, "laneId": 2, "totalStoryGaugeExperience": 10},
        {"id": 3, "laneId": 1, "totalStoryGaugeExperience": 100},
        {"id": 4, "laneId": 2, "totalStoryGaugeExperience": 20},
        {"id": 5, "laneId": 1, "totalStoryGaugeExperience": 250}])"}});
    auto& gauge = Master<EventSmrQuestStorygaugeMasterAccessor>();
    // The last two numbers are the ids of the expected rows. In lane 1 a total that is just
    // reached counts as passed, so 100 lies between rows 3 and 5, and at 250 both lookups give the
    // last row. In lane 2 the 5 is below the first step, and both give that lane's last row, 4.
    struct
    {
        int lane, exp, previous, next;
    } const cases[] = {{1, 0, 1, 3}, {1, 99, 1, 3}, {1, 100, 3, 5}, {1, 249, 3, 5}, {1, 250, 5, 5}, {2, 5, 4, 4}};
    for (const auto& [lane, exp, previous, next] : cases)
    {
        CAPTURE(exp);
        CHECK(gauge.FindPrevTarget(9, lane, exp)->id == previous);
        CHECK(gauge.FindNextTarget(9, lane, exp)->id == next);
    }
    // A lane without any rows throws.
    CHECK_THROWS(gauge.FindNextTarget(9, 3, 0));
}

TEST_CASE("ranks and bands of events")
{
    const MasterTables tables({
        {"/event/krs/5/reward/ranking/firsthalf/101",
         R"([{"id": 1, "rankFrom": 1, "rankTo": 1}, {"id": 2, "rankFrom": 2, "rankTo": 10}])"},
        {"/event/krs/5/constant", R"([{"id": 1, "name": "GAUGE_DATE_MAX", "value": "50"}])"},
        {"/event/mes/6/loverank",
         R"([{"id": 1, "rank": 1, "eventPoint": 0}, {"id": 2, "rank": 2, "eventPoint": 100}])"},
        {"/event/smr/9/memoryrank", R"([{"id": 1}, {"id": 3, "isRepeatable": 1}, {"id": 2}])"},
    });
    auto& halfTime = Master<EventKrsRewardRankingFirsthalfMasterAccessor>();
    // Both ends of a band belong to it, so rank 10 is still in the second. Rank 11 is in none and
    // gives an empty row with id 0.
    CHECK(halfTime.FindTarget(5, 101, 1).id == 1);
    CHECK(halfTime.FindTarget(5, 101, 10).id == 2);
    CHECK(halfTime.FindTarget(5, 101, 11).id == 0);

    auto& constants = Master<EventKrsConstantMasterAccessor>();
    CHECK(constants.GetIntValue(5, EventKrsConstantMasterAccessor::GAUGE_DATE_MAX) == 50);
    // As with the general constants, a missing whole number throws and a missing fraction reads as
    // 0.
    CHECK_THROWS_WITH(constants.GetIntValue(5, "NONE"), "master data /event/krs/5/constant has no row NONE");
    CHECK(constants.GetFloatValue(5, "NONE") == 0);

    auto& loveRanks = Master<EventMesLoverankMasterAccessor>();
    // GetRank gives the rank that comes next and not the one already held: 99 points still lead to
    // rank 2, which needs 100. With 100 points nothing is left to reach, hence null.
    CHECK(loveRanks.GetRank(6, 99)->rank == 2);
    CHECK(loveRanks.GetRank(6, 100) == nullptr);
    CHECK(loveRanks.GetMaxRank(6) == 2);

    // Row 3 has the highest id but is the repeatable one, and row 2 stands last in the table. The
    // expected answer is 2.
    CHECK(Master<EventSmrMemoryrankMasterAccessor>().GetMax(9).id == 2);
}

TEST_CASE("rows that are found by more than their id")
{
    const MasterTables tables({
        {"/battle/love/member/101", R"([
            {"id": 1, "stageId": 1, "difficulty": 1}, {"id": 2, "stageId": 1, "difficulty": 2},
            {"id": 3, "stageId": 2, "difficulty": 1}])"},
        {"/other/type", R"([{"id": 1, "category": "StageDifficultyType", "type": "EASY"}])"},
        {"/notification/push", R"([{"id": 1, "type": "OTHER"}, {"id": 2, "type": "1"},
                                   {"id": 3, "type": "NOT_RECEIVED_NIGHT"}])"},
    });
    auto& battles = Master<BattleLoveMemberMasterAccessor>();
    // With a difficulty the second number is the stage, and HARD matches the cell 2. Without one,
    // as in the next check, it is the id of the row itself: there is no stage 3 here.
    CHECK(battles.Find(101, 1, QuestDifficulty::HARD)->id == 2);
    CHECK(battles.Find(101, 3)->id == 3);
    CHECK(battles.FindDifficultyMap(101, 1).size() == 2);
    // Stage 1 has two difficulties only, and asking for a third throws.
    CHECK_THROWS(battles.Find(101, 1, QuestDifficulty::VERY_HARD));

    auto& types = Master<OtherTypeMasterAccessor>();
    CHECK(types.Get("StageDifficultyType", "EASY").id == 1);
    CHECK_THROWS(types.Get("StageDifficultyType", "HARD"));
    // An unknown category throws too and does not give an empty list.
    CHECK_THROWS(types.GetListByCategoryName("Other"));

    auto& pushes = Master<NotificationPushMasterAccessor>();
    // The type cell may hold the number of the enum value or its name: "1" is found as
    // STAMINA_RECOVER. The unknown "OTHER" in the first row must not keep the rows after it from
    // being found.
    CHECK(pushes.GetByType(NotificationType::STAMINA_RECOVER)->id == 2);
    CHECK(pushes.GetByType(NotificationType::NOT_RECEIVED_NIGHT)->id == 3);
}

TEST_CASE("enemies of a stage by their phases")
{
    // The bar separates phases, which are numbered from 0, and the colon separates the enemies of
    // one phase. A phase left empty between two bars throws and is not skipped.
    BaseBattleStage stage;
    stage.enemyId = "101:102|103";
    CHECK(stage.ConvertEnemyIds() == std::map<int, std::vector<int>>{{0, {101, 102}}, {1, {103}}});
    stage.enemyId = "101||103";
    CHECK_THROWS(stage.ConvertEnemyIds());
}

TEST_CASE("when a medal exchange starts anew")
{
    using Exchange = MedalExchangeMasterAccessor;
    // The hours of the first cell win over the weekly cell. Only when the first is blank are the
    // weekly pairs read, as weekday and hour: "4-17" is Thursday at 17.
    CHECK(Exchange::GetResetStr("5|17", "1-5") == "5時、17時");
    CHECK(Exchange::GetResetStr(" ", "1-5|4-17") == "月曜日5時、木曜日17時");
    CHECK(Exchange::GetResetStr("", "") == "");
    // Each entry holds a first turn, a last turn and a number. The argument counts the turns
    // already taken, so 0 asks for turn 1 and gets 100, 2 asks for turn 3 and gets 200, and 3 asks
    // for turn 4, which no entry covers, and gets 0.
    CHECK(Exchange::GetResetNumber("1-1-100|2-3-200", 0) == 100);
    CHECK(Exchange::GetResetNumber("1-1-100|2-3-200", 2) == 200);
    CHECK(Exchange::GetResetNumber("1-1-100|2-3-200", 3) == 0);
    CHECK_THROWS(Exchange::GetResetNumber("1-1", 0));
    // The broken number is in the first entry, while turn 3 belongs to the second. It throws all
    // the same, so an entry is read even when the answer lies in another.
    CHECK_THROWS(Exchange::GetResetNumber("1-1-x|2-3-200", 2));
}
