/*
 * Runs two players in turn: PlayMovie loads on the waiting one, whose first frame lets TakeOver
 * show it and close the other. _nextMovie and _currentMovie swap roles there, so _nextMovie is the
 * one to load on. One cancel source covers the running request, and a new PlayMovie or Stop
 * cancels it.
 */
#include "ui/movie/UiMovieBufferUnit.h"

#include "controls/movie/UiMovieComponent.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "resources/ResourceManager.h"

COMPONENT(UiMovieBufferUnit)

void UiMovieBufferUnit::Created()
{
    _defaultMovieScale = _movie1->GetNode().Scale();
    _movie2->GetNode().SetScale(Vec3{});
    _nextMovie = _movie1;
    _currentMovie = _movie2;
}

Task<> UiMovieBufferUnit::PlayMovie(std::string moviePath, bool isOneShot, std::string loopMovie,
                                    std::function<void()> firstFrameReadyCallback, CancelToken ct)
{
    if (!Exists())
        co_return;
    _cancellation.Cancel();
    _cancellation = CancelSource{ct, DestroyToken()};
    const CancelToken play = _cancellation.Token();

    // Held locally, since TakeOver can swap _nextMovie while this request is still waiting.
    const Ptr<UiMovieComponent> target = _nextMovie;
    target->CloseMedia();
    target->callBackFirstFrameReady = [=, this] { TakeOver(firstFrameReadyCallback, play).Forget(); };
    const auto end = [=, this]
    {
        if (finishedPlaying)
            finishedPlaying();
        // A newer request or Stop cancels play, and then the loop must not start over it.
        if (isOneShot && !loopMovie.empty() && !play.IsCancelled())
            PlayMovie(loopMovie, false).Forget();
    };
    try
    {
        co_await ResourceManager::DownloadAsset({moviePath}, {.ct = play});
        play.ThrowIfCancelled();
        target->PrepareMovie(moviePath, {.loop = !isOneShot, .autoPlay = true});
        target->SetAlphaPacking(MovieAlphaPacking::LEFT_RIGHT);
        co_await target->LoadMovie(end, true, {}, play);
    }
    catch (const Cancelled&)
    {
    }
}

/// The players change roles only now, so that a load that fails or is overtaken never costs the movie on the screen.
Task<> UiMovieBufferUnit::TakeOver(std::function<void()> firstFrameReadyCallback, CancelToken ct)
{
    // A token cancelled in the meantime ends this before the swap, so both players keep their
    // roles.
    co_await NextFrame(std::move(ct));
    _currentMovie->CloseMedia();
    _currentMovie->GetNode().SetScale(Vec3{});
    _nextMovie->GetNode().SetScale(_defaultMovieScale);
    std::swap(_currentMovie, _nextMovie);
    if (firstFrameReadyCallback)
        firstFrameReadyCallback();
}

void UiMovieBufferUnit::Stop()
{
    _cancellation.Cancel();
    // Destroyed comes here too, when a player may already be gone.
    for (const Ptr<UiMovieComponent>& movie : {_movie1, _movie2})
        if (movie)
            movie->CloseMedia();
}
