/*
 * Checks the rules that events share: when they may be entered, what a visit brings, how points
 * are earned and rewarded, and how photos are drawn. Most tests call the server's functions
 * directly within Act instead of sending requests, so they can look at intermediate values and
 * refusals. Participant supplies a beginner with known stamina, a way to catch a refusal and the
 * stage for the point sums. The expected numbers depend on the order of steps, as points, items
 * and the clock carry over within a test.
 */
#include "api/endpoints/EventHistoryRequests.h"
#include "masterdata/tables/EventSmrQuestStage.h"
#include "tests/support/Running.h"
#include "world/server/shared/Events.h"
#include "world/server/shared/Growth.h"

using namespace server;

namespace
{

constexpr int ranking = 901; // play ends on day 6 at 22:59:59, its pages close after day 14
constexpr int memories = 903;
constexpr int skipTicket = 90301;
constexpr int specialTicket = 90302;

struct Participant : Running
{
    Participant() { Become("beginner", "level 20\nstamina 100"); }

    // Runs the action and turns a Refusal into its code; a zero Code means that nothing was
    // refused. The catch lies inside the callback, so a Refusal doesn't pass through Act, while
    // other exceptions do.
    Code RefusalOf(const std::function<void(Call&)>& action)
    {
        Code code{};
        Act(
            [&](Call& call)
            {
                try
                {
                    action(call);
                }
                catch (const Refusal& refusal)
                {
                    code = refusal.code;
                }
            });
        return code;
    }

    static Stage FirstStage() // 5 stamina, 80 points
    {
        return EventStage(*Master<EventSmrQuestStageMasterAccessor>().Find(memories, 101), memories, 0, 1);
    }
};

} // namespace

TEST_CASE_FIXTURE(Participant, "play ends first, then a battle's grace, then the pages; each is refused in its own way")
{
    // An empty Code stands for admission. At 23:05 play is over but a battle may still be ended,
    // and at 23:10 that is too late as well. On day 15 play is answered with Closed instead of
    // EventOver, whereas the battle's end keeps its own code.
    const struct
    {
        int day;
        const char* time;
        Code play, battleEnd, pages;
    } moments[] = {
        {6, "22:59", {}, {}, {}},
        {6, "23:05", Code::EventOver, {}, {}},
        {6, "23:10", Code::EventOver, Code::BattleTooLate, {}},
        {15, "00:00", Code::Closed, Code::BattleTooLate, Code::Closed},
    };
    for (const auto& moment : moments)
    {
        CAPTURE(moment.time);
        SetClock(moment.day, moment.time);
        const auto entering = [&](During during)
        { return RefusalOf([&](Call& call) { EnterEvent(call, ranking, EventKind::Krs, during); }); };
        CHECK(entering(During::Play) == moment.play);
        CHECK(entering(During::BattleEnd) == moment.battleEnd);
        CHECK(entering(During::Pages) == moment.pages);
    }
    // The clock stands at day 15, when event 903 is still running, so it is the wrong kind that is
    // refused.
    CHECK(RefusalOf([](Call& call) { EnterEvent(call, memories, EventKind::Krs); }) == Code::Impossible);
}

TEST_CASE_FIXTURE(Participant,
                  "a visit brings one login bonus a day, the prologue once, and the epilogue with the results")
{
    int statusId = 0;
    std::vector<int> bonusIds;
    // Captures statusId and bonusIds by reference, so the next visit goes on with the status that
    // the last one left. The result is prologue, epilogue and the number of 90302 held.
    const auto visit = [&](int day)
    {
        SetClock(day, "16:00");
        DueStory due;
        Act(
            [&](Call& call)
            {
                const DTOEvents& event = EnterEvent(call, memories);
                GiveLoginBonus(call, event, bonusIds);
                due = AdvanceStatus(call, event, statusId);
            });
        return std::tuple(due.prologueStoryId, due.epilougeStoryId, Holds("9-90302"));
    };
    CHECK(visit(1) == std::tuple(1, 0, 1));
    CHECK(visit(1) == std::tuple(0, 0, 1));
    // The second bonus adds two to the one from day 1, although days were missed in between.
    CHECK(visit(5) == std::tuple(0, 0, 3));
    CHECK(visit(22) == std::tuple(0, 90, 3));
    CHECK(visit(23) == std::tuple(0, 0, 3));
}

