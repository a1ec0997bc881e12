/*
 * Opens the page that comes after a battle. BattleExit::Of decides from the battle which page that
 * is, and LeaveBattle only turns the decision into a page context, filled from the battle's input,
 * its model and the server answers it has kept. Each case returns at once, so one call opens at
 * most one page.
 */
#include "battleview/LeaveBattle.h"

#include "battle/Battle.h"
#include "battle/BattleExit.h"
#include "masterdata/tables/Message.h"
#include "shell/contexts/BattleContexts.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/page/OpenPage.h"
#include "story/StoryUtil.h"

namespace
{
void GoToResultScene(const Battle& battle)
{
    const QuestIngameInput& input = battle.input;
    const ApiResponseCache& answers = battle.lastApiResponse;
    // The answers are passed on without a look at stageType, so those for other kinds of stage go
    // along in whatever state the cache holds them. With recordHistory off, this change of page is
    // not entered in the history.
    OpenPage(InGameResultSceneContext{.stageType = input.stageType,
                                      .memberId = input.memberId,
                                      .eventId = input.eventId,
                                      .eventStageType = input.eventStageType,
                                      .battleId = input.battleId,
                                      .deckNo = input.deckNo,
                                      .isClear = battle.model.isClear,
                                      .isRetire = battle.model.isRetire,
                                      .eventBonusRate = battle.eventBonusRate,
                                      .responseNormal = answers.normal,
                                      .responseMaterial = answers.material,
                                      .responseTutorial = answers.tutorial,
                                      .responseEventSmr = answers.eventSmr,
                                      .responseEventSmrFlash = answers.eventSmrFlash,
                                      .responseEventKrs = answers.eventKrs,
                                      .responseEventKrsDate = answers.eventKrsDate,
                                      .responseEventKrsSpecial = answers.eventKrsSpecial,
                                      .responseEventMes = answers.eventMes},
             {.recordHistory = false});
}
} // namespace

void LeaveBattle(const Battle& battle)
{
    const BattleExit exit = BattleExit::Of(battle);
    const int memberId = battle.input.memberId;
    // There is no default: a value outside these five pages would open nothing.
    switch (exit.page)
    {
    case BattleExit::Page::Result:
        return GoToResultScene(battle);
    case BattleExit::Page::Story:
        // The member page is only made here and handed to the story scene, not opened. Exactly one
        // of its two notices is set: with isSuccess true, the failed one is false and the success
        // one true.
        return StoryUtil::GoToStoryScene(
            StoryType::LOVE, memberId, exit.storyId, 0,
            MakePage(LoveMemberMainPageContext{.memberId = memberId,
                                               .shouldShowFailedStoryNotice = !exit.isSuccess,
                                               .shouldShowSuccessStoryNotice = exit.isSuccess}));
    case BattleExit::Page::MemberMain:
        return OpenPage(
            LoveMemberMainPageContext{.memberId = memberId, .pageType = LoveMemberMainPageContext::PageType::List});
    case BattleExit::Page::Previous:
        return GoBack();
    case BattleExit::Page::MyPage:
        // Code and text come from the last API error that the model kept; only the title is fixed.
        return OpenPage(MyPageSceneContext{.errorPopupCode = battle.model.lastApiErrorCode,
                                           .errorPopupTitle = Message(Msg::EVENT_GRACEAT_AFTER_TITLE),
                                           .errorPopupMessage = battle.model.lastApiErrorMessage});
    }
}
