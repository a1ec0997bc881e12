/*
 * Checks what the event modes share: rankings and their rewards, shops, and the rewards of a term.
 * Points are added by script lines, and the clock is moved to make the other places shift, a half
 * close or a term change. Rewards are called for directly through GiveRankingRewards and measured
 * as the difference in what the player holds, so repeated calls show whether anything is paid
 * twice.
 */
#include "world/server/shared/EventRanking.h"

#include "api/endpoints/EventMesRequests.h"
#include "api/endpoints/EventRankingRequests.h"
#include "api/endpoints/EventShopRequests.h"
#include "tests/support/Running.h"
#include "world/server/Call.h"

using namespace server;

namespace
{

constexpr int krs = 901, mes = 902, smr = 903;

// First and last place of the list, so that a whole window can be compared at once. The list must
// not be empty, as front and back need an element.
std::pair<int, int> Stretch(const EventRankingResponse& answer)
{
    REQUIRE(!answer.event_ranking_user.empty());
    return {answer.event_ranking_user.front()->ranking, answer.event_ranking_user.back()->ranking};
}

void Court(Running& running, int memberId)
{
    running.Act([&](Call& call)
                { call.EventState<EventKrsStatus>(krs).event_krs_user_status.favoriteMemberId = memberId; });
}

} // namespace

TEST_CASE_FIXTURE(Running, "a ranking is answered around the player, who climbs by playing and sinks by resting")
{
    SetClock(3);
    LogIn();
    const auto own = [&] { return Ask<EventSmrRankingMySelfRequest>({.eventId = smr}); };
    // Without points the player has place 0, and the list shows the top hundred instead of a
    // window around him.
    CHECK(own().event_ranking_myself.ranking == 0);
    CHECK(Stretch(own()) == std::pair(1, 100));

    Prepare("points 903 3000");
    const EventRankingResponse first = own();
    const int place = first.event_ranking_myself.ranking;
    // A hundred places with the player at index 50: at place 300 the list would run from 250 to
    // 349.
    CHECK(Stretch(first) == std::pair(place - 50, place + 49));
    CHECK(first.event_ranking_user[50]->userId == client.playerId);
    CHECK(first.event_ranking_myself.point == 3000);

    // Adds to the 3000 points. A better place is a smaller number, so climbing lowers it, and a
    // week without playing raises it.
    Prepare("points 903 1000");
    CHECK(own().event_ranking_myself.ranking < place);
    SetClock(10);
    CHECK(own().event_ranking_myself.ranking > place);

    const auto band = [&](int id)
    { return Stretch(Ask<EventSmrRankingRangeRequest>({.eventId = smr, .rankingId = id})); };
    CHECK(band(1) == std::pair(1, 100));
    CHECK(band(3) == std::pair(50, 149));
    CHECK(band(5) == std::pair(902, 1001)); // as far as the last player
    CHECK(Try<EventSmrRankingRangeRequest>({.eventId = smr, .rankingId = 6}) == Code::Impossible);
    // The request belongs to another kind of event and must not answer for this one.
    CHECK(Try<EventSmrRankingMySelfRequest>({.eventId = mes}) != Code());
}

