/*
 * Plays a movie in a view that stays open at the end, with its controls shown, until OnClickClose.
 */
#include "ui/movie/FullScreenMovieViewController.h"

#include "engine/base/ComponentClass.h"
#include "ui/movie/MovieScreen.h"

COMPONENT(FullScreenMovieViewController, OnClickClose)

void FullScreenMovieViewController::OnCreate()
{
    const auto packing = _data.isAlphaMovie ? MovieAlphaPacking::LEFT_RIGHT : MovieAlphaPacking::NONE;
    _screen->Play(_data.assetBundleName, packing, [this] { _screen->ShowControls(true); }).Forget();
}

void FullScreenMovieViewController::OnClickClose()
{
    // Asked before Close, so the callback gets true when the movie was still playing.
    if (_data.callBack)
        _data.callBack(_screen->IsPlaying());
    Close();
}
