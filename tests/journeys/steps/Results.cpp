// The result page without a battle before it, and those of its views that no page opens yet.

#include "api/endpoints/BattleRequests.h"
#include "api/userdata/UserSupporter.h"
#include "result/page/InGameResultLayoutSceneController.h"
#include "result/popup/InGameResultStoryPopup.h"
#include "result/view/InGameResultBasicEffectView.h"
#include "result/view/UserLevelUpPerformanceViewController.h"
#include "shell/page/OpenPage.h"
#include "tests/journeys/run/Verb.h"

namespace
{

Task<> Settle(int battleId, int deckNo, bool isClear)
{
    BattleMaterialStartPost start{.battleId = battleId, .deckNo = deckNo};
    if (const auto lent = Store<UserSupporter>().GetByDeckNo(deckNo))
    {
        start.supportUserId = lent->support_user.userId;
        start.supportCardId = lent->support_user_card.cardId;
    }
    if (!(co_await BattleMaterialStartRequest().Post(start)).ok)
        co_return;
    const auto end = co_await BattleMaterialEndRequest().Post(
        {.battleId = battleId, .isBattleClear = isClear, .turn = 1, .survivedNumber = 4});
    OpenPage(InGameResultSceneContext{.stageType = BattleStageType::Material,
                                      .battleId = battleId,
                                      .deckNo = deckNo,
                                      .isClear = isClear,
                                      .responseMaterial = std::make_shared<BattleMaterialEndResponse>(end.body)},
             {.recordHistory = false});
}

void Result(Player&, const Step& step)
{
    if (step.Says(0, "level-up"))
        UserLevelUpPerformanceViewController::ShowUserLevelUpPerformance({29, 30, 30, 45, 2, 5}).Forget();
    else if (step.Says(0, "effect"))
        OpenView(LayoutOf<InGameResultBasicEffectView>::At(
                     "misc/prefabs/page/ingame_result/view/smr/smrgetraredropview_prefab"))
            .Forget();
    else if (step.Says(0, "story"))
        OpenPopup<InGameResultStoryPopup>(
            Ptr<InGameResultLayoutSceneController>(Tree::FindFirst<InGameResultLayoutSceneController>()), step.Word(1),
            step.Word(2))
            .Forget();
    else
        Settle(static_cast<int>(step.Number(1)), static_cast<int>(step.Number(2)), step.Says(0, "won")).Forget();
}

const Verb verbs[]{{"result", Result}};

} // namespace
