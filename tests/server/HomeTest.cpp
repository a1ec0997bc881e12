/*
 * Checks what the player sees and edits outside of battle: login bonuses, decks, the profile page
 * and the news. The tests send requests through Running and compare the answers, or for refused
 * edits the whole stored state. Days pass by SetClock, which the login bonus and news tests need
 * to move from one state to the next.
 */
#include "api/endpoints/DeckRequests.h"
#include "api/endpoints/HomeRequests.h"
#include "api/endpoints/NewsRequests.h"
#include "api/endpoints/ProfileRequests.h"
#include "tests/support/Running.h"

TEST_CASE_FIXTURE(Running, "login bonuses come once a day; the beginner's ends and the daily one begins anew")
{
    Become("beginner");
    // Joins the bonuses of one visit as id:day in the order of the answer, so "1:1 2:1 " is the
    // first day of both. An empty string means that nothing was due.
    const auto visit = [&]
    {
        std::string bonuses;
        for (const auto& bonus : Ask<HomeGetRequest>().user_login_bonus)
            bonuses += fmt::format("{}:{} ", bonus->loginBonusId, bonus->day);
        return bonuses;
    };
    const int gems = Holds("1-101001");
    CHECK(visit() == "1:1 2:1 ");
    CHECK(visit() == "");
    // Counted over both visits, so the second one of the day must not have added gems.
    CHECK(Holds("1-101001") == gems + 300);

    for (int day = 2; day <= 7; ++day)
    {
        // Visits fall on days 4, 6 and so on to 14, yet the stamps run from 2 to 7 without a gap.
        SetClock(day * 2); // days away cost no stamp
        CHECK(visit() == fmt::format("1:{0} 2:{0} ", day));
    }
    SetClock(15);
    // After its seventh stamp bonus 1 is gone, while bonus 2 starts again at day 1.
    CHECK(visit() == "2:1 ");
    CHECK(Ask<HomeBadgeRequest>().presentCount == 2); // of the second day
}

TEST_CASE_FIXTURE(Running, "a deck and a profile take only the player's own cards, and a refusal changes nothing")
{
    Become("veteran");
    // Must outlive the test's checks, because card and own are references into it.
    const UserInfoResponseData info = Info();
    const UserCardModel& card = *info.changes->user_card.front();
    const std::string& own = card.userCardId;
    const std::string before = Everything();
    constexpr server::Code fine{};

    // In turn: the same card twice, a card that isn't the player's, six places instead of five,
    // and a deck number that doesn't exist.
    for (const auto& [deckNo, cards] : std::vector<std::pair<int, std::vector<std::string>>>{
             {1, {own, own}}, {1, {"another's"}}, {1, {own, "", "", "", "", ""}}, {99, {own}}})
        CHECK(Try<DeckUpdateRequest>({.deckNo = deckNo, .name = "新しい名前", .userCardIds = cards}) != fine);
    CHECK(Try<ProfileEditSupportCardRequest>({.userCardId = "another's"}) != fine);
    CHECK(Try<ProfileEditCardRequest>({.profileCardImageIds = {card.imageId, 1}}) != fine);
    CHECK(Everything() == before);

    const auto shorter = Ask<DeckUpdateRequest>({.deckNo = 3, .name = "ひとり", .userCardIds = {own}});
    // A short list is filled up with empty places to five. Deck numbers begin at 1, so deck 3 is
    // at index 2.
    CHECK(shorter.user_deck.at(2)->userCardIds == std::vector<std::string>{own, "", "", "", ""});
}

TEST_CASE_FIXTURE(Running, "a profile shows the emblem that was chosen last, and only one that the player has")
{
    using Titles = std::vector<std::string>;
    Become("veteran", R"(set user_boyfriend {"boyfriendMembers": ["1011-101", "1022-102", "1051-105"]})");
    // One emblem that the player lacks spoils the whole list, and so does a repeated one in the
    // next line.
    CHECK(Try<EmblemUpdateRequest>({.emblemIds = "1051,1012"}) != server::Code(0));
    CHECK(Try<EmblemUpdateRequest>({.emblemIds = "1051,1051"}) != server::Code(0));
    CHECK(Ask<EmblemUpdateRequest>({.emblemIds = "1051"}).changes->user.id == client.playerId);
    // The chosen emblem moves to the front and the others keep their order.
    CHECK(Ask<ProfileInfoRequest>().user_boyfriend.boyfriendMembers == Titles{"1051-105", "1011-101", "1022-102"});
}

TEST_CASE_FIXTURE(Running, "a member who is no longer chosen leaves my page")
{
    Become("veteran");
    // The second choice leaves out 101, so adding to the first choice instead of replacing it
    // would be noticed.
    for (const std::vector<int>& chosen : {std::vector{101, 102}, {102}})
        CHECK(Ask<UserMemberSelectRequest>({.displayMemberIds = chosen}).changes->user.displayMemberIds == chosen);
}

TEST_CASE_FIXTURE(Running, "a piece of news is found by the id in the list")
{
    Become("beginner");
    // Copied, since the answer is gone after this line. The second entry is taken, so a lookup
    // that just returned the first would fail.
    const InformationModel listed = Ask<NewsInformationListRequest>().information.at(1);
    const auto found = Ask<NewsInformationDetailRequest>({.hashedId = listed.miscInformationId}).information;
    REQUIRE(found.size() == 1);
    CHECK(found.front().content == listed.content);
    CHECK(Try<NewsInformationDetailRequest>({.hashedId = "none"}) != server::Code(0));
}

TEST_CASE_FIXTURE(Running, "news that are over or still to come do not count as unread")
{
    Become("beginner");
    const auto hasHalfTime = [&]
    {
        return std::ranges::count(Ask<NewsInformationListRequest>().information, "901-half",
                                  &InformationModel::miscInformationId) == 1;
    };
    // The same entry is absent on the first day, listed on day 5 and gone on day 8, which covers
    // both ends of its time.
    CHECK_FALSE(hasHalfTime());
    SetClock(5);
    CHECK(hasHalfTime());
    SetClock(8);
    CHECK_FALSE(hasHalfTime());
}
