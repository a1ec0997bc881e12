/*
 * Chooses the page that follows a battle from the flags in its model and the kind of its stage. A
 * refusal by the server is looked at first, then a branch battle, then a retire; what remains
 * leads to the result page.
 */
#include "battle/BattleExit.h"

#include "api/userdata/Store.h"
#include "api/userdata/UserLoveRoute.h"
#include "battle/Battle.h"
#include "battle/QuestInGameUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/LoveRoute.h"

namespace
{
/// Each branch battle of a route has its story, and the first is the success.
BattleExit AfterWonBranch(const BattleInfo& stage)
{
    const auto reached = Store<UserLoveRoute>().GetByMemberId(stage.memberId);
    const DTOLoveRoute* route =
        reached ? Master<LoveRouteMasterAccessor>().Find(stage.memberId).Find(reached->releasedLoveRouteId) : nullptr;
    if (route)
    {
        const auto battles = QuestInGameUtil::CreateIntListFromString(route->branchBattleId, false);
        const auto stories = QuestInGameUtil::CreateIntListFromString(route->branchStoryId, false);
        // Stops at the end of the shorter list, so a battle without a story leads to the member's
        // page. With battles 11 and 12 and stories 21 and 22, battle 12 gives story 22 and
        // `isSuccess` false.
        for (std::size_t i = 0; i < std::min(battles.size(), stories.size()); i++)
            if (battles[i] == stage.battleId)
                return {BattleExit::Page::Story, stories[i], i == 0};
    }
    return {BattleExit::Page::MemberMain};
}
} // namespace

BattleExit BattleExit::Of(const Battle& battle)
{
    const QuestInGameModelManager& model = battle.model;
    // Comes first because `isClear` can still be set when the server refuses the end of a won
    // battle.
    if (model.isRefused)
        return {model.isEventOver() ? Page::MyPage : Page::Previous};
    if (battle.input.stageType == BattleStageType::Branch)
        return model.isClear ? AfterWonBranch(battle.input) : BattleExit{Page::MemberMain};
    return {model.isRetire ? Page::Previous : Page::Result};
}
