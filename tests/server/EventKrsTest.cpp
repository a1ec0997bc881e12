/*
 * Plays the courting event through its days: a first half up to the evening of the 4th, a break, a
 * second half from the 5th, and results on the 7th. Courting prepares a player with script lines
 * and sends the skip requests; the tests then move the clock and check hearts, dates, stories and
 * rewards. In the second half the destiny choice has to come before quests can be started. Several
 * tests turn the clock back on purpose, to see that nothing is lost or paid twice.
 */
#include "api/endpoints/EventHistoryRequests.h"
#include "api/endpoints/EventKrsBattleRequests.h"
#include "api/endpoints/EventKrsDuoChanceRequests.h"
#include "api/endpoints/EventKrsRequests.h"
#include "tests/support/Running.h"
#include "world/server/subjects/Story.h"

using server::Code;

namespace
{
constexpr int krsEvent = 901;
constexpr int krsMember = 101;
constexpr int hardQuest = 10113;
constexpr int hardDate = 10143;
constexpr int specialDate = 10151;

struct Courting : Running
{
    // The given lines follow the shared ones, one instruction to a line. 99 of item 90101, which
    // the skips consume, and 900 stamina keep the tests from failing for want of either.
    void Begin(const std::string& lines)
    {
        SetClock(1);
        Become("veteran", "stamina 900\ngive 9-90101-99-901\n" + lines);
    }

    // The type of the post is taken from the request, so one function serves quests, dates and
    // special dates alike. One item is offered for each skip.
    template<class Request>
    static auto Skips(int battleId, int times)
    {
        decltype(Request::requestBody) post;
        post.eventId = krsEvent;
        post.memberId = krsMember;
        post.battleId = battleId;
        post.deckNo = 1;
        post.consumeItem = {.itemId = 90101, .quantity = times};
        return post;
    }

    template<class Request>
    auto Skip(int battleId, int times)
    {
        return Ask<Request>(Skips<Request>(battleId, times));
    }

    template<class Request>
    Code TrySkip(int battleId, int times)
    {
        return Try<Request>(Skips<Request>(battleId, times));
    }
};
} // namespace

TEST_CASE_FIXTURE(Courting, "quests fill a heart and earn dates; the next day begins anew")
{
    Begin("courts 901 101\ndates 901 101 50 0 0");
    // One quest gives 30 points, as the next day shows. Eleven would give 330, but the heart stops
    // at 40. The date gauge does not stop: 50 + 330 = 380, which makes three dates and leaves 80.
    const auto full = Skip<EventKrsBattleQuestSkipRequest>(hardQuest, 11);
    CHECK(full.event_krs_user_emotion.at(0)->emotionPoint == 40);
    CHECK(full.event_krs_user_relationship.at(0)->relationshipId == 2);
    CHECK(full.event_battle_result.afterDateGuage == 80);
    CHECK(full.event_battle_result.afterDateRemainCount == 3);
    Skip<EventKrsBattleQuestSkipRequest>(hardQuest, 1);
    CHECK(Holds("9-90103") == 1);

    SetClock(2);
    // The second day has its own schedule: 30 points and relationship 1 show that neither the full
    // heart nor its relationship was carried over.
    const auto anew = Skip<EventKrsBattleQuestSkipRequest>(hardQuest, 1);
    CHECK(anew.event_krs_user_emotion.at(0)->emotionPoint == 30);
    CHECK(anew.event_krs_user_relationship.at(0)->scheduleId == 2);
    CHECK(anew.event_krs_user_relationship.at(0)->relationshipId == 1);
}

