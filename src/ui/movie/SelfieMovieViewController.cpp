/*
 * Loads a movie without starting it, rings once its first frame is ready, and plays it when the
 * player answers. Load reads _data, so SetData must have stored it before OnCreate runs. _mayRing
 * is shared by Ring and StopRinging and turns false for good at the first answer or close, which
 * settles the race between a quick player and a slow load.
 */
#include "ui/movie/SelfieMovieViewController.h"

#include "controls/movie/UiMovieComponent.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "engine/base/ComponentClass.h"

COMPONENT(SelfieMovieViewController, OnClickPlay, OnClickPause, OnClickClose)

Task<> SelfieMovieViewController::SetData(Data data)
{
    _data = std::move(data);
    co_await SpriteLoader::member.LoadMemberImage(_memberIcon, MemberSizeType::S, _data.memberId);
    co_await SpriteLoader::call.LoadMemberImageCall(_data.memberId, _memberImageCall);
    co_await SpriteLoader::call.LoadMemberImageCall(_data.memberId, _memberImagePause);
}

Task<> SelfieMovieViewController::Load()
{
    _movie->PrepareMovie(_data.assetBundleName);
    _movie->SetAlphaPacking(_data.isAlphaMovie ? MovieAlphaPacking::LEFT_RIGHT : MovieAlphaPacking::NONE);
    _movie->callBackFirstFrameReady = [this] { Ring().Forget(); };
    co_await _movie->LoadMovie([this] { FinishPlay(); }, true, {}, DestroyToken());
    _isPlaying = true;
}

Task<> SelfieMovieViewController::Ring()
{
    if (!_mayRing) // the player was quicker than the movie
    {
        // Neither overlay shows, so the call was answered and has not ended since; OnClickPlay's
        // Play came before the first frame and is repeated.
        if (!_callObject->IsActive() && !_pauseObject->IsActive())
            _movie->Play();
        co_return;
    }
    Subscription tone = co_await YarboSoundManager::Instance().PlaySeLoopShot(_seName, 0);
    // The player may have answered while the tone was starting.
    if (_mayRing && Exists())
        _ringTone = std::move(tone);
}

void SelfieMovieViewController::StopRinging()
{
    _mayRing = false;
    YarboSoundManager::Instance().StopSe();
    _ringTone.End();
}

void SelfieMovieViewController::OnClickPlay()
{
    StopRinging();
    _isPlaying = true;
    _movie->Play();
    _callObject->SetActive(false);
}

void SelfieMovieViewController::FinishPlay()
{
    _isPlaying = false;
    _callObject->SetActive(false);
    _pauseObject->SetActive(true);
}

void SelfieMovieViewController::StopMovie()
{
    _movie->Stop();
    // Stopping does not clear _isPlaying here; FinishPlay does, so the callback hears false after
    // a full run.
    if (_data.callBack)
        _data.callBack(_isPlaying);
}

void SelfieMovieViewController::OnClickPause()
{
    StopMovie();
    _pauseObject->SetActive(true);
}

void SelfieMovieViewController::OnClickClose()
{
    StopMovie();
    StopRinging();
    Close();
}
