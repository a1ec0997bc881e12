/*
 * Types out a row's text, then waits for a tap or, in auto mode, for a timer. PlayStory stores the
 * row and starts typing; FinishTyping, reached by the tween or by a tap, settles the signs and
 * tells the listeners. PrepareNextStep runs whenever the row, the typing or the auto mode changes,
 * and sets signs and timer anew. Tap and timer both end in OnClickMessageNext, which names _row to
 * the story controller. A null _row means that nothing is being read.
 */
#include "story/player/StoryMessageController.h"

#include "api/localsave/LocalSaveSetting.h"
#include "controls/list/ListCell.h"
#include "controls/list/ScrollRectView.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/Animator.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Label.h"
#include "rules/StoryText.h"
#include "story/player/StoryController.h"
#include "story/script/StoryScript.h"
#include "ui/member/NameTag.h"

COMPONENT(StoryMessageController, OnClickMessageNext, OnClickMessageBefore, ShowLog)

class StoryMessageLog final : public ListCell<const StoryData*>
{
public:
    Ptr<BaseText> _name;
    Ptr<BaseText> _message;
    FIELDS(ListCell, _name, _message)

protected:
    void UpdateContent(const StoryData* const& row) override
    {
        _name->GetNode().SetActive(!row->name.empty());
        _name->SetText(StoryUtil::ReplaceUserName(row->name));
        _message->SetText(StoryUtil::ReplaceUserName(row->message));
    }
};
COMPONENT(StoryMessageLog)

namespace
{

bool HasWords(const StoryData& row)
{
    return !row.name.empty() || !row.message.empty();
}

} // namespace

void StoryMessageController::Initialize(StoryController& controller)
{
    BaseStoryController::Initialize(controller);
    Keep(controller.IsAuto.SubscribeToChanges([this](bool) { PrepareNextStep(); }));
}

void StoryMessageController::End()
{
    // Without a row, taps are refused and no timer is started.
    _row = nullptr;
    _typing.Kill();
    Show(false);
    ShowLog(false);
}

Task<> StoryMessageController::PlayStory(const StoryData& row)
{
    // True for the first row alone, so a box that the reader has hidden is not brought back by the
    // next row.
    if (!_row)
        Show(true);
    _row = &row;
    _startTime = Clock::Now(TimeKind::Game);

    // insert reports false for an id that is already there. That keeps a row from entering the log
    // twice and later allows the forward arrow.
    _isReadAgain = !_readIds.insert(row.id).second;
    if (!_isReadAgain && !row.message.empty())
    {
        auto& log = _logTextScrollRect->ItemList<const StoryData*>(); // in the story's order, also after steps back
        log.insert(std::ranges::lower_bound(log, row.id, {}, &StoryData::id), &row);
    }

    // The telephone shows the words on its own screen.
    _textBox->SetActive(HasWords(row) && !StoryUtil::IsPhoneRow(row));
    _nameTag->SetName(row.name);
    StartTyping(row);
    if (_textBox->IsActive() && static_cast<StoryAction>(row.messageAction) == StoryAction::SHAKE)
        Sequence()
            .Pause(0.1)
            .Call([this] { _messageBoxAnimator->SetTrigger(StoryConst::ANIMATION_VIBE); })
            .SetOwner(*this);
    return {};
}

// The text is set once and then uncovered, so no letter ever moves.
void StoryMessageController::StartTyping(const StoryData& row)
{
    _message->SetText(StoryUtil::ReplaceUserName(row.message));
    Label& label = _message->GetTextComponent();
    label.SetVisibleCharacters(0);
    // Counted after the user's name has been put in. At 0.05 seconds a letter, 40 letters take 2
    // seconds.
    const int length = label.GetLayout().Length();
    const float seconds = StoryUtil::GetMessageSpeed(LocalSaveSetting::Instance().messageSpeedType) * length;
    const bool isTyped = _textBox->IsActive(); // the telephone shows its words at once
    // For typed text the typing itself gave the time to read; words shown at once have it added to
    // the auto delay.
    _timeToRead = isTyped ? 0 : seconds;

    _typing.Kill();
    // Runs for an empty message too, with length 0, so FinishTyping still comes and the row can be
    // left.
    _typing = Tween::Value<float>(label, 0, length, isTyped ? seconds : 0,
                                  [&label](float shown) { label.SetVisibleCharacters(static_cast<int>(shown)); })
                  .SetEase(Ease::Linear)
                  .SetDelay(DELAY_TIME)
                  .OnComplete([this] { FinishTyping(); });
    // Set before PrepareNextStep, which then takes down the signs and cancels the timer of the row
    // before.
    _isSerifAnimation = true;
    PrepareNextStep();
}