TEST_CASE_FIXTURE(Courting, "dates stop where the special date begins, which lasts its time")
{
    // Five dates are left and the gauge of the special date stands at 50, which two hard dates
    // fill; the tests below start at 90, where one is enough.
    Begin("courts 901 101\ndates 901 101 0 5 50");
    CHECK(TrySkip<EventKrsBattleSpecialdateSkipRequest>(specialDate, 1) == Code::EventOver);
    // Three dates would run past the start of the special one, so the request is refused as a
    // whole. None is used up: the two that follow leave 5 - 2 = 3.
    CHECK(TrySkip<EventKrsBattleDateSkipRequest>(hardDate, 3) == Code::Impossible);
    const auto dates = Skip<EventKrsBattleDateSkipRequest>(hardDate, 2);
    CHECK(dates.occurSpecialdate);
    CHECK(dates.event_krs_user_member.at(0)->dateRemainCount == 3);
    // Three dates are left, but none can be had while the special date is open.
    CHECK(TrySkip<EventKrsBattleDateSkipRequest>(hardDate, 1) == Code::Impossible);
    Skip<EventKrsBattleSpecialdateSkipRequest>(specialDate, 2);
    CHECK(Holds("9-90104") == 2);

    // doctest runs the test once for each subcase, and each governs just the statement after it.
    // So the check at the end is made once after the time has run out and once after giving up.
    SUBCASE("it runs out")
    SetClock(1, "10:31");
    SUBCASE("it is given up")
    Ask<EventKrsBattleSpecialdateRetireRequest>({.eventId = krsEvent, .memberId = krsMember});
    CHECK(TrySkip<EventKrsBattleSpecialdateSkipRequest>(specialDate, 1) == Code::EventOver);
}

TEST_CASE_FIXTURE(Courting, "a special date lasts no longer than its half")
{
    Begin("courts 901 101\ndates 901 101 0 5 90");
    // Ten minutes before the half closes at 23:00, so the expiry is set to the last second of the
    // half.
    SetClock(4, "22:50");
    const auto last = Skip<EventKrsBattleDateSkipRequest>(hardDate, 1);
    CHECK(last.event_krs_user_member.at(0)->specialdateExpireAt == "2026-06-04 22:59:59");
}

TEST_CASE_FIXTURE(Courting, "a special date that comes too late for its half waits for the next one")
{
    Begin("courts 901 101\ndates 901 101 0 5 90");
    SetClock(4, "22:58");
    Ask<EventKrsBattleDateStartRequest>(
        {.eventId = krsEvent, .memberId = krsMember, .deckNo = 1, .battleId = hardDate});
    SetClock(4, "23:02");
    // The date may still be ended in the break, but it opens no special date there, since the half
    // it would belong to is over.
    CHECK_FALSE(Ask<EventKrsBattleDateEndRequest>({.eventId = krsEvent,
                                                   .memberId = krsMember,
                                                   .battleId = hardDate,
                                                   .isBattleClear = 1,
                                                   .turn = 3,
                                                   .survivedNumber = 5})
                    .occurSpecialdate);

    SetClock(5);
    // The second half needs this choice first. After it a single date is enough, so the gauge
    // filled before the break was kept.
    Ask<EventKrsMemberDestinyChoiceRequest>({.eventId = krsEvent, .memberId = krsMember});
    CHECK(Skip<EventKrsBattleDateSkipRequest>(hardDate, 1).occurSpecialdate);
}

TEST_CASE_FIXTURE(Courting, "a quest that began before the break counts for its day, and none begins in it")
{
    Begin("courts 901 101");
    // After the dates line of the first test this quest could be skipped; with the courts line
    // alone it is refused, so it is started and ended below.
    CHECK(TrySkip<EventKrsBattleQuestSkipRequest>(hardQuest, 1) == Code::Impossible);
    SetClock(4, "22:58");
    const EventMemberBattleStartPostData start{
        .eventId = krsEvent, .memberId = krsMember, .battleId = hardQuest, .deckNo = 1};
    Ask<EventKrsBattleQuestStartRequest>(start);
    SetClock(4, "23:02");
    const auto end = Ask<EventKrsBattleQuestEndRequest>({.eventId = krsEvent,
                                                         .memberId = krsMember,
                                                         .battleId = hardQuest,
                                                         .isBattleClear = 1,
                                                         .turn = 3,
                                                         .survivedNumber = 5});
    // Schedule 4 is the day on which the quest began, although it ended after 23:00.
    CHECK(end.event_krs_user_emotion.at(0)->scheduleId == 4);
    CHECK(end.event_krs_user_battle_quest.at(0)->clearBattleIds == std::vector{hardQuest});
    CHECK(Try<EventKrsBattleQuestStartRequest>(start) == Code::EventOver);

    SetClock(5);
    // The same start is refused in the break, refused on the 5th before the destiny choice, and
    // accepted at the end of the test, once the choice is made.
    CHECK(Try<EventKrsBattleQuestStartRequest>(start) == Code::EventOver);
    CHECK(Try<EventKrsMemberChoiceRequest>({.eventId = krsEvent, .memberId = 104}) == Code::EventOver);
    CHECK(Ask<EventKrsMemberDestinyChoiceRequest>({.eventId = krsEvent, .memberId = krsMember})
              .secondHalfPrologueStoryId == 2);
    // The destiny choice cannot be moved to another man once it is made.
    CHECK(Try<EventKrsMemberDestinyChoiceRequest>({.eventId = krsEvent, .memberId = 104}) == Code::EventOver);
    Ask<EventKrsBattleQuestStartRequest>(start);
}

