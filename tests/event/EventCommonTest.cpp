/*
 * Checks the rules that events share: the next reward, the pages of the photo book, the story
 * list, skip counts, stage rewards and enemy gauges. The first two work on plain values. The
 * others read master tables given here as JSON under their paths, and user rows put into the
 * stores. TwoEvents supplies both, with two events of different type that have the same stage, so
 * a difference in result comes from the type.
 */
#include "api/userdata/EventUserItem.h"
#include "api/userdata/EventUserStory.h"
#include "api/userdata/Store.h"
#include "event/common/EventPhotoBook.h"
#include "event/common/EventStage.h"
#include "event/common/EventStoryRows.h"
#include "event/common/NextReward.h"
#include "masterdata/tables/BaseEvent.h"
#include "tests/MasterTables.h"

#include <doctest/doctest.h>

namespace
{

constexpr int laneStory = 1;
constexpr int memoryRank = 2;

// User data is reset on both sides of a test, since the stores are shared by the whole program.
// The tables hold enemies and stories for the lane story event alone, so only that event can be
// used to test those.
struct TwoEvents
{
    TwoEvents() { ServerData::Reset(); }
    ~TwoEvents() { ServerData::Reset(); }

    // Puts one item row into the store as the number the user owns in that event.
    static void Hold(int eventId, int itemId, int number)
    {
        EventUserItemModel item{.itemId = itemId, .number = number};
        item.eventId = eventId;
        Store<EventUserItem>().Update({MakeRow(item)});
    }

    static constexpr const char* stages = R"([{"id": 5, "stamina": 10, "skipticketId": 7, "specialskipticketId": 8,
        "enemyId": "1|1:2:2", "firstClearReward": "4-1-1", "lotReward": "4-2-3-50&4-3-1-50", "uniqueReward": "4-4-1",
        "memoryRankLotReward": "9-9-2-70-2&9-10-1-30-2"}])";
    static constexpr const char* limit = R"([{"id": 3, "value": "3"}])";
    const MasterTables tables{{
        {"/events", R"([{"id": 1, "type": "mes"}, {"id": 2, "type": "smr"}])"},
        {"/campaign", "[]"},
        {"/event/mes/1/constant", limit},
        {"/event/smr/2/constant", limit},
        {"/event/mes/1/quest/stage", stages},
        {"/event/smr/2/quest/stage", stages},
        {"/event/mes/1/battle/enemy", R"([{"id": 1, "enemyHp": 200}, {"id": 2, "enemyHp": 100}])"},
        {"/event/mes/1/story/episode", R"([
            {"id": 1, "storyType": "prologue"},
            {"id": 11, "storyType": "episode", "laneId": 1}, {"id": 12, "storyType": "episode", "laneId": 1},
            {"id": 13, "storyType": "episode", "laneId": 1, "endCategoryId": 2},
            {"id": 9, "storyType": "epilogue"}])"},
    }};
};

} // namespace

TEST_CASE("the next reward is the first pick-up that is not reached, and in the end the last one")
{
    const std::vector<BaseDTOEventRewardPoint> rows{
        {{}, 100, "a", 1}, {{}, 200, "b", 0}, {{}, 300, "c", 1}, {{}, 400, "d", 0}};
    // Writes the row, what is missing and whether everything is obtained. At 100 points "a" is
    // reached and "b" is no pick-up, so "c" is next with 200 to go. At 300 no pick-up is left, and
    // the last one stays with 0 remaining.
    const auto at = [&](int points)
    {
        const auto next = FindNextPickUp(rows, &BaseDTOEventRewardPoint::eventPoint, points);
        return fmt::format("{} {} {}", next.row->rewards, next.remaining, next.isAllObtained);
    };
    CHECK(at(99) == "a 1 false");
    CHECK(at(100) == "c 200 false");
    CHECK(at(300) == "c 0 true");
}

