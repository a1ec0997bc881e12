/*
 * Shows what a mission asks for and jumps to where it is done. ShowDetail offers the positive
 * button only if IsNagative finds a usable destination, and Transition reports whether the jump
 * was made.
 */
#include "home/challenge/ChallengeJump.h"

#include "api/endpoints/ChallengeRequests.h"
#include "masterdata/Constant.h"
#include "masterdata/tables/BaseChallenge.h"
#include "masterdata/tables/Message.h"
#include "popup/text/ScrollTextPopup.h"
#include "rules/UserUtil.h"
#include "shell/TransitionUtil.h"
#include "shell/popup/YarboUiPopupManager.h"

namespace ChallengeUtil
{

namespace
{

/// False when the jump was not made.
Task<bool> Transition(ChallengeData data)
{
    // This type needs the follow request to succeed before the jump. The challenge info is then
    // fetched anew, but its result does not hold the jump back.
    if (data.dtoChallengeContent->type == "SnsLine")
    {
        if (!(co_await SnsLineFollowRequest().Post({})).ok)
            co_return false;
        std::ignore = co_await ChallengeRequestFactory::CreateChallengeInfoRequest(0).Post();
    }
    co_return co_await TransitionUtil::Transition(GetJump(data));
}

} // namespace

Task<> ShowDetail(ChallengeData data)
{
    using enum BasePopup::PopupButtonType;
    const std::string jump = GetJump(data);
    const auto popup =
        co_await ScrollTextPopup::ShowScrollTextPopup(Message(Msg::CHALLENGE_DETAILS), data.GetDescription());
    popup->Resize(PopupSizeType::SIZE_S);
    popup->SetPopupButtonName(Message(Msg::COMMON_LABEL_CLOSE), Message(Msg::COMMON_LABEL_CHALLENGE));
    popup->SetButtonType(int(NAGATIVE_BUTTON) | (IsNagative(jump) ? 0 : int(POSITIVE_BUTTON)));

    // The conditions run in order: a yes, a jump that was made, and a string that names a scene.
    // If one fails, the other popups stay open.
    if (co_await popup->WaitForAnswer() && co_await Transition(data) && TransitionUtil::GetTransitionScene(jump))
        YarboUiPopupManager::Instance()->CloseAll();
}

bool IsNagative(const std::string& transition)
{
    // The level is compared with <, so with a release level of 10 a player at 9 is held back and
    // one at 10 may go.
    return transition.empty() ||
           (TransitionUtil::GetTransitionScene(transition) == TransitionUtil::TransitionScene::MATERIAL_QUEST &&
            UserUtil::GetExpData().level < Constant::RELEASE_FEATURE_MATERIAL());
}

} // namespace ChallengeUtil