void StoryMessageController::FinishTyping()
{
    _isSerifAnimation = false;
    _message->GetTextComponent().ShowAllCharacters();
    PrepareNextStep();
    onMessageShown.Publish();
}

void StoryMessageController::PrepareNextStep()
{
    ShowSigns();
    // The old timer goes before a new one may start, so two never run for the same box.
    _autoReading.Cancel();
    _autoReading = CancelSource{DestroyToken()};
    if (WaitsForNextStep() && IsReadByItself())
        AdvanceByItself(_autoReading.Token()).Forget();
}

bool StoryMessageController::WaitsForNextStep() const
{
    // A row with a movie is not ended from here, neither by timer nor by tap.
    return _row && !_isSerifAnimation && _row->movie.empty();
}

bool StoryMessageController::IsReadByItself() const
{
    const bool isChoice = _row && !_row->choice.empty(); // which waits for the reader in any case
    return _controller->IsAuto.Get() && !isChoice;
}

void StoryMessageController::ShowSigns()
{
    // The order matters: WaitsForNextStep makes sure that there is a row before HasWords reads it.
    const bool waitsForTap = WaitsForNextStep() && !IsReadByItself() && HasWords(*_row);
    _autoMessage->SetActive(IsReadByItself());
    _nextIcon->SetActive(waitsForTap);
    _prevArrowButtonObj->SetActive(waitsForTap && _row->id > 1);
    // The forward arrow appears just on rows read before, and not where an answer is due.
    _nextArrowButtonObj->SetActive(waitsForTap && _isReadAgain && _row->choice.empty());
}

Task<> StoryMessageController::AdvanceByItself(CancelToken ct)
{
    do // he gets the whole time again when he comes back from the log
    {
        co_await Until([&] { return !_controller->IsCovered(); }, ct);
        co_await Delay(AUTO_SPEED + _timeToRead, ct);
        // A voice may outlast the delay. The reader may also have opened the log during these
        // waits, hence the check at the end of the loop.
        co_await Until([] { return !YarboSoundManager::Instance().IsPlayingVoice(); }, ct);
    } while (_controller->IsCovered());
    OnClickMessageNext();
}

bool StoryMessageController::TakesTaps() const
{
    // The typing starts after the same delay, so a quick second tap from the row before does not
    // uncover this text.
    return _row && _row->movie.empty() && Clock::Now(TimeKind::Game) - _startTime >= DELAY_TIME;
}

void StoryMessageController::OnClickMessageNext()
{
    if (!TakesTaps())
        return;
    if (_isSerifAnimation)
    {
        // Stopped first, or the tween would go on and finish the row a second time. This tap
        // uncovers the text; the next one moves on.
        _typing.Kill();
        FinishTyping();
    }
    else if (!_row->choice.empty())
        return;
    else if (const auto targets = StoryUtil::GetGotoIds(_row->gotoId); !targets.empty() && targets.front() > 0)
        _controller->JumpMessage(_row, targets.front());
    else
        _controller->NextMessage(_row);
}

void StoryMessageController::OnClickMessageBefore()
{
    if (TakesTaps())
        _controller->BeforeMessage(_row);
}

void StoryMessageController::ShowLog(bool shows)
{
    _logTextArea->SetActive(shows);
    if (!shows)
        return;
    // PlayStory adds rows to the list without refreshing the view, so that is done on opening,
    // before the jump to the last entry.
    _logTextScrollRect->ReloadData();
    _logTextScrollRect->JumpToDataIndex(_logTextScrollRect->DataCount() - 1, {.alignment = 1});
}
