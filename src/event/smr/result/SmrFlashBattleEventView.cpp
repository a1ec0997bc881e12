/*
 * Plays the arrival of a flash battle in two parts, first the light with the cut-in movie and then
 * the member, and ends in a resting state that a tap closes. OnCreate starts both loads at once
 * and Show awaits them part by part. The parts share one skip source: a tap cancels it, Try
 * swallows the cancellation, and Show then brings the layers to their final state. The show state
 * decides what a tap means, and it also keeps a movie that is still running from disturbing the
 * way out.
 */
#include "event/smr/result/SmrFlashBattleEventView.h"

#include "api/localsave/LocalSaveSetting.h"
#include "controls/animation/AnimationController.h"
#include "controls/movie/UiMovieComponent.h"
#include "controls/text/BaseText.h"
#include "engine/base/Animator.h"
#include "engine/view/ui/Fade.h"
#include "masterdata/DateUtil.h"
#include "masterdata/tables/Message.h"
#include "result/view/ResultMemberMovieUnit.h"

COMPONENT(SmrFlashBattleEventView, OnPointerClick)

namespace
{

constexpr float MOVIE_FADE_TIME = 0.15f; // for a state that the layout lacks
constexpr float uiFadeTime = 0.2f;

constexpr const char* viewOpenState = "flashBattle_occr_front_light";
constexpr const char* movieInState = "flashBattle_occr_front_movie_in";
constexpr const char* movieOutState = "flashBattle_occr_front_movie_out";
constexpr const char* viewInState = "flashBattle_occr_front_in";
constexpr const char* viewOutState = "flashBattle_occr_front_out";

// Ends the group's running fade first, since two tweens on one alpha would pull against each
// other, for instance when a skip comes in the middle of a fade.
Tween FadeAnew(CanvasGroup& group, float alpha, float seconds)
{
    Tween::KillAll(group);
    return Fade(group, alpha, seconds);
}

} // namespace

void SmrFlashBattleEventView::OnCreate()
{
    // Built on the destroy token, so that the waits that take only the skip token also end with
    // the view.
    _skip = CancelSource{DestroyToken()};
    _cutInMovie->PrepareMovie(fmt::format("raw/movie/event/smr/flash/{}_mp4", _context.movieId));
    // Set before the load starts, so that the first frame cannot come unnoticed.
    _cutInMovie->callBackFirstFrameReady = [this] { _isFirstFrameReady = true; };
    _cutInMovieLoadTask = _cutInMovie->LoadMovie([this] { _isMovieEnd = true; }, true, {}, DestroyToken());
    _memberMovieLoadTask = _memberMovieUnit->Load(_context.memberId, _context.costume,
                                                  ResultMemberMovieUnit::MemberMoviePosition::Center, DestroyToken());
    _timeLimitText->SetText(
        DateUtil::RemainingTimeStr(_context.eventExpireAt, Message(Msg::EVENT_FLASH_BATTLE_REMAINING), "", 3650));
    Show().Forget();
}

void SmrFlashBattleEventView::Destroyed()
{
    // PlayMovieOut does not restore the music when the view is already on its way out, so the hold
    // on it is dropped here at the latest.
    _music.reset();
}

// While the parts play, a tap skips. Once the view has arrived, a tap hides it. During the way out
// a tap changes nothing, because Hide waits on the destroy token alone.
void SmrFlashBattleEventView::OnPointerClick()
{
    if (_showState == ShowState::ViewInEnd)
        Hide().Forget();
    else
        _skip.Cancel();
}

Task<> SmrFlashBattleEventView::Show()
{
    if (_context.onShow)
        _context.onShow();
    co_await Try(PlayMoviePart());
    co_await Try(PlayInteractionPart());

    if (_frontState == viewOpenState) // skipped in the light, which would stay and hide all behind the member
        PlayFront(movieInState);
    // Brings to full what a skip or a failure has left halfway. The ui group, with the time that
    // is left, is faded in nowhere else.
    for (const auto& group : {_backgroundCanvasGroup, _backCanvasGroup, _memberMovieCanvasGroup, _uiCanvasGroup})
        FadeAnew(*group, 1, uiFadeTime);
    _showState = ShowState::ViewInEnd;
}

