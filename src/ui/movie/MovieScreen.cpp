/*
 * Plays one movie and keeps the play and pause buttons in step with it: Play, its end and failure
 * callbacks and the two click handlers all go through SetPlaying, which shows exactly one of the
 * buttons.
 */
#include "ui/movie/MovieScreen.h"

#include "controls/movie/UiMovieComponent.h"
#include "engine/base/ComponentClass.h"

COMPONENT(MovieScreen, OnClickDisplay, OnClickPlay, OnClickPause)

Task<> MovieScreen::Play(std::string assetBundleName, MovieAlphaPacking packing, std::function<void()> finished)
{
    const auto end = [this, finished]
    {
        SetPlaying(false);
        finished();
    };
    const auto fail = [this]
    {
        SetPlaying(false);
        ShowControls(true);
    };
    _movie->PrepareMovie(std::move(assetBundleName), {.autoPlay = true});
    _movie->SetAlphaPacking(packing);
    // The wait may outlast the component, hence Exists() before fail() touches its nodes.
    if (co_await _movie->LoadMovie(end, true, fail, DestroyToken()))
        SetPlaying(_movie->IsPlaying()); // unless the player has paused it already
    else if (Exists())
        fail();
}

void MovieScreen::OnClickPlay()
{
    SetPlaying(true);
    _movie->Play();
    ShowControls(false);
}

void MovieScreen::OnClickPause()
{
    SetPlaying(false);
    _movie->Pause();
}

void MovieScreen::SetPlaying(bool isPlaying)
{
    _isPlaying = isPlaying;
    _playObject->SetActive(!isPlaying);
    _pauseObject->SetActive(isPlaying);
}
