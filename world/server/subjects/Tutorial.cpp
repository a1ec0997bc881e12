#include "api/endpoints/TutorialRequests.h"
#include "api/userdata/UserInfo.h"
#include "masterdata/tables/Member.h"
#include "world/server/Handler.h"

namespace server
{

namespace
{

constexpr int selectFavoriteMember = 3;

void Reach(Call& call, int step)
{
    const int last = Constant::TUTORIAL_COMPLETE_FLAG();
    Require(step >= 1 && step <= last, "このチュートリアルはありません");
    call.User().tutorial = step;
    call.User().tutorialCompletedAt = step == last ? call.now.Format() : "";
}

/// Steps are cleared in order; one that was cleared before changes nothing.
void ClearStep(Call& call, const TutorialStepPost& post)
{
    const int step = call.number;
    if (step >= 1 && step <= call.User().tutorial)
        return;
    if (step == selectFavoriteMember)
        call.User().favoriteMemberId = Known<MemberMasterAccessor>(post.favoriteMemberId).id;
    Reach(call, step);
}

/// tutorial STEP
void PrepareStep(Call& call, Words& words)
{
    Reach(call, words.Number());
}

const Subject subject({
    .endpoints = {Handles<TutorialStepRequest>(ClearStep)},
    .lines = {{"tutorial", PrepareStep}},
});

} // namespace

} // namespace server