TEST_CASE_FIXTURE(Participant, "a point reward comes once, and that of a term for the points of that term")
{
    const int coins = Holds("4-1001");
    // One point short of the first reward at 300.
    Prepare("points 903 299");
    CHECK(Holds("4-1001") == coins);
    Prepare("points 903 201"); // the term's 300 and the event's 500
    CHECK(Holds("4-1001") == coins + 5000);
    Prepare("points 903 1");
    SetClock(11);
    // The second term counts from zero. 299 is one short of its reward, though the event's own sum
    // is already 500 + 1 + 299 = 800.
    Act([](Call& call) { CHECK(AddPoints(call, memories, 0, 299).afterSecondTermPoint == 299); });
    CHECK(Holds("4-1001") == coins + 5000);
    SetClock(21, "23:05"); // a battle that began within the term
    Act([](Call& call) { AddPoints(call, memories, 0, 1); });
    CHECK(Holds("4-1001") == coins + 7000);
}

TEST_CASE_FIXTURE(Participant, "cards and badges raise the points; a special ticket adds its own, and costs no stamina")
{
    Prepare("give 9-90301-5-903|9-90302-20-903|9-90111-7-901|2-10131-3");
    Act(
        [](Call& call)
        {
            CHECK(BonusRate(call, ranking, 101) >= BonusRate(call, ranking, 104) + 7);
            const int rate = BonusRate(call, memories);
            REQUIRE(rate >= 30);

            const auto plain =
                EarnPoints(call, FirstStage(), SkipEventBattle(call, FirstStage(), 1, {{}, skipTicket, 2}));
            CHECK(plain.baseStageEventPoint == 160);
            // Two skips of 80 points make 160, and the bonus on top is rounded down: a rate of 33
            // adds 52, not 52.8. The stamina falls by 2 * 5.
            CHECK(plain.afterPoint == 160 + 160 * rate / 100);
            CHECK(Stamina(call) == 90);

            const Wins wins = SkipEventBattle(call, FirstStage(), 1, {{}, specialTicket, 1});
            const auto special = EarnPoints(call, FirstStage(), wins, 10);
            CHECK(special.addSpacialSkipEventPoint == 40);
            // The ticket's 40 points stay outside the bonus, while the 10 passed to EarnPoints
            // raises the rate for the 80. With a rate of 30 that makes 120 + 32 = 152.
            CHECK(special.afterPoint - special.beforePoint == 120 + 80 * (rate + 10) / 100);
            CHECK(Stamina(call) == 90);
        });
    // 19 special tickets are left, so eleven are refused as too many at once and not for want of
    // tickets. A negative number and an item that is no ticket fail alike.
    for (const ConsumeItemModel tickets :
         {ConsumeItemModel{{}, specialTicket, 11}, {{}, specialTicket, -1}, {{}, 90304, 1}})
        CHECK(RefusalOf([&](Call& call) { SkipEventBattle(call, FirstStage(), 1, tickets); }) == Code::Impossible);
}

TEST_CASE_FIXTURE(Participant, "no photo is drawn twice, and the history keeps them in their order")
{
    std::vector<int> drawn;
    Act(
        [&](Call& call)
        {
            // DrawPhoto returns 0 when no photo is left, and the loop relies on that to end.
            while (const int id = DrawPhoto(call, ranking))
                drawn.push_back(id);
        });
    CHECK(std::set(drawn.begin(), drawn.end()).size() == 12);
    const auto history = Ask<EventHistoryInfoRequest>({{}, ranking});
    CHECK(history.event_user_collection_photo.eventId == ranking);
    // Compares with the order of drawing, so a sorted history would fail.
    CHECK(history.event_user_collection_photo.collectionPhotoIds == drawn);
}
