// The long stretches of a turning point: its talks, and its battle, which is not played.

#include "api/endpoints/BattleRequests.h"
#include "api/userdata/Store.h"
#include "api/userdata/UserLoveRoute.h"
#include "masterdata/Cells.h"
#include "masterdata/Master.h"
#include "masterdata/tables/LoveRoute.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/page/OpenPage.h"
#include "story/StoryUtil.h"
#include "tests/journeys/run/Verb.h"

namespace
{

Task<> Settle(int memberId, bool isClear)
{
    const int battleId = Store<UserLoveRoute>().GetByMemberId(memberId)->occurrencedBranchBattleId;
    BattleLoveStartPost start;
    start.memberId = memberId;
    start.battleId = battleId;
    start.deckNo = 1;
    BattleLoveEndPost end;
    end.memberId = memberId;
    end.battleId = battleId;
    end.isBattleClear = isClear;
    end.turn = 1;
    end.survivedNumber = 4;
    if (!(co_await BattleBranchStartRequest().Post(start)).ok || !(co_await BattleBranchEndRequest().Post(end)).ok)
        co_return;
    if (!isClear)
        co_return OpenPage(LoveMemberMainPageContext{.memberId = memberId});

    const int routeId = Store<UserLoveRoute>().GetByMemberId(memberId)->releasedLoveRouteId;
    const DTOLoveRoute* route = Master<LoveRouteMasterAccessor>().Find(memberId, routeId);
    const std::vector<int> battles = Cells::Ints(route->branchBattleId, '|');
    const auto way = static_cast<std::size_t>(std::ranges::find(battles, battleId) - battles.begin());
    const bool isSuccess = way == 0;
    StoryUtil::GoToStoryScene(StoryType::LOVE, memberId, Cells::Ints(route->branchStoryId, '|').at(way), 0,
                              MakePage(LoveMemberMainPageContext{.memberId = memberId,
                                                                 .shouldShowFailedStoryNotice = !isSuccess,
                                                                 .shouldShowSuccessStoryNotice = isSuccess}));
}

void Branch(Player&, const Step& step)
{
    Settle(static_cast<int>(step.Number(1)), step.Says(0, "won")).Forget();
}

void AnswerTalk(Player& player, const Step&)
{
    player.Do("wait Talk");
    for (int second = 0; second < 120 && !Screen::Find({"Hints"}); ++second)
    {
        if (Screen::Find({"Caret"}))
            for (const char* step : {"tap Input", "tap Answer1", "tap Send"})
                player.Do(step);
        player.Do("wait 1");
    }
    for (const char* step : {"wait 1", "tap Hints", "tap CloseTalk", "wait gone Talk"})
        player.Do(step);
}

const Verb verbs[]{{"branch", Branch}, {"answer-talk", AnswerTalk}};

} // namespace