TEST_CASE_FIXTURE(Courting, "the duo chance needs three hearts, is ranked once, and only its best rank makes lovers")
{
    // The numbers are the points of three hearts. A heart is full at 40, so the third lacks 10,
    // and neither a start nor a pick is accepted.
    Begin("courts 901 101 40 40 30");
    const EventKrsDuoChanceStartPostData start{.eventId = krsEvent, .memberId = krsMember, .scheduleId = 1};
    EventKrsDuoChanceProgressPostData pick{
        .eventId = krsEvent, .memberId = krsMember, .scheduleId = 1, .choiceEffectId = 3};
    CHECK(Try<EventKrsDuoChanceStartRequest>(start) == Code::Impossible);
    CHECK(Try<EventKrsDuoChanceProgressRequest>(pick) == Code::Impossible);

    // Prepare adds to what is there: 30 + 10 fills the third heart, and the zeros leave the others
    // as they are.
    Prepare("courts 901 101 0 0 10");
    Ask<EventKrsDuoChanceStartRequest>(start);
    Ask<EventKrsDuoChanceProgressRequest>(pick);
    Ask<EventKrsDuoChanceProgressRequest>(pick);
    // The third pick ends the chance and ranks it. Rank 2 is not the best, so no relationship
    // comes with the answer.
    const auto last = Ask<EventKrsDuoChanceProgressRequest>(pick);
    CHECK(last.event_krs_user_duo_chance.at(0)->clearRank == 2);
    CHECK(last.event_krs_user_relationship.empty());
    // Starting again is accepted, but a pick is not, so the rank cannot be improved.
    Ask<EventKrsDuoChanceStartRequest>(start);
    CHECK(Try<EventKrsDuoChanceProgressRequest>(pick) == Code::Impossible);
}

TEST_CASE_FIXTURE(Courting, "the first half's ranking is paid once, also without a destiny choice")
{
    Begin("courts 901 101\npoints 901 9000000 101");
    const int gems = Holds("1-101001");
    SetClock(4, "23:30");
    Ask<EventKrsUserCheckRequest>({.eventId = krsEvent});
    CHECK(Holds("1-101001") == gems);
    SetClock(7, "16:00");
    // Two visits and 3000 gems in all: the second pays nothing. On the evening of the 4th, with
    // the half already closed, nothing was paid yet.
    for (int visit = 0; visit < 2; ++visit)
        Ask<EventKrsUserCheckRequest>({.eventId = krsEvent});
    CHECK(Holds("1-101001") == gems + 3000);
}

TEST_CASE_FIXTURE(Courting, "the final rewards wait for the proposal and come once; the emblem comes with the results")
{
    Begin("courts 901 101\npoints 901 9000000 101");
    SetClock(5);
    Ask<EventKrsMemberDestinyChoiceRequest>({.eventId = krsEvent, .memberId = krsMember});
    SetClock(7, "14:00");
    CHECK(Try<EventKrsResultConfirmRequest>({.eventId = krsEvent}) == Code::Impossible);

    SetClock(7, "16:00");
    const int gems = Holds("1-101001");
    const int medals = Holds("8-8002");
    // The epilogue is reported as read before the result is confirmed. That must pay no gems,
    // while the emblem does not wait for the confirmation.
    Ask<EventKrsUserCheckRequest>({.eventId = krsEvent, .isReadEpilogue = true});
    CHECK(Holds("1-101001") == gems);
    CHECK(Info().user_boyfriend.boyfriendMembers == std::vector<std::string>{"1011-101"});
    CHECK(Ask<EventKrsResultConfirmRequest>({.eventId = krsEvent}).epilougeStoryId == 5); // with the chosen one
    Ask<EventKrsUserCheckRequest>({.eventId = krsEvent}); // from a game that was closed during the epilogue
    CHECK(Holds("8-8002") == medals + 30);
    // A second report after the medals have come: they must stay at 30, while the gems reach 3000.
    Ask<EventKrsUserCheckRequest>({.eventId = krsEvent, .isReadEpilogue = true});
    CHECK(Holds("1-101001") == gems + 3000);
    CHECK(Holds("8-8002") == medals + 30);
}

