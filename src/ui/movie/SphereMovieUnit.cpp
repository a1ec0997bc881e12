/*
 * Downloads and decodes a panorama movie, plays it, and turns it by sliding the oversized display
 * behind the unit's own node. The display stays disabled until the first frame is ready. Both the
 * end of the movie and Close go through FinishPlay.
 */
#include "ui/movie/SphereMovieUnit.h"

#include "controls/movie/MovieUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/movie/MediaPlayer.h"
#include "engine/view/movie/MovieDisplay.h"
#include "resources/ResourceManager.h"

COMPONENT(SphereMovieUnit, Close)

Task<> SphereMovieUnit::Play(CancelToken ct)
{
    _display->SetEnabled(false);
    co_await ResourceManager::DownloadAsset({_assetBundleName}, {.ct = ct});
    co_await MovieUtil::DecodingMovie(_tempPathRoot, _assetBundleName, ct);
    if (!_mediaPlayer || !MovieUtil::IsExistMovie(_tempPathRoot, _assetBundleName))
        co_return;
    MovieUtil::RemoveAllListeners(*_mediaPlayer);
    MovieUtil::AddListener(*_mediaPlayer, {.firstFrameReady = [this] { _display->SetEnabled(true); },
                                           .finishedPlaying = [this] { FinishPlay(); }});
    co_await MovieUtil::LoadMovie(*_mediaPlayer, MovieUtil::GetTargetMovieFile(_tempPathRoot, _assetBundleName), false,
                                  true);
}

void SphereMovieUnit::SetRotate(float x, float y, float z)
{
    // The first angle stops at 90 degrees either way, while the others wrap into -180 to 180: 170
    // + 20 becomes -170.
    _rotation = {std::clamp(_rotation.x + x, -90.0f, 90.0f), std::remainder(_rotation.y + y, 360.0f),
                 std::remainder(_rotation.z + z, 360.0f)};
    Node& panorama = _display->GetNode();
    const Vec2 beyond = panorama.Size() - GetNode().Size();
    // With 1500 units of panorama beyond the window's width, y = 90 shifts it by 1500 * 90 / 360 =
    // 375; x = 90 shifts it by half the surplus height.
    panorama.SetPosition(beyond * Vec2{_rotation.y / 360, _rotation.x / 180});
    panorama.SetRotation(_rotation.z);
}

void SphereMovieUnit::FinishPlay()
{
    MovieUtil::RemoveAllListeners(*_mediaPlayer);
    if (finishPlay)
        finishPlay();
}

void SphereMovieUnit::Close()
{
    _mediaPlayer->Stop();
    FinishPlay();
    GetNode().Destroy();
}
