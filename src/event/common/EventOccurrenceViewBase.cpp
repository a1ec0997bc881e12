#include "event/common/EventOccurrenceViewBase.h"

#include "controls/animation/AnimationController.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/Animator.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/view/ui/Fade.h"
#include "masterdata/DateUtil.h"
#include "masterdata/tables/Message.h"
#include "result/view/ResultMemberMovieUnit.h"

COMPONENT(MemberEntranceView, OnClickSkip)
COMPONENT(EventOccurrenceViewBase, OnClickPlayLater, OnClickChallenge)

namespace
{
constexpr double FADE_IN_SECONDS = 0.2;
} // namespace

void MemberEntranceView::Prepare(Context context)
{
    _context = std::move(context);
    _mainCanvasGroup->SetAlpha(0);
    _uiCanvasGroup->SetAlpha(0);
    _uiCanvasGroup->SetInteractable(false);
    _messageText->SetText(_context.message);
    _skipButton->SetActive(false);
    _frontAnimationController->GetNode().SetActive(false);
    _frontAnimationController->endCallback = [this] { Close(); };
    Keep(_frontAnimationController->customTriggerSubject.Subscribe(
        [this](const std::string& trigger)
        {
            if (trigger == "front_in_end")
                EndEntrance().Forget();
            else if (trigger == "front_out_start")
                FadeOut();
        }));
}

Task<> MemberEntranceView::Show()
{
    const CancelToken token = DestroyToken();
    try
    {
        co_await _movieUnit->Load(_context.memberId, _context.costume,
                                  ResultMemberMovieUnit::MemberMoviePosition::Center, token);
        if (!_movieUnit->IsLoaded())
            co_return Close();
        co_await _movieUnit->Play(false, token);
    }
    catch (...)
    {
        if (Exists())
            Close(); // unseen as it is, nobody else could
        throw;
    }
    if (_context.onShow)
        _context.onShow();
    co_await Fade(*_mainCanvasGroup, 1, FADE_IN_SECONDS).Wait(token);
    _frontAnimationController->GetNode().SetActive(true);
    if (!_entranceSe.empty())
        YarboSoundManager::Instance().PlaySe(_entranceSe);
    _skipButton->SetActive(true);
}

Task<> MemberEntranceView::EndEntrance()
{
    if (std::exchange(_isInAnimationEnd, true))
        co_return;
    OnInAnimationEnd();
    if (_context.voice != 0)
        YarboSoundManager::Instance().PlayVoice(std::to_string(_context.voice));
    co_await Fade(*_uiCanvasGroup, 1, FADE_IN_SECONDS).Wait(DestroyToken());
    _uiCanvasGroup->SetInteractable(!_isOutAnimationStart);
}

void MemberEntranceView::OnClickSkip()
{
    if (_isOutAnimationStart)
        Close();
    else if (_isInAnimationEnd)
        PlayOut();
    else
        _frontAnimationController->GetAnimator().Replay(1);
}

void MemberEntranceView::PlayOut()
{
    _isOutAnimationStart = true;
    _uiCanvasGroup->SetInteractable(false);
    _skipButton->SetActive(true);
    _frontAnimationController->GetAnimator().Play("out");
}

void MemberEntranceView::FadeOut()
{
    for (const auto& group : {_backCanvasGroup, _movieUnit->_movieCanvasGroup, _uiCanvasGroup})
        Fade(*group, 0, _frontAnimationController->GetAnimator().Length());
}

void EventOccurrenceViewBase::SetData(Data data)
{
    constexpr int limitDays = 3650;
    Prepare(std::move(data.entrance));
    _onClickAccept = std::move(data.onClickAccept);
    if (_timeLimitText)
        _timeLimitText->SetText(
            DateUtil::RemainingTimeStr(data.eventExpireAt, Message(Msg::EVENT_FLASH_BATTLE_REMAINING), "", limitDays));
}

void EventOccurrenceViewBase::OnClickPlayLater()
{
    PlayOut();
}

void EventOccurrenceViewBase::OnClickChallenge()
{
    if (_onClickAccept)
        _onClickAccept();
    else
        PlayOut();
}