TEST_CASE_FIXTURE(Courting, "the last night belongs to the chosen man, also for who read it when all men shared one")
{
    for (const auto [memberId, storyId] : {std::pair{101, 5}, {104, 6}, {105, 7}})
    {
        CAPTURE(memberId);
        Begin(fmt::format("courts 901 {}", memberId));
        SetClock(7, "16:00");
        CHECK(Try<EventKrsResultConfirmRequest>({.eventId = krsEvent}) ==
              Code::Impossible); // he was not chosen for good
        // The clock goes back into the second half for the choice; after it the confirmation that
        // was just refused succeeds.
        SetClock(5);
        Ask<EventKrsMemberDestinyChoiceRequest>({.eventId = krsEvent, .memberId = memberId});
        SetClock(7, "16:00");
        CHECK(Ask<EventKrsResultConfirmRequest>({.eventId = krsEvent}).epilougeStoryId == storyId);

        constexpr int shared = 9;
        // Leaves only the shared story in the state. The call of Info is made for its effect: it
        // has to add the man's own story behind the shared one, not replace it.
        Act([](server::Call& call)
            { call.EventState<server::EventStories>(krsEvent).event_user_story.releasedStoryIds = {shared}; });
        Info();
        CHECK(Ask<EventHistoryInfoRequest>({.eventId = krsEvent}).event_user_story.releasedStoryIds ==
              std::vector{shared, storyId});
    }
}

TEST_CASE_FIXTURE(Courting, "who looked at the results while the clock was ahead still earns his emblem")
{
    Begin("courts 901 101");
    SetClock(5);
    Ask<EventKrsMemberDestinyChoiceRequest>({.eventId = krsEvent, .memberId = krsMember});
    const auto emblemsOn = [&](int day)
    {
        SetClock(day, "16:00");
        Ask<EventKrsUserCheckRequest>({.eventId = krsEvent, .isReadEpilogue = true});
        return Info().user_boyfriend.boyfriendMembers;
    };
    // Day 8 is looked at before any points exist, then the clock returns to day 6. The empty
    // result must not be remembered as final, or the points prepared next would earn nothing on
    // day 7.
    CHECK(emblemsOn(8).empty());
    CHECK(emblemsOn(6).empty());
    Prepare("points 901 9000000 101");
    CHECK(emblemsOn(7) == std::vector<std::string>{"1011-101"});
}

TEST_CASE_FIXTURE(Courting, "the emblem is also his who comes back when the event is long gone")
{
    Begin("courts 901 101\npoints 901 9000000 101");
    SetClock(5);
    Ask<EventKrsMemberDestinyChoiceRequest>({.eventId = krsEvent, .memberId = krsMember});
    SetClock(40);
    // Info alone has to bring the emblem; no request of the event is sent after the choice.
    CHECK(Info().user_boyfriend.boyfriendMembers == std::vector<std::string>{"1011-101"});
}

TEST_CASE_FIXTURE(Courting, "no ticket is spent on a photo that is not left, and a keyword pays once")
{
    Begin("give 9-90103-13-901");
    // Thirteen tickets are held, so the refusal comes from the photos and not from a lack of
    // tickets.
    CHECK(Try<EventKrsCollectionphotoDrawRequest>(
              {.eventId = krsEvent, .consumeItem = {.itemId = 90103, .quantity = 13}}) == Code::LimitReached);
    // The player holds 99 of this item, but it is not the one that pays for photos.
    CHECK(Try<EventKrsCollectionphotoDrawRequest>(
              {.eventId = krsEvent, .consumeItem = {.itemId = 90101, .quantity = 1}}) == Code::Impossible);
    CHECK(Holds("9-90103") == 13);

    const int gems = Holds("1-101001");
    // The second answer is accepted as well but adds nothing: 100 gems, not 200.
    for (int time = 0; time < 2; ++time)
        Ask<EventKrsPromotionAnswerRequest>({.eventId = krsEvent, .answer = "ほしあかり"});
    CHECK(Holds("1-101001") == gems + 100);
}
