/*
 * Builds the answer buttons of a row and turns the tapped one into a jump. PlayStory clears the
 * last choice, makes the buttons and, if there is a question to read first, holds them back;
 * onMessageShown then raises the touch mask, and a tap on it frees the buttons. A tap on an answer
 * runs Choice, which awaits the extras before the story jumps. _row marks an open choice,
 * _isPicking a pick that is under way.
 */
#include "story/player/StoryChoiceController.h"

#include "controls/button/BaseTextButton.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/base/Log.h"
#include "engine/view/ui/CanvasGroup.h"
#include "masterdata/Cells.h"
#include "rules/StoryText.h"
#include "story/player/StoryController.h"
#include "story/player/StoryEventExtras.h"
#include "story/player/StoryMessageController.h"
#include "story/script/StoryScript.h"

COMPONENT(StoryChoiceController, OnClickTouch)

void StoryChoiceController::Initialize(StoryController& controller)
{
    BaseStoryController::Initialize(controller);
    // HideAll clears _isWaitMessage, so the text of a row without answers leaves the mask down.
    Keep(controller.MessageController().onMessageShown.Subscribe([this] { _touchMask->SetActive(_isWaitMessage); }));
}

Task<> StoryChoiceController::LoadResources()
{
    _controller->Extras().ReadyChoiceData();
    return {};
}

void StoryChoiceController::HideAll()
{
    _row = nullptr;
    _isWaitMessage = _isPicking = false;
    _backGround->SetActive(false);
    _touchMask->SetActive(false);
    _storyChoiceParent->GetNode().DestroyChildren();
}

Task<> StoryChoiceController::PlayStory(const StoryData& row)
{
    HideAll();
    if (row.choice.empty())
        return {};
    _row = &row;
    SetChoiceButton(row);
    ShowButtons(true);
    // With no question to read, or with a movie in the row, the answers are open at once.
    SetWaitMessage(!row.message.empty() && row.movie.empty());
    return {};
}

void StoryChoiceController::SetChoiceButton(const StoryData& row)
{
    const std::vector<int> targets = StoryUtil::GetGotoIds(row.gotoId);
    const std::vector<std::string_view> entries = Cells::Split(row.choice, '|');
    if (entries.size() > std::min(targets.size(), StoryConst::MAX_CHOICE_COUNT))
        LogError("row {} of a story has {} answers and {} targets", row.id, entries.size(), targets.size());

    bool isAnyOpen = false;
    for (std::size_t i = 0; i < std::min(entries.size(), StoryConst::MAX_CHOICE_COUNT); ++i)
    {
        const int choiceId = static_cast<int>(i) + 1;
        // An answer without a target leads to the following line: with targets 5 and 9 on row 3,
        // the third answer goes to 4.
        const int target = i < targets.size() ? targets[i] : row.id + 1;
        const auto choice = _controller->Extras().CreateChoiceData(row.id, choiceId, entries[i], target);
        // Such an answer gets no button but still counts: the one after it keeps its own number,
        // target and colour.
        if (choice->Message.empty())
            continue;
        auto& button = *_storyChoiceLayout->Instantiate(_storyChoiceParent->GetNode()).Get<BaseTextButton>();
        button.Prepare();
        button.SetText(StoryUtil::ReplaceUserName(choice->Message));
        if (i < _choiceColors.size())
        {
            button.SetColor(_choiceColors[i]);
            button.SetOnSpriteColor(_choiceColors[i]);
            button.SetOffSpriteColor(_choiceColors[i]);
        }
        button.SetEnable(choice->IsEnable);
        button.onClick.Add([this, choice, choiceId] { Choice(choice, choiceId).Forget(); });
        isAnyOpen |= choice->IsEnable;
    }
    if (!isAnyOpen)
    {
        LogError("row {} of a story has no answer that can be given", row.id);
        // This runs inside the step that is playing the row, so the request waits until that step
        // gives up its turn. The row is still the current one then, and the story moves on.
        _controller->NextMessage(&row);
    }
}

void StoryChoiceController::ShowButtons(bool shows)
{
    _isPicking = !shows;
    _storyChoiceParent->GetNode().SetActive(shows);
}

void StoryChoiceController::SetWaitMessage(bool waits)
{
    _isWaitMessage = waits;
    _storyChoiceParent->SetAlpha(waits ? 0.65f : 1);
    _storyChoiceParent->SetBlocksTouches(!waits);
    _backGround->SetActive(!waits);
}

void StoryChoiceController::OnClickTouch()
{
    _touchMask->SetActive(false);
    if (_isWaitMessage)
        SetWaitMessage(false);
}

// Takes the answer by value, since HideAll destroys the button whose handler holds it and GotoId
// is read after that.
Task<> StoryChoiceController::Choice(std::shared_ptr<IChoiceData> choice, int choiceId)
{
    if (!_row || _isPicking)
        co_return;
    // Kept apart because HideAll clears _row, while JumpMessage has to name the row that was
    // answered.
    const StoryData* row = _row;
    ShowButtons(false);

    try
    {
        co_await _controller->Extras().ChooseByType(choice, choiceId);
    }
    catch (...)
    {
        if (Exists())
            ShowButtons(true); // a pick that did not reach the server can be made again
        throw;
    }
    if (!Exists())
        co_return;
    HideAll();
    _controller->JumpMessage(row, choice->GotoId);
}
