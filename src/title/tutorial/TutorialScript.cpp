/*
 * Holds what single tutorial rows do, chosen by row id. When a row ends, `RunAction` opens the
 * page its step is played on, built by `PageOf`; while a row observes, `Observe` is polled and
 * switches layers of the guide along the way. Ids that belong to the battle are passed to
 * `TutorialBattle`, whose false means the row is not its own. Pages that lead on to another carry
 * that one as their `nextScheduler`.
 */
#include "title/tutorial/TutorialScript.h"

#include "api/localsave/LocalSaveLove.h"
#include "api/userdata/Store.h"
#include "api/userdata/UserGachaRetry.h"
#include "api/userdata/UserInfo.h"
#include "masterdata/Constant.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/BattleLoveMember.h"
#include "masterdata/tables/LoveStory.h"
#include "result/page/InGameResultLayoutSceneController.h"
#include "rules/TutorialManager.h"
#include "shell/contexts/GachaContexts.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/contexts/QuestContexts.h"
#include "shell/contexts/StoryContexts.h"
#include "shell/contexts/TitleContexts.h"
#include "shell/page/OpenPage.h"
#include "title/tutorial/TutorialBattle.h"
#include "title/tutorial/TutorialController.h"

namespace
{

using Id = TutorialDefine::TutorialId;
constexpr int storyRewardShown = 802;

// The user data must be loaded: `user` is used without a test.
int Favorite()
{
    return Store<UserInfo>().user->favoriteMemberId;
}

/// Without such a story the way leads straight on.
SceneSchedulerPtr Story(int memberId, int episode, int number, SceneSchedulerPtr next)
{
    const DTOLoveStory* story = FirstWhere(Master<LoveStoryMasterAccessor>().All(memberId), [&](const DTOLoveStory& row)
                                           { return row.episode == episode && row.number == number; });
    // Returning `next` keeps the tutorial moving when the story is missing from the master data.
    if (!story)
    {
        LogError("member {} has no love story {}-{} for the tutorial", memberId, episode, number);
        return next;
    }
    // Kept out of the history, so that going back does not lead into a story already played.
    return MakePage(
        StorySceneContext{
            .nextScheduler = std::move(next), .storyType = StoryType::LOVE, .storyId = story->id, .memberId = memberId},
        {.recordHistory = false});
}

SceneSchedulerPtr MemberChoice()
{
    return MakePage(MemberSceneContext{.memberId = Constant::TUTORIAL_COMMON_MEMBER_ID()});
}

SceneSchedulerPtr MyPage()
{
    return MakePage(MyPageSceneContext{});
}

SceneSchedulerPtr LovePage()
{
    return MakePage(LoveMemberMainPageContext{.memberId = Favorite()});
}

SceneSchedulerPtr GachaPage()
{
    return MakePage(GachaSceneContext{.initGachaId = TutorialDefine::GACHA_ID});
}

// Null when the favorite member has no such battle; both callers test for it.
const DTOBattleLoveMember* FirstBattle()
{
    return Master<BattleLoveMemberMasterAccessor>().Find(Favorite(), TutorialDefine::QUEST_STAGE_ID,
                                                         QuestDifficulty::NORMAL);
}

SceneSchedulerPtr BattlePage()
{
    const DTOBattleLoveMember* battle = FirstBattle();
    // The history is cleared as well, so no earlier page can be reached by going back from the
    // battle.
    return !battle ? nullptr
                   : MakePage(QuestIngameSceneContext{.memberId = Favorite(), .battleId = battle->id, .deckNo = 1},
                              {.recordHistory = false, .clearHistory = true});
}

// Shows again a draw that the user data still holds as pending, instead of making a new one. Null
// when there is none.
SceneSchedulerPtr PendingDrawPage()
{
    const auto pending = Store<UserGachaRetry>().GetByMasterId(TutorialDefine::GACHA_ID);
    if (!pending)
        return nullptr;
    GachaResultSceneContext result{
        .gachaId = pending->gachaId, .detailId = pending->gachaDetailId, .transactionId = pending->transactionId};
    // Copied field by field, because the result page has its own type for a reward.
    for (const RewardDataModel& card : pending->rewardData)
        result.Rewards.push_back({.type = card.type,
                                  .masterId = card.masterId,
                                  .number = card.number,
                                  .reasonId = card.reasonId,
                                  .relationId = card.relationId});
    return MakePage(std::move(result));
}

/// Where a step is played; null for the rows that lead nowhere.
SceneSchedulerPtr PageOf(int rowId)
{
    // Chains are built from the end backwards. Row 401, for example, opens the telephone, which
    // leads to story 0-2 of the favorite member, which leads to my page; row 501 enters the same
    // chain after the call.
    switch (rowId)
    {
    case 201:
        return Story(Constant::TUTORIAL_COMMON_MEMBER_ID(), 0, 1, MemberChoice());
    case 301:
        return MemberChoice();
    case 401:
        return MakePage(
            TutorialTelephonePageContext{.memberId = Favorite(), .nextScheduler = Story(Favorite(), 0, 2, MyPage())},
            {.recordHistory = false});
    case 501:
        return Story(Favorite(), 0, 2, MyPage());
    case 601:
    case 1501:
        return MyPage();
    case 701:
        return Story(Favorite(), 0, 3, LovePage());
    case 801:
    case 1001:
        return LovePage();
    case 901:
        return BattlePage();
    case 1101:
        return Story(Favorite(), 1, 1, GachaPage());
    case 1201:
        return GachaPage();
    case 1301:
        return PendingDrawPage();
    case 1401:
        return MakePage(FullScreenMovieSceneContext{.assetBundleName = TutorialDefine::SKILL_MOVIE_NAME,
                                                    .nextScheduler = MyPage()});
    default:
        return nullptr;
    }
}

/// Also after a failure the title page is the way on: it finds the step that is due.
Task<> Complete()
{
    // The outcome is dropped on purpose, since both outcomes continue in the same way.
    std::ignore = co_await TutorialManager::UpdateTutorialClear(TutorialDefine::COMPLETE);
    OpenPage(TopPageSceneContext{}, {.force = true});
}

bool IsResultShown()
{
    const auto* page = Tree::FindFirst<InGameResultLayoutSceneController>();
    return page && page->modelManager.isNextSceneButtonVisible;
}

// Hands `isOn` back, so that a poll can switch a node and report its result in one expression.
bool Switch(Node& node, bool isOn)
{
    node.SetActive(isOn);
    return isOn;
}

} // namespace

