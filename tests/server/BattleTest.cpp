/*
 * Plays love, material and branch battles through the server's requests and checks what they cost,
 * pay and unlock. The fixture makes a player with known stamina and routes, and its helpers join
 * the start and the end of a battle, since an end is accepted only for the battle that is open.
 * Cases that need refusals send the two requests by themselves.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/BattleRequests.h"
#include "tests/support/Running.h"
#include "world/server/shared/Goods.h"
#include "world/server/shared/Growth.h"
#include "world/server/shared/Holdings.h"
#include "world/server/shared/Invented.h"

using server::Code;
using server::Reason;

namespace
{

constexpr int haru = 101;
constexpr int secondStage = 101011; // 10 stamina; its missions: Haru in the deck, 8 turns, nobody falls
constexpr int inkForLove = 1011;    // a material stage, with more drops on Mondays
constexpr int success = 0;

struct Fighter : Running
{
    // 100 stamina pay for ten battles at 10 each, so the stamina checks below count the battles
    // started.
    Fighter() { Become("beginner", "level 20\nstamina 100\nroutes 101 4"); }

    int Stamina()
    {
        int stamina = 0;
        Act([&](server::Call& call) { stamina = server::Stamina(call); });
        return stamina;
    }

    // The end names the battle of the start. A caller may pass its own start, for example one with
    // a borrowed card.
    BattleLoveEndResponse WinLove(int turn, int survivors, BattleLoveStartPost start = {{}, secondStage, haru, 1})
    {
        Ask<BattleLoveStartRequest>(start);
        return Ask<BattleLoveEndRequest>({{}, start.battleId, haru, 1, turn, survivors});
    }

    // A lost fight reports 0 survivors, a won one all five.
    BattleMaterialEndResponse FightForInk(int isWon = 1)
    {
        Ask<BattleMaterialStartRequest>({{}, inkForLove, 1});
        return Ask<BattleMaterialEndRequest>({{}, inkForLove, isWon, 3, 5 * isWon});
    }
};

// Looks for the reason and not for the goods, so the checks do not depend on what a stage pays.
bool Pays(const BaseYarboResponse& answer, Reason reason)
{
    return std::ranges::count(answer.changes->reward, std::to_underlying(reason), &RewardModel::reasonId) > 0;
}

} // namespace

TEST_CASE_FIXTURE(Fighter, "a win is paid each time, its first clear once, and its missions once all three are done")
{
    // 9 turns miss the limit of 8, so missions 1 and 3 are cleared and 2 stays open.
    const auto first = WinLove(9, 5);
    CHECK(Stamina() == 90);
    CHECK(first.clearMissions == std::vector{1, 3});
    CHECK(first.user_battle_love.at(0)->battleId == secondStage);
    CHECK(first.user_battle_status.isPlaying == 0);
    CHECK(first.changes->user_card.size() == 5);
    CHECK(first.changes->user_card.at(0)->experience == 200);
    CHECK(Pays(first, Reason::BattleFirstClear));
    CHECK(!Pays(first, Reason::BattleMissionClear));

    // Only the newly cleared mission is reported. One fighter falls here, but mission 3 stays done
    // from the first win, so all three are complete and the reward is paid.
    const auto second = WinLove(8, 4);
    CHECK(second.clearMissions == std::vector{2});
    CHECK(!Pays(second, Reason::BattleFirstClear));
    CHECK(Pays(second, Reason::BattleMissionClear));

    // This win meets all three missions again, yet only the ordinary pay is left.
    const auto third = WinLove(1, 5);
    CHECK(Pays(third, Reason::Quest));
    CHECK(!Pays(third, Reason::BattleMissionClear));
}

TEST_CASE_FIXTURE(Fighter, "only the battle that is open can be ended, and only once")
{
    const BattleLoveEndPost win{{}, secondStage, haru, 1, 3, 5};
    CHECK(Try<BattleLoveEndRequest>(win) == Code::Impossible);

    Ask<BattleLoveStartRequest>({{}, secondStage, haru, 1});
    CHECK(Info().user_battle_status.isPlaying == 1);
    // Another battle and six survivors out of five are both refused. Neither closes the open
    // battle, as the next line still ends it.
    CHECK(Try<BattleLoveEndRequest>({{}, secondStage + 1, haru, 1, 3, 5}) == Code::Impossible);
    CHECK(Try<BattleLoveEndRequest>({{}, secondStage, haru, 1, 3, 6}) == Code::Impossible);
    // A defeat pays nothing but closes the battle, so the win sent after it comes too late.
    CHECK(Ask<BattleLoveEndRequest>({{}, secondStage, haru, 0, 3, 0}).changes->reward.empty());
    CHECK(Try<BattleLoveEndRequest>(win) == Code::Impossible);

    Ask<BattleLoveStartRequest>({{}, secondStage, haru, 1});
    CHECK(Ask<BattleLoveRetireRequest>().user_battle_status.isPlaying == 0);
    CHECK(Try<BattleLoveEndRequest>(win) == Code::Impossible);
    // Two starts cost 10 each. Defeat and retreat give nothing back, and the refused posts cost
    // nothing.
    CHECK(Stamina() == 80);
}

TEST_CASE_FIXTURE(Fighter, "a battle starts only when it was reached and can be paid")
{
    // None of these is open yet: the stages before them are not won, the deck is empty, or the
    // branch battle has not occurred.
    CHECK(Try<BattleLoveStartRequest>({{}, 101021, haru, 1}) == Code::Impossible);
    CHECK(Try<BattleLoveStartRequest>({{}, secondStage + 1, haru, 1}) == Code::Impossible);
    CHECK(Try<BattleLoveStartRequest>({{}, secondStage, haru, 2}) == Code::Impossible); // an empty deck
    CHECK(Try<BattleMaterialStartRequest>({{}, inkForLove + 1, 1}) == Code::Impossible);
    CHECK(Try<BattleBranchStartRequest>({{}, 1011, haru, 1}) == Code::Impossible);
    WinLove(3, 5);
    FightForInk();
    // Winning a stage opens the next one. Both starts succeed in a row, so a battle still open
    // does not block another.
    CHECK(Try<BattleLoveStartRequest>({{}, secondStage + 1, haru, 1}) == Code(success));
    CHECK(Try<BattleMaterialStartRequest>({{}, inkForLove + 1, 1}) == Code(success));
    // One point less than the price of 10.
    Prepare("stamina 9");
    CHECK(Try<BattleLoveStartRequest>({{}, secondStage, haru, 1}) == Code::Lacking);
}

TEST_CASE_FIXTURE(Fighter, "a borrowed card brings support points and takes the last slot, once a day for each lender")
{
    BattleLoveStartPost start{{}, secondStage, haru, 1};
    // Called again after the change of day, because it fills start with the lender and the card
    // offered at that time.
    const auto borrow = [&](server::Call& call)
    {
        const server::InventedPlayer lender(call, 1);
        start.supportUserId = lender.user.id;
        start.supportCardId = lender.card.cardId;
    };
    Act(borrow);
    BattleLoveStartPost stranger = start, otherCard = start;
    stranger.supportUserId = "nobody";
    ++otherCard.supportCardId;
    // The lender must exist, and the card must be the one that this lender offers.
    CHECK(Try<BattleLoveStartRequest>(stranger) != Code(success));
    CHECK(Try<BattleLoveStartRequest>(otherCard) != Code(success));

    const auto won = WinLove(3, 5, start);
    CHECK(Holds("4-408001") == 10);
    // The borrowed card has the fifth slot, so only four of the player's own cards gain
    // experience.
    CHECK(won.changes->user_card.size() == 4);
    CHECK(won.changes->user_battle_support_counter.supportUserIds == std::vector{start.supportUserId});
    CHECK(Try<BattleLoveStartRequest>(start) == Code::LimitReached);

    SetClock(2, "00:00");
    Act(borrow);
    CHECK(Ask<BattleLoveStartRequest>(start).support_card.cardId == start.supportCardId);
}

TEST_CASE_FIXTURE(Fighter,
                  "material quests count wins and skips until midnight, and drop more on their attribute's day")
{
    Prepare("give 4-1002-10");
    const int ink = Holds("4-1011");
    // A skip needs an earlier win of the same stage.
    CHECK(Try<BattleMaterialSkipRequest>({{}, inkForLove, 1, 1}) == Code::Impossible);
    // The defeat leaves the counter and the ink alone but costs its stamina.
    FightForInk(0);
    CHECK(FightForInk().user_battle_material_counter.at(0)->clearCount == 1);
    CHECK(Holds("4-1011") == ink + 2); // the first day is a Monday

    const int tickets = Holds("4-1002");
    // One win and three skips would make four, and three a day are allowed. Two skips fill the day
    // exactly.
    CHECK(Try<BattleMaterialSkipRequest>({{}, inkForLove, 3, 1}) == Code::LimitReached);
    Ask<BattleMaterialSkipRequest>({{}, inkForLove, 2, 1});
    CHECK(Holds("4-1011") == ink + 6);
    CHECK(Holds("4-1002") == tickets - 2);
    // A defeat, a win and two skips at 10 each: 100 - 40 = 60.
    CHECK(Stamina() == 60);
    CHECK(Try<BattleMaterialStartRequest>({{}, inkForLove, 1}) == Code::LimitReached);

    // At midnight the counter is empty again. Tuesday brings one ink a win instead of two.
    SetClock(2, "00:00");
    FightForInk();
    CHECK(Holds("4-1011") == ink + 7);
}

TEST_CASE_FIXTURE(Fighter, "a branch battle is offered until it is won, and only the first of a route ends the route")
{
    // Battle 1012 leaves the cleared route at 10103, while 1011 moves it on to 10104.
    for (const auto& [battleId, storyId, clearedRouteId] : {std::tuple(1012, 101204, 10103), {1011, 101203, 10104}})
    {
        // Writes the route anew for each battle, so the hints collected by the first do not show
        // up in the second.
        Prepare(fmt::format(R"(set user_love_route [{{"memberId": 101, "releasedLoveRouteId": 10104, )"
                            R"("clearedLoveRouteId": 10103, "occurrencedBranchBattleId": {}, )"
                            R"("occurrencedBranchBattleHint": "1,3,4"}}])",
                            battleId));
        Ask<BattleBranchStartRequest>({{}, battleId, haru, 1});
        // Retreat keeps the battle on offer and marks it for another try.
        CHECK(Ask<BattleLoveRetireRequest>().user_love_route.at(0)->flagRetryBranchBattle == 1);

        Ask<BattleBranchStartRequest>({{}, battleId, haru, 1});
        const auto route = Ask<BattleBranchEndRequest>({{}, battleId, haru, 1, 4, 2}).user_love_route.at(0);
        // Both values must be 0: nothing is left to retry and no battle is waiting.
        CHECK(route->flagRetryBranchBattle + route->occurrencedBranchBattleId == 0);
        CHECK(route->clearedLoveRouteId == clearedRouteId);
        // The hint of the battle that occurred is moved to the collected ones.
        CHECK(route->clearedBattleHints == std::vector<std::string>{"1,3,4"});
        CHECK(Info().user_story_member.at(0)->releasedStoryIds.back() == storyId);
    }
}
