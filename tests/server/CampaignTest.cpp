/*
 * Checks two campaigns over their days: a lottery with one draw in each window and a prize claimed
 * afterwards, and an exchange of items for presents. Both cases move the clock to the edges of the
 * allowed times and compare the code of each answer, since the same post is accepted or refused by
 * its time alone.
 */
#include "api/endpoints/CampaignRequests.h"
#include "tests/support/Running.h"

using server::Code;

TEST_CASE_FIXTURE(Running, "the lottery is drawn once in each window, and a prize is claimed after the last")
{
    LogIn();
    const CampaignLotyWinnerCheckPost draw{.campaignId = 952, .memberId = 101};
    // The tries build on each other, so their order matters. A window opens at 06:00, which is why
    // 05:00 on day 2 still belongs to the draw of day 1.
    const struct
    {
        int day;
        const char* time;
        Code code;
    } tries[] = {{1, "05:59", Code::LimitReached}, {1, "06:00", {}}, {1, "23:59", Code::LimitReached},
                 {2, "05:00", Code::LimitReached}, {2, "23:59", {}}, {8, "10:00", Code::LimitReached},
                 {15, "10:00", Code::Closed}};
    for (const auto& [day, time, code] : tries)
    {
        INFO("day ", day, " at ", std::string(time));
        SetClock(day, time);
        CHECK(Try<CampaignLotyWinnerCheckRequest>(draw) == code);
    }

    // One player after the other, until one wins. The one above may have won already.
    SetClock(3);
    Become("beginner");
    // A refused draw does not use up the window, so the same player can still draw in the loop
    // below.
    CHECK(Try<CampaignLotyWinnerCheckRequest>({.campaignId = 952, .memberId = 107}) != Code());
    CHECK(Try<CampaignLotyWinnerCheckRequest>({.campaignId = 951, .memberId = 101}) != Code());
    // Ends only with a win, and the winner stays the current player for the checks that follow.
    while (!MiscWinner::IsWinner(Ask<CampaignLotyWinnerCheckRequest>(draw).misc_winner))
    {
        // A blank leaves the choice of the next member free.
        CHECK(Ask<CampaignLotyWinnerInfoRequest>({.campaignId = 952}).misc_winner.memberId == 0);
        Become("beginner");
    }
    SetClock(7);
    CHECK(!MiscWinner::IsWinner(
        Ask<CampaignLotyWinnerCheckRequest>({.campaignId = 952, .memberId = 102}).misc_winner)); // one prize is all
    const auto won = Ask<CampaignLotyWinnerInfoRequest>({.campaignId = 952});
    // The later blank for member 102 does not replace the prize won for 101.
    CHECK((MiscWinner::IsWinner(won.misc_winner) && won.misc_winner.memberId == 101));
    CHECK(won.deliveryUrl == "");
    // The delivery address appears only on day 8. It ends in the winner's own token, and a player
    // without a prize gets none.
    SetClock(8);
    CHECK(Ask<CampaignLotyWinnerInfoRequest>({.campaignId = 952}).deliveryUrl.ends_with(won.misc_winner.token));
    Become("beginner");
    CHECK(Ask<CampaignLotyWinnerInfoRequest>({.campaignId = 952}).deliveryUrl == "");
}

TEST_CASE_FIXTURE(Running, "a present costs all its items, and its limit counts for each member")
{
    Become("beginner", "give 10-95101-70-951|10-95102-9-951");
    const auto teaSet = [&](int memberId)
    { return Try<CampaignHonoExchangeExecuteRequest>({.campaignId = 951, .memberId = memberId, .exchangeId = 2}); };
    // Nine of the second item are too few. The first item is not taken either, as the final count
    // shows.
    CHECK(teaSet(101) == Code::Lacking);
    Prepare("give 10-95102-61-951");
    for (int count = 0; count < 5; ++count)
        CHECK(teaSet(101) == Code());
    CHECK(teaSet(101) == Code::LimitReached);
    CHECK(teaSet(102) != Code());
    SetClock(28);
    CHECK(teaSet(103) == Code());
    // Six presents were made, five for 101 and one for 103, at 10 of this item each: 70 - 60 = 10.
    CHECK(Holds("10-95101") == 10);
    SetClock(29);
    CHECK(teaSet(103) == Code::Closed);
}