void TutorialScript::RunAction(int rowId)
{
    constexpr int lastRow = 1506;
    if (rowId == lastRow)
        Complete().Forget();
    else if (!TutorialBattle::RunAction(rowId))
        OpenPage(PageOf(rowId)); // nothing happens when the player is there already
}

bool TutorialScript::Observe(int rowId, TutorialController& controller)
{
    switch (rowId)
    {
    case storyRewardShown:
        // While the list holds entries the units are hidden. The poll that finds it empty shows
        // them again and ends the row.
        return Switch(*controller._unitRoot, LocalSaveLove::Instance().readStoryDataList.empty());
    case Id::QUEST_INGAME_TURN2_STOPPER_END:
        // The layer is off while the player acts and comes on in the very poll that ends the row,
        // so the battle is held before the next row starts.
        return Switch(*controller._blockLayer, TutorialBattle::Observe(rowId));
    case Id::QUEST_INGAME_RESULT_WAIT:
        return Switch(*controller._blockLayer, IsResultShown());
    default:
        return TutorialBattle::Observe(rowId);
    }
}

bool TutorialScript::LetsPlayerAct(int rowId)
{
    // These are the rows for which `Observe` switches `_blockLayer`; the two lists have to agree,
    // or the unit's cover would keep the player from what the row waits for.
    return rowId == Id::QUEST_INGAME_TURN2_STOPPER_END || rowId == Id::QUEST_INGAME_RESULT_WAIT;
}

bool TutorialScript::ForwardTap(int rowId)
{
    if (rowId != Id::BATTLE_LIST_BATTLE_1)
        return TutorialBattle::ForwardTap(rowId);
    if (const DTOBattleLoveMember* battle = FirstBattle())
        OpenPage(QuestDetailPageContext{.memberId = Favorite(), .battleId = battle->id});
    // True even without a battle: the row is dealt with here, and the button of its control must
    // not be clicked as well.
    return true;
}
