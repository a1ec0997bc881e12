/*
 * Plays and pauses a looping movie that is loaded on the first Show.
 */
#include "shell/download/DownloadingMovieArea.h"

#include "controls/movie/UiMovieComponent.h"
#include "engine/base/ComponentClass.h"

COMPONENT(DownloadingMovieArea)

void DownloadingMovieArea::Show()
{
    GetNode().SetActive(true);
    _movie->Play();
    if (!std::exchange(_wasAskedFor, true))
        Load().Forget();
}

Task<> DownloadingMovieArea::Load()
{
    _movie->PrepareMovie(_assetBundleName, {.loop = true, .autoPlay = true});
    // The answer of LoadMovie replaces the flag, so after false the next Show loads again.
    _wasAskedFor = co_await _movie->LoadMovie({}, true, {}, DestroyToken());
}

void DownloadingMovieArea::Hide()
{
    _movie->Pause();
    GetNode().SetActive(false);
}