TEST_CASE("photos fill the pages in their order, and new ones begin on the page before an empty one")
{
    const std::vector<int> own{12, 11, 10, 9, 8, 7, 6, 5, 4, 3, 2, 1};
    // Pages of 6, 5 and 4 make 15 slots. Photos 12 to 7 fill the first page, 6 to 2 the second,
    // and 1 stands alone on the third. That page has nothing but the new photo, so the book opens
    // one page earlier.
    const EventPhotoBook book("6|5|4", own, {1});
    CHECK(book.GetSlotCount() == 15);
    CHECK(book.pages.at(1).prePhoto == std::vector{6, 5, 4, 3, 2});
    CHECK(book.pages.at(2).newPhoto == std::vector{1});
    CHECK(book.GetStartPage() == 1);
    // Photo 5 is new among older ones on the second page, so the book opens right there.
    CHECK(EventPhotoBook("6|5|4", own, {5, 1}).GetStartPage() == 1);
    CHECK(EventPhotoBook("6|5|4", own, {12}).GetStartPage() == 0);
    // Only 11 slots for 12 photos: photo 1 has no place and is not counted as new.
    CHECK(!EventPhotoBook("6|5", own, {1}).HasNew());
    CHECK(EventPhotoBook("", own, {}).pages.empty());
}

TEST_CASE_FIXTURE(TwoEvents, "a lane's chapter opens in the list when it was read, any other story when it is released")
{
    // One letter a row: # header, x locked, r read, o open. The headers part prologue, lane and
    // epilogue.
    const auto list = []
    {
        std::string text;
        for (const EventStoryData& row : EventStoryData::AllOf(laneStory))
            text += row.isHeader ? '#' : row.isLock ? 'x' : row.isRead ? 'r' : 'o';
        return text;
    };
    CHECK(list() == "#x#xxx#x");
    // Story 12 is released but not read and stays locked as a chapter of the lane. Story 13 has an
    // end category and opens by its release, as the prologue does.
    EventUserStoryModel stories{.readStoryIds = {11}, .releasedStoryIds = {1, 12, 13}};
    stories.eventId = laneStory;
    Store<EventUserStory>().Update(MakeRow(stories));
    CHECK(list() == "#o#rxo#x");
}

TEST_CASE_FIXTURE(
    TwoEvents,
    "skips need a clear, tickets and stamina; the limit holds for ordinary tickets in the lane story event alone")
{
    for (const int eventId : {laneStory, memoryRank})
    {
        Hold(eventId, 7, 5);
        Hold(eventId, 8, 10);
        const EventStage stage(EventStage::InfoOf(eventId, 5, 0, 1), true);
        // Stamina decides here: 25 / 10 gives 2. With 900 it is the 5 tickets, or the limit of 3
        // from the constants.
        CHECK(stage.GetMaxSkipCount(25) == 2);
        CHECK(stage.GetMaxSkipCount(900) == (eventId == laneStory ? 3 : 5));
        CHECK(stage.GetMaxSpecialCount() == 3);
        // The same stage without a clear gives neither kind of skip, whatever is owned.
        const EventStage uncleared(stage.info, false);
        CHECK(uncleared.GetMaxSkipCount(900) + uncleared.GetMaxSpecialCount() == 0);
    }
}

TEST_CASE_FIXTURE(TwoEvents, "a stage shows the rewards of its kind, and its enemies' phases from the gauge's full end")
{
    // Writes id and number of each reward, with ! for one already received.
    const auto rewardsOf = [](int eventId)
    {
        std::string text;
        for (const auto& reward : EventStage(EventStage::InfoOf(eventId, 5, 0, 1), true).GetRewards())
            text +=
                fmt::format("{}x{}{} ", reward.rewardData.masterId, reward.rewardData.number, reward.isGot ? "!" : "");
        return text;
    };
    CHECK(rewardsOf(laneStory) == "1x1! 2x3 3x1 4x1 ");
    // The unique reward 4 is missing here, and the two memory rank entries appear as a single one
    // with number 0, right after the first clear.
    CHECK(rewardsOf(memoryRank) == "1x1! 9x0 2x3 3x1 ");

    const auto enemies = EventStage(EventStage::InfoOf(laneStory, 5), false).GetEnemies();
    // Phases of 200, 100 and 100 add up to 400. The marks lie at 300 / 400 and 200 / 400, so the
    // largest phase is the lower half of the gauge.
    CHECK(enemies.at(0).totalHp == 400);
    CHECK(enemies.at(0).marks == std::vector{0.75f, 0.5f});
}
