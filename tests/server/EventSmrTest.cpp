/*
 * Plays event 903 through its requests and checks the answers together with what the player holds.
 * Harbour logs in a stocked player and bundles the longer requests, so that a test reads as a
 * sequence of wins, skips, rank-ups and draws. Ask hands back an answer and Try a refusal code,
 * while Prepare and SetClock set up states that play would reach slowly. Steps within a test build
 * on one another, because clears, spent items and emptied boxes stay with the player.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/EventSmrBattleRequests.h"
#include "api/endpoints/EventSmrGachaRequests.h"
#include "api/endpoints/EventSmrRequests.h"
#include "tests/support/Running.h"

#include <doctest/doctest.h>

namespace
{

using server::Code;

constexpr int eventId = 903;

struct Harbour : Running
{
    // The third number of an entry is the quantity, so this gives 99 of item 90301 and 999 of
    // 90302. The second stack has to last: the flash battle test can use up 250 of them.
    Harbour() { Become("veteran", "stamina 900\ngive 9-90301-99-903|9-90302-999-903"); }

    // Starts and ends the battle under the same battleId and hands back the answer to the end,
    // where the released stories and rewards are read.
    EventSmrBattleEndResponseData Win(int battleId)
    {
        Ask<EventSmrBattleStartRequest>({.eventId = eventId, .battleId = battleId, .deckNo = 1});
        return Ask<EventSmrBattleEndRequest>(
            {.eventId = eventId, .battleId = battleId, .isBattleClear = 1, .turn = 3, .survivedNumber = 5});
    }
    static EventBattleSkipPostData Skips(int battleId, int times)
    {
        return {
            .eventId = eventId, .battleId = battleId, .deckNo = 1, .consumeItem = {.itemId = 90302, .quantity = times}};
    }
    // Fits the battle that the last test sets up for member 101. The item is left open so that a
    // wrong one can be offered too.
    static EventMemberBattleSkipPostData FlashSkips(int itemId, int times)
    {
        return {.eventId = eventId,
                .memberId = 101,
                .battleId = 1013,
                .deckNo = 1,
                .consumeItem = {.itemId = itemId, .quantity = times}};
    }
    // Gives exactly what it then spends, so a call never depends on stock. The rank follows the
    // sum over the calls: 32 and then 1 make 33.
    EventSmrUserMemoryRankupResponseData Spend(int items)
    {
        Prepare(fmt::format("give 9-90304-{}-903", items));
        return Ask<EventSmrUserMemoryRankupRequest>(
            {.eventId = eventId, .consumeItem = {.itemId = 90304, .quantity = items}});
    }
    void EmptyBox(int box)
    {
        // Two draws with drawCountId 3 empty a box, which the box test confirms by the refusal of
        // one more draw.
        for (int half = 0; half < 2; ++half)
            Ask<EventSmrGachaDrawRequest>({.eventId = eventId, .settingId = box, .drawCountId = 3});
    }
};

} // namespace

TEST_CASE_FIXTURE(Harbour, "a lane opens stage by stage, and pays its clear once")
{
    CHECK(Try<EventSmrBattleStartRequest>({.eventId = eventId, .battleId = 102, .deckNo = 1}) == Code::Impossible);
    CHECK(Try<EventSmrBattleSkipRequest>(Skips(101, 1)) == Code::Impossible);
    const int tickets = Holds("7-7001");
    // The order counts, since a win opens the next battle. Stories begin with the fourth.
    for (const int battleId : {101, 102, 103})
        CHECK(Win(battleId).event_battle_result.releaseStoryId.empty());
    CHECK(Win(104).event_battle_result.releaseStoryId == std::vector{11});
    // Picks out the rewards of one reasonId, so that whatever else a win pays doesn't disturb the
    // count.
    const auto rewardsOfLane = [](const auto& answer)
    { return std::ranges::count(answer.changes->reward, 36, &RewardModel::reasonId); };
    CHECK(rewardsOfLane(Win(105)) == 2);
    CHECK(rewardsOfLane(Win(105)) == 0);
    CHECK(Holds("7-7001") > tickets);

    // Ten skips at once reach two stories, and both must come in the one answer.
    const auto skipped = Ask<EventSmrBattleSkipRequest>(Skips(105, 10));
    CHECK(skipped.event_battle_result.releaseStoryId == std::vector{12, 13});
    CHECK(skipped.event_smr_user_battle_lane.at(0)->storyGaugeExperience == 700);
}

TEST_CASE_FIXTURE(Harbour, "the memory rank gives the prize of each rank that is passed, and repeats its last")
{
    const auto first = Spend(32);
    CHECK(first.event_smr_user_memoryrank.rank == 5);
    CHECK(first.event_smr_user_status.bonusPointRate == 5);
    CHECK(first.reward_collection_id.size() == 3);
    CHECK(first.changes->reward.size() == 2); // one of them drawn
    // The 33rd item completes no prize, so nothing may be paid again either.
    CHECK(Spend(1).changes->reward.empty());

    const int medals = Holds("8-8002");
    // 33 items are spent by now, so this brings the sum to 437 + 149 = 586, one short of the next
    // five medals. The 587th item below brings them.
    const auto beyond = Spend(437 - 33 + 149);
    CHECK(beyond.event_smr_user_memoryrank.rank == 21);
    CHECK(beyond.event_user_collection_photo.collectionPhotoIds.size() == 12);
    CHECK(Holds("8-8002") == medals + 10);
    Spend(1);
    CHECK(Holds("8-8002") == medals + 15);
    // The player has 90301 in stock, so the refusal is about the kind of item and not about a
    // lack.
    CHECK(Try<EventSmrUserMemoryRankupRequest>({.eventId = eventId, .consumeItem = {.itemId = 90301, .quantity = 1}}) ==
          Code::Impossible);
}

TEST_CASE_FIXTURE(Harbour, "a box gives each of its pieces once, and the last box refills itself")
{
    // Asked before any 90305 is given, hence Lacking. With the items in hand the refusals below
    // have other grounds: box 1 isn't empty yet, and box 2 isn't open.
    CHECK(Try<EventSmrGachaDrawRequest>({.eventId = eventId, .settingId = 1, .drawCountId = 1}) == Code::Lacking);
    Prepare("give 9-90305-400-903");
    CHECK(Try<EventSmrGachaResetRequest>({.eventId = eventId, .currentSettingId = 1}) == Code::Impossible);
    CHECK(Try<EventSmrGachaDrawRequest>({.eventId = eventId, .settingId = 2, .drawCountId = 1}) == Code::Impossible);

    for (const auto [box, next] : {std::pair{1, 2}, {2, 3}, {3, 3}})
    {
        const int coins = Holds("4-1001");
        EmptyBox(box);
        CHECK(Holds("4-1001") == coins + 12 * 2000);
        // What is lacking here is a piece in the box, for the items still pay for the later draws.
        CHECK(Try<EventSmrGachaDrawRequest>({.eventId = eventId, .settingId = box, .drawCountId = 1}) == Code::Lacking);
        const auto reset = Ask<EventSmrGachaResetRequest>({.eventId = eventId, .currentSettingId = box});
        CHECK(reset.event_smr_user_gacha.currentSettingId == next);
    }
    // Succeeds only if the reset of box 3 has filled it again.
    EmptyBox(3);
}

TEST_CASE_FIXTURE(Harbour, "a flash battle begins by chance, one at a time, and ends by the clock")
{
    SetClock(1, "12:00");
    Prepare("smr-stages 903 101");
    EventSmrBattleSkipResponseData skipped;
    // Chance decides, so up to 20 requests of ten skips are tried, and the first flash battle ends
    // the loop.
    for (int tries = 0; tries < 20 && !skipped.occurBattleFlash; ++tries)
        skipped = Ask<EventSmrBattleSkipRequest>(Skips(101, 10));
    REQUIRE(skipped.occurBattleFlash);
    for (int again = 0; again < 5; ++again)
        CHECK_FALSE(Ask<EventSmrBattleSkipRequest>(Skips(101, 10)).occurBattleFlash);

    // The member comes from the server, and the battle id follows from it: 103 gives 1031.
    const int memberId = skipped.event_smr_user_status.battleFlashMemberId;
    const EventMemberBattleStartPostData start{
        .eventId = eventId, .memberId = memberId, .battleId = memberId * 10 + 1, .deckNo = 1};
    CHECK(Try<EventSmrBattleFlashStartRequest>({.eventId = eventId, .memberId = 106, .battleId = 1061, .deckNo = 1}) ==
          Code::EventOver);
    Ask<EventSmrBattleFlashStartRequest>(start);
    // The battle began at 12:00 and is still paid at 13:05, but a new start at that time is
    // refused.
    SetClock(1, "13:05");
    const auto late = Ask<EventSmrBattleFlashEndRequest>({.eventId = eventId,
                                                          .memberId = memberId,
                                                          .battleId = start.battleId,
                                                          .isBattleClear = 1,
                                                          .turn = 3,
                                                          .survivedNumber = 5});
    CHECK(late.event_battle_result.baseStageEventPoint == 400);
    CHECK(Try<EventSmrBattleFlashStartRequest>(start) == Code::EventOver);
}

TEST_CASE_FIXTURE(Harbour, "rare rewards drop up to their limits, and giving up ends the flash battle")
{
    Prepare("flash 903 101 1013");
    CHECK(Try<EventSmrBattleFlashSkipRequest>(FlashSkips(90301, 1)) == Code::Impossible);
    const int pieces = Holds("4-1032");
    // 150 skips in all, yet the pieces must stop at three more than before.
    for (int round = 0; round < 15; ++round)
        Ask<EventSmrBattleFlashSkipRequest>(FlashSkips(90302, 10));
    CHECK(Holds("4-1032") == pieces + 3);

    Ask<EventSmrBattleFlashRetireRequest>({.eventId = eventId});
    // The same kind of request was accepted above, so it is the retirement that makes it fail.
    CHECK(Try<EventSmrBattleFlashSkipRequest>(FlashSkips(90302, 1)) == Code::EventOver);
}
