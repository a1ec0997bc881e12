/*
 * Turns the menu's buttons into requests to the story and message controllers. The auto button
 * merely flips IsAuto, and the light follows that value whoever changes it. Skip asks first and
 * then hands over to StoryController, which also comes here for the back key. Hiding swaps the
 * button layer and the message box for the show button, whose state in turn tells that the picture
 * is bare.
 */
#include "story/player/StoryMenuController.h"

#include "controls/text/BaseText.h"
#include "engine/base/Animator.h"
#include "engine/base/ComponentClass.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/popup/MessagePopup.h"
#include "story/StoryUtil.h"
#include "story/player/StoryController.h"
#include "story/player/StoryMessageController.h"

COMPONENT(StoryMenuController, OnClickMenu, OnClickSkip, OnClickAuto, OnClickHide, OnClickShow, OnClickLog)

namespace
{
Task<bool> Confirm(int messageId)
{
    return Ask<MessagePopup>({.title = Message(Msg::COMMON_LABLE_CONFIRM), .message = Message(messageId)});
}
} // namespace

void StoryMenuController::Initialize(StoryController& controller)
{
    BaseStoryController::Initialize(controller);
    Keep(controller.IsAuto.SubscribeToChanges([this](bool isAuto) { _autoLight->SetActive(isAuto); }));

    const StorySceneContext& story = controller.Context();
    const std::string number =
        StoryUtil::GetStoryNumText(story.storyType, story.storyId, story.memberId, story.eventId);
    const std::string title =
        StoryUtil::GetStoryTitle(story.storyType, story.storyId, story.memberId, story.eventId, story.isDuoChoice);
    _heading->SetText(number.empty() ? title : number + "　" + title);
}

// The menu starts closed each time, without a visible movement.
void StoryMenuController::Show(bool active)
{
    GetNode().SetActive(active);
    PlayOpenAndCloseMenuAnimation(false, true);
}

void StoryMenuController::PlayOpenAndCloseMenuAnimation(bool isShow, bool immediate)
{
    _isShowMenu = isShow;
    _menuButtonsAnimator->Play(isShow ? "Show" : "Hide", immediate ? 1 : 0);
}

Task<> StoryMenuController::OnClickMenu()
{
    // Copied, because it is read again after the question has been answered.
    const StorySceneContext story = _controller->Context();
    // In a duo choice this button does not open the menu: it asks whether to break off and then
    // leaves for the history page.
    if (!story.isDuoChoice)
        PlayOpenAndCloseMenuAnimation(!_isShowMenu, false);
    else if (co_await Confirm(Msg::EVENT_BREAK_DUO_CHANCE))
        OpenPage(EventKrsHistoryTopSceneContext{.eventId = story.eventId, .memberId = story.memberId});
}

Task<> StoryMenuController::OnClickSkip()
{
    if (_controller->IsChoosing())
        co_return _controller->DisableSkip();
    const bool stopsAtChoice = _controller->Reading().GetNextChoiceStory() > 0;
    // The scene may be gone by the time the popup is answered.
    if (!co_await Confirm(stopsAtChoice ? Msg::STORY_SKIP_TO_CHOICE : Msg::STORY_SKIP_TO_END) || !Exists())
        co_return;
    // The back key leads here from the bare picture too, so the message box and the buttons are
    // brought back first.
    Hide(false);
    _controller->Skip();
}

void StoryMenuController::OnClickAuto()
{
    _controller->IsAuto.Set(!_controller->IsAuto.Get());
}

void StoryMenuController::Hide(bool hides)
{
    // Once the story has ended and the menu is off, a late call must not bring the message box
    // back.
    if (!GetNode().IsActive())
        return;
    _showButton->SetActive(hides);
    _buttonLayerRoot->SetActive(!hides);
    _controller->MessageController().Show(!hides);
    PlayOpenAndCloseMenuAnimation(false, true);
}

void StoryMenuController::OnClickLog()
{
    _controller->MessageController().ShowLog(true);
}