TEST_CASE_FIXTURE(Running, "the first half counts all members, the total the courted one, and each rewards once")
{
    SetClock(2);
    LogIn();
    Prepare("points 901 400 101\npoints 901 900000 104");
    Court(*this, 101);
    const auto myself = Ask<EventKrsRankingMySelfRequest>({.eventId = krs, .rankingType = 2}).event_ranking_myself;
    CHECK(myself.ranking == 1);
    // The first half adds up both members, 400 + 900000. The total counts only the 400 of member
    // 101, who is courted.
    CHECK(myself.firstHalfTotalPoint == 900400);
    CHECK(myself.totalMemberPoint == 400);
    CHECK(myself.totalMemberRanking > 500);

    // Gives only what this one call added, so the checks below do not depend on the sums before
    // them.
    const auto gemsGivenAt = [&](int day, const char* time)
    {
        SetClock(day, time);
        const int before = Holds("1-101001");
        Act([](Call& call) { GiveRankingRewards(call, krs); });
        return Holds("1-101001") - before;
    };
    CHECK(gemsGivenAt(4, "23:30") == 0);
    CHECK(gemsGivenAt(5, "10:00") == 3000);
    // The ranking is over, but without a destiny choice the total pays nothing; the same moment
    // pays 100 once the choice is set.
    CHECK(gemsGivenAt(7, "15:00") == 0);
    Act([](Call& call) { call.EventState<EventKrsStatus>(krs).event_krs_user_status.isDestinyChoice = true; });
    CHECK(gemsGivenAt(7, "14:59") == 0);
    CHECK(gemsGivenAt(7, "15:00") == 100);
    CHECK(gemsGivenAt(8, "10:00") == 0);

    // The machine's clock is corrected: by a minute, and by days, so that the event goes on.
    CHECK(gemsGivenAt(7, "14:59") == 0);
    CHECK(gemsGivenAt(7, "15:00") == 0);
    // A call while the event is running again makes the final reward due anew, so 15:00, which
    // just gave 0, gives 100. The 3000 of the first half are not repeated.
    CHECK(gemsGivenAt(6, "10:00") == 0);
    CHECK(gemsGivenAt(7, "15:00") == 100);

    Act(
        [](Call& call)
        {
            const EventKrsBorderRankingModel border = BorderOf(call, krs, 101);
            CHECK(border.ranking == 10);
            // The border is the score of the tenth in the total ranking; Lines(10, 1) fetches that
            // one line.
            CHECK(border.point == TotalRanking(call, krs, 101).Lines(10, 1).at(0)->point);
        });
}

TEST_CASE_FIXTURE(Running, "a player without points has no ranking reward")
{
    LogIn();
    SetClock(23);
    const int before = Holds("8-8002");
    Act([](Call& call) { GiveRankingRewards(call, smr); });
    CHECK(Holds("8-8002") == before);
}

TEST_CASE_FIXTURE(Running, "an event's shop keeps its limits apart from the others', and renews the daily ones")
{
    SetClock(1);
    Become("veteran");
    const int gems = Holds("1-101001");
    const auto buy = [&](int eventId, int id, int number)
    { return Try<EventShopItemBuyRequest>({.eventId = eventId, .shopItemId = id, .number = number}); };
    CHECK(buy(krs, 1, 1) == Code());
    CHECK(buy(krs, 1, 1) == Code::LimitReached);
    CHECK(buy(krs, 3, 6) == Code::LimitReached);
    // The same item number in another event has its own count. Only 100 gems are spent in all, so
    // the refused purchases cost nothing.
    CHECK(buy(smr, 1, 1) == Code());
    CHECK(Holds("1-101001") == gems - 100);

    SetClock(2);
    CHECK(Ask<EventShopItemInfoRequest>({.eventId = krs}).event_user_shop_item_counter.at(0)->times == 0);
    CHECK(buy(krs, 1, 1) == Code());
    SetClock(15);
    // Item 2 has not been bought before, so its limit cannot be what refuses it.
    CHECK(buy(krs, 2, 1) == Code::Closed);
}

TEST_CASE_FIXTURE(Running, "a term's rewards need the points of that term, and are received once")
{
    SetClock(1);
    LogIn();
    // Counts for term 9021; the 299 points added on the 8th count for term 9022 and are not enough
    // for its challenge 21.
    Prepare("points 902 1000");
    SetClock(8);
    Prepare("points 902 299");
    const auto receive = [&](int termId, std::vector<int> ids)
    { return Try<EventMesChallengeReceiveRequest>({.eventId = mes, .termId = termId, .challengeIds = ids}); };
    const int coins = Holds("4-1001");
    CHECK(receive(9022, {21}) == Code::Impossible);
    CHECK(receive(9022, {11}) == Code::Impossible);
    // One challenge that is not reached, or one named twice, refuses the whole list, and the coins
    // stay as they were.
    CHECK(receive(9021, {11, 13}) == Code::Impossible);
    CHECK(receive(9021, {11, 11}) == Code::Impossible);
    CHECK(Holds("4-1001") == coins);
    CHECK(receive(9021, {11, 12}) == Code());
    CHECK(receive(9021, {11}) == Code::Impossible);
    CHECK(Holds("4-1001") == coins + 2000);
}
