/*
 * Decides which tutorial step is due and reports finished ones to the server. Progress is one
 * number in the user's data, so clearing a step implies all steps with lower numbers. Guides start
 * only through PlayTutorial, which checks that number unless forced, and finished stories are
 * translated into steps and posted by a task that skips what is already cleared.
 */
#include "rules/TutorialManager.h"

#include "api/userdata/UserInfo.h"

bool TutorialManager::IsTutorialCleared(int tutorialNo)
{
    // NONE counts as cleared, which lets callers pass it for "no step". Without a user, other
    // steps are open unless the tutorial as a whole is complete.
    const UserInfo& info = Store<UserInfo>();
    return tutorialNo == TutorialDefine::NONE || info.IsCompleteTutorial() ||
           (info.user && info.user->tutorial >= tutorialNo);
}

Task<> TutorialManager::PlayTutorial(int tutorialNo, bool isForce)
{
    return isForce || !IsTutorialCleared(tutorialNo) ? startTutorialGuide(tutorialNo) : Task<>();
}

Task<> TutorialManager::Resume()
{
    const auto user = Store<UserInfo>().user; // none before the login
    if (!user)
        return {};
    // Progress 0 would give step 1, DOWNLOAD; the lower bound lifts it to STORY_PROLOGUE_1. From 5
    // it goes on with 6.
    return PlayTutorial(std::max<int>(user->tutorial + 1, TutorialDefine::STORY_PROLOGUE_1));
}

Task<Answer<TutorialStepResponse>> TutorialManager::UpdateTutorialClear(int tutorialNo, TutorialStepPost postData)
{
    return TutorialStepRequest(tutorialNo).Post(std::move(postData));
}

Task<bool> TutorialManager::UpdateTutorialStoryClear(int episodeId, int number, UserStoryData::ReadInfo readInfo)
{
    // Episode 1 clears its step whatever the number. Stories that belong to no step give NONE, for
    // which the task returns true without posting.
    const int step = episodeId == 1   ? TutorialDefine::STORY_1
                     : episodeId != 0 ? TutorialDefine::NONE
                     : number == 1    ? TutorialDefine::STORY_PROLOGUE_1
                     : number == 2    ? TutorialDefine::STORY_PROLOGUE_2
                     : number == 3    ? TutorialDefine::STORY_0
                                      : TutorialDefine::NONE;
    return UpdateTutorialClearTask(
        step, {.skip = readInfo.skip, .skipPosition = readInfo.skipPosition, .playTime = readInfo.playTime});
}

Task<bool> UpdateTutorialClearTask(int tutorialNo, TutorialStepPost postData)
{
    if (TutorialManager::IsTutorialCleared(tutorialNo))
        co_return true;
    const bool isTaken = (co_await TutorialManager::UpdateTutorialClear(tutorialNo, std::move(postData))).ok;
    if (!isTaken)
        leaveRefusedStep();
    co_return isTaken;
}
