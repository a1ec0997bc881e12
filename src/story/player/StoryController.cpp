/*
 * Runs a reading from loading to the end card. Initialize prepares the controllers, Begin shows
 * the title and opens the reading phase, and from then on the requests to move go through Step,
 * which lets them in one by one. A move picks a row from _reading and PlayStories hands it to the
 * controllers; when no row is left, EndMessage closes the reading. _phase and the current row
 * decide whether a request still counts.
 */
#include "story/player/StoryController.h"

#include "controls/sound/YarboSoundManager.h"
#include "core/util/GameClock.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/tables/Message.h"
#include "rules/UserStoryData.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "story/player/StoryChoiceController.h"
#include "story/player/StoryEventExtras.h"
#include "story/player/StoryMenuController.h"
#include "story/player/StoryMessageController.h"
#include "story/player/StoryMovieController.h"
#include "story/player/StoryTitleController.h"

COMPONENT(BaseStoryController)
COMPONENT(StoryController)

StoryController::StoryController() = default;
// Defined here because the header merely declares StoryEventExtras, and unique_ptr needs the
// complete type to delete it.
StoryController::~StoryController() = default;

Task<> StoryController::Initialize(StorySceneContext context, std::vector<StoryData> story,
                                   std::function<void()> onStoryFinish)
{
    _context = std::move(context);
    _reading = StoryReading(std::move(story));
    _onStoryFinish = std::move(onStoryFinish);
    _playTime = GameClock::Now();
    // The extras are chosen by story type and event, so _context has to be set before this.
    _extras = StoryEventExtras::For(*this);
    UserStoryData::ClearReadInfo();

    // Three passes, each finished before the next: the controllers gather what the rows need, then
    // load it, then take their starting state. Begin follows last, so no row plays before the
    // loading has ended.
    for (const auto& controller : _controllers)
    {
        controller->Initialize(*this);
        for (const StoryData& row : _reading.Rows())
            controller->BuildFromCSVRow(row);
    }
    for (const auto& controller : _controllers)
        co_await controller->LoadResources();
    for (const auto& controller : _controllers)
        controller->ReadyStory();
    Begin().Forget();
}

Task<> StoryController::Begin()
{
    if (!_context.skipTitle)
        co_await _titleController->AnimationStart();
    _phase = Phase::Reading;
    _menuController->Show(true);
    // Step drops requests outside the reading phase, so _phase is set first. The null stands for
    // "no row seen yet" and has to match Current().
    NextMessage(nullptr);
}

void StoryController::NextMessage(const StoryData* from)
{
    Step(from, [this] { return PlayOrEnd(_reading.Next()); }).Forget();
}

void StoryController::JumpMessage(const StoryData* from, int lineId)
{
    Step(from, [this, lineId] { return PlayOrEnd(_reading.Jump(lineId)); }).Forget();
}

void StoryController::BeforeMessage(const StoryData* from)
{
    // A step back during a pick would change the current row, and the jump that follows the pick
    // would then be dropped.
    if (!_choiceController->IsPicking())
        Step(from, [this] { return StepBack(); }).Forget();
}

void StoryController::Skip()
{
    // Evaluated once the turn has come, so it judges the row that is current then. A choice goes
    // before a movie even if the movie is nearer: with a choice on 12 and a movie on 8 it stops at
    // 12.
    const auto skip = [this]
    {
        if (IsChoosing())
            return Task<>();
        const int choice = _reading.GetNextChoiceStory();
        const int stop = choice > 0 ? choice : _reading.GetNextMovieStory();
        return stop > 0 ? PlayOrEnd(_reading.Jump(stop)) : EndMessage(true);
    };
    Step(_reading.Current(), skip).Forget();
}

// The turn is held until the move has ended, with the controllers' work in it. If a tap and a
// timer both name row 7, the first moves on to 8 and the second finds 7 no longer current. The
// move is taken by value, as it has to outlive the caller while this waits.
Task<> StoryController::Step(const StoryData* from, std::function<Task<>()> move)
{
    const auto turn = co_await _oneStep.Take();
    if (Exists() && _phase == Phase::Reading && from == _reading.Current())
        co_await move();
}

Task<> StoryController::PlayOrEnd(const StoryData* row)
{
    return row ? PlayStories(row) : EndMessage(false);
}

Task<> StoryController::PlayStories(const StoryData* row)
{
    // Each controller is awaited before the next one gets the row, so a slow one holds up those
    // behind it and the turn as well.
    for (const auto& controller : _controllers)
        if (controller)
            co_await controller->PlayStory(*row);
}

Task<> StoryController::StepBack()
{
    const StoryData* row = _reading.Back();
    // With nothing to go back to, the row on screen simply stays.
    if (!row)
        co_return;
    co_await PlayStories(row);
    // Comes after the row has played, so that the music belonging to this earlier place has the
    // last word.
    if (const std::string bgm = _reading.GetLastBgm(); !bgm.empty() && Exists())
        YarboSoundManager::Instance().PlayBgm(bgm);
}

Task<> StoryController::EndMessage(bool isSkip)
{
    // Set first, so that requests still waiting for a turn are dropped. Turning auto off then also
    // cancels a running timer of the message box.
    _phase = Phase::Ending;
    IsAuto.Set(false);
    _menuController->Show(false);
    _messageController->End();

    // Counts from Initialize, so loading and the title card are included, but the results and the
    // end card are not. Two and a half minutes give 150000.
    const auto played = std::chrono::duration_cast<std::chrono::milliseconds>(GameClock::Now() - _playTime);
    UserStoryData::SetReadInfo(_context.storyType, _reading.ReadLineCount(), isSkip, played.count(),
                               _context.fromCollection);

    co_await _extras->PlayResults();
    if (!_context.skipTitle)
        co_await _storyEndController->AnimationStart();
    _onStoryFinish();
}

void StoryController::BackKey()
{
    if (_phase != Phase::Reading)
        return;
    // Closes what lies on top first: the log, then the movie, and otherwise it acts like the skip
    // button.
    if (_messageController->IsShowLog())
        _messageController->ShowLog(false);
    else if (_movieController->IsMovie())
        _movieController->ShowMovieSkipPopup().Forget();
    else
        _menuController->OnClickSkip().Forget();
}

void StoryController::DisableSkip()
{
    YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::STORY_CHOOSE_FIRST)).Forget();
}

StoryMessageController& StoryController::MessageController() const
{
    return *_messageController;
}

bool StoryController::IsChoosing() const
{
    return _reading.Current() && !_reading.Current()->choice.empty();
}

bool StoryController::IsCovered() const
{
    return _messageController->IsShowLog() || _menuController->IsHidden() || YarboUiPopupManager::Instance()->HasOpen();
}
