#include "rules/TutorialManager.h"

#include "api/userdata/UserInfo.h"

bool TutorialManager::IsTutorialCleared(int tutorialNo)
{
    const UserInfo& info = Store<UserInfo>();
    return tutorialNo == TutorialDefine::NONE || info.IsCompleteTutorial() ||
           (info.user && info.user->tutorial >= tutorialNo);
}

Task<Answer<TutorialStepResponse>> TutorialManager::UpdateTutorialClear(int tutorialNo, TutorialStepPost postData)
{
    return TutorialStepRequest(tutorialNo).Post(std::move(postData));
}
