/*
 * Handles the answer to any step of the tutorial. It builds the path from the step's number,
 * stores the progress rows, and then does the extra work of two steps: the last one is announced
 * for attribution, and the story step keeps its reward for later display.
 */
#include "api/endpoints/TutorialRequests.h"

#include "api/client/AnswerChanges.h"
#include "api/client/Notices.h"
#include "api/localsave/LocalSaveLove.h"
#include "masterdata/Constant.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/LoveStory.h"

namespace
{
constexpr int firstStoryStep = 7;

/// The tutorial's story stands in the favourite member's table.
void KeepStoryReward(const std::vector<RewardModel>& reward)
{
    // Needs a loaded user; the caller checks this first.
    const int memberId = Store<UserInfo>().user->favoriteMemberId;
    // The tutorial does not send a story id, so the story is found by its place: episode 0, number
    // 3 of this member.
    const DTOLoveStory* story = FirstWhere(Master<LoveStoryMasterAccessor>().All(memberId),
                                           [](const DTOLoveStory& one) { return one.episode == 0 && one.number == 3; });
    // Without such a row there is no id to save, so the reward is not kept for display.
    if (!story)
        return;
    LocalSaveLove& love = LocalSaveLove::Instance();
    love.readStoryDataList.push_back({.memberId = memberId, .stroyId = story->id, .reward = reward});
    love.Save();
}
} // namespace

std::string TutorialStepRequest::GetApiName() const
{
    // Fills the {0} of the path: step 7 gives "api/tutorial/step/7". The pattern is known only at
    // run time, hence fmt::runtime.
    return fmt::format(fmt::runtime(BaseYarboStandardRequest::GetApiName()), _tutorialNo);
}

void TutorialStepRequest::OnYarboReceiveData()
{
    const TutorialStepResponse& body = GetResultBody();
    Store<UserStoryMember>().Update(body.user_story_member);
    Store<UserLoveRoute>().Update(body.user_love_route);
    Store<UserBattleLove>().Update(body.user_battle_love);

    if (_tutorialNo == Constant::TUTORIAL_COMPLETE_FLAG())
        Messages<AttributionEvent>().Publish({Constant::ATTRIBUTION_TOKEN_TUTORIAL_CLEAR()});
    // The user is tested last but before the call, which dereferences it.
    if (_tutorialNo == firstStoryStep && !body.changes->reward.empty() && Store<UserInfo>().user)
        KeepStoryReward(body.changes->reward);
}