Task<> SmrFlashBattleEventView::Try(Task<> part)
{
    // Taken before the wait, because the view may be gone after it.
    const CancelToken token = DestroyToken();
    try
    {
        co_await part;
    }
    catch (const Cancelled&)
    {
    }
    catch (const std::exception& failure)
    {
        LogWarning("a part of the flash battle's arrival is left out: {}", failure.what());
    }
    // A cancellation can mean a skip or the end of the view. After a skip Show goes on; after the
    // end it must not touch the view again.
    token.ThrowIfCancelled();
}

Task<> SmrFlashBattleEventView::PlayMoviePart()
{
    const CancelToken skip = _skip.Token();
    const float lightInTime = PlayFront(viewOpenState);
    // The background comes in during the last fifth of the light, and both end together: with a
    // light of 1 second, it waits 0.8 and fades for 0.2.
    co_await FadeAnew(*_backgroundCanvasGroup, 1, lightInTime * 0.2f).SetDelay(lightInTime * 0.8f).Wait(skip);

    // A movie that could not be loaded ends this part quietly, before the music is lowered. The
    // load is awaited without the skip token, so a tap takes effect at the next wait.
    if (!co_await _cutInMovieLoadTask)
        co_return;
    co_await Until([this] { return _isFirstFrameReady; }, skip);
    _cutInMovie->SetVolume(LocalSaveSetting::Instance().movie);
    _cutInMovie->Play();
    const float fadeInTime = PlayFront(movieInState);
    FadeAnew(*_cutInMovieCanvasGroup, 1, fadeInTime * 0.2f);
    _music.emplace(fadeInTime);

    // The movie plays on behind the member after a skip, and leaves by itself.
    Completion<> hasLeft;
    PlayMovieOut(hasLeft).Forget();
    co_await hasLeft.Wait(skip);
}

Task<> SmrFlashBattleEventView::PlayMovieOut(Completion<> hasLeft)
{
    const float fadeOutTime = LengthOf(movieOutState);
    const double outTriggerTime = _cutInMovie->GetDuration() - fadeOutTime;
    // Leaving starts early enough for the fade to end with the movie: for a movie of 5 seconds and
    // a fade of 1, at second 4. The end flag covers a playback time that never reaches that point.
    co_await Until([&] { return _isMovieEnd || _cutInMovie->GetCurrentTime() >= outTriggerTime; }, DestroyToken());
    // Hide has already started the closing state and faded this group, and a second front state
    // would cut into that.
    if (_showState == ShowState::ViewOutStart)
        co_return;
    _music->Restore(fadeOutTime);
    PlayFront(movieOutState);
    co_await FadeAnew(*_cutInMovieCanvasGroup, 0, fadeOutTime * 0.2f).SetDelay(fadeOutTime * 0.8f);
    hasLeft.Set();
}

Task<> SmrFlashBattleEventView::PlayInteractionPart()
{
    const CancelToken skip = _skip.Token();
    // Neither wait takes the skip token, so even after a skip the member is loaded and moving
    // before Show reveals the layers.
    co_await _memberMovieLoadTask;
    co_await _memberMovieUnit->Play(true, DestroyToken());
    skip.ThrowIfCancelled();

    const float viewInTime = PlayFront(viewInState);
    _backCanvasGroup->SetAlpha(1);
    FadeAnew(*_memberMovieCanvasGroup, 1, viewInTime * 0.2f);
    co_await Delay(viewInTime, skip);
}

Task<> SmrFlashBattleEventView::Hide()
{
    // Set first, so that another tap cannot start a second Hide and PlayMovieOut sees that it has
    // to stay away.
    _showState = ShowState::ViewOutStart;
    const float viewOutTime = PlayFront(viewOutState);
    FadeAnew(*_backgroundCanvasGroup, 0, viewOutTime);
    FadeAnew(*_uiCanvasGroup, 0, uiFadeTime);
    for (const auto& group : {_cutInMovieCanvasGroup, _backCanvasGroup, _memberMovieCanvasGroup})
        FadeAnew(*group, 0, viewOutTime);
    co_await Delay(viewOutTime, DestroyToken());
    Close();
}

float SmrFlashBattleEventView::PlayFront(std::string_view state)
{
    // Remembered for Show, which has to know whether the light was the last state played.
    _frontState = state;
    _frontAnimationController->GetAnimator().Play(state);
    return LengthOf(state);
}

float SmrFlashBattleEventView::LengthOf(std::string_view state) const
{
    const Animator& animator = _frontAnimationController->GetAnimator();
    return animator.Has(state) ? animator.LengthOf(state) : MOVIE_FADE_TIME;
}
