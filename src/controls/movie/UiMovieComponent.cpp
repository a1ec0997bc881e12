/*
 * Plays a movie of the cache on a media player and shows it on a display. PrepareMovie only notes
 * the bundle and its options; LoadMovie then has the playable file made, puts its listeners on the
 * player and opens the file. Loading and closing raise the same counter, by which a load that
 * waited finds out that it was overtaken. The display is disabled when the movie's data is ready
 * and enabled again with its first frame.
 */
#include "controls/movie/UiMovieComponent.h"

#include "api/localsave/LocalSaveSetting.h"
#include "controls/movie/MovieUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Log.h"

COMPONENT(UiMovieComponent)

void UiMovieComponent::Started()
{
    // A volume that was set before the start wins over the one from the settings.
    if (!_hasOwnVolume)
        _mediaPlayerMovie->SetVolume(LocalSaveSetting::Instance().movie);
}

void UiMovieComponent::Destroyed()
{
    if (_mediaPlayerMovie)
        MovieUtil::RemoveAllListeners(*_mediaPlayerMovie);
    // Without a prepared movie the folder is left alone. The deletion runs on by itself, as
    // nothing waits for it here.
    if (!_assetBundleName.empty())
        MovieUtil::DeleteAllMovie(_tempPathRoot).Forget();
}

void UiMovieComponent::PrepareMovie(std::string assetBundleName, MovieOptions options)
{
    _assetBundleName = std::move(assetBundleName);
    _loop = options.loop;
    _autoPlay = options.autoPlay;
}

Task<bool> UiMovieComponent::LoadMovie(Action finishedPlaying, bool doDecoding, Action error, CancelToken ct)
{
    // The values are copied before the first wait, because PrepareMovie may replace them
    // meanwhile. If a second load starts while the first is decoding, the first holds 1, finds the
    // counter at 2 and returns false without opening anything.
    const int load = ++_load;
    const std::string name = _assetBundleName;
    const bool loop = _loop;
    const bool autoPlay = _autoPlay;

    if (doDecoding && !co_await Decode(name, ct))
        co_return false;
    ct.ThrowIfCancelled();
    if (load != _load || !Exists() || !_mediaPlayerMovie || !MovieUtil::IsExistMovie(_tempPathRoot, name))
        co_return false;

    // The listeners have to be in place before the file is opened, or early events would be
    // missed.
    Listen(std::move(finishedPlaying), std::move(error), ct);
    const bool isOpen = co_await MovieUtil::LoadMovie(
        *_mediaPlayerMovie, MovieUtil::GetTargetMovieFile(_tempPathRoot, name), loop, autoPlay);
    ct.ThrowIfCancelled();
    co_return isOpen;
}

Task<bool> UiMovieComponent::Decode(std::string assetBundleName, CancelToken ct)
{
    try
    {
        co_await MovieUtil::DecodingMovie(_tempPathRoot, assetBundleName, std::move(ct));
        co_return true;
    }
    catch (const std::runtime_error& failure)
    {
        LogError("the movie {} cannot be loaded: {}", assetBundleName, failure.what());
        co_return false;
    }
}

void UiMovieComponent::Listen(Action finishedPlaying, Action error, CancelToken ct)
{
    const auto unlessCancelled = [ct](Action action) // a copy, since an action may put another in its place
    {
        if (action && !ct.IsCancelled())
            action();
    };
    // The member is read when the frame arrives, so an action that is set during loading is still
    // called.
    const auto showFirstFrame = [this, unlessCancelled]
    {
        _displayMovie->SetEnabled(true);
        unlessCancelled(callBackFirstFrameReady);
    };
    MovieUtil::RemoveAllListeners(*_mediaPlayerMovie);
    MovieUtil::AddListener(*_mediaPlayerMovie, {.metaReady = [this] { _displayMovie->SetEnabled(false); },
                                                .firstFrameReady = showFirstFrame,
                                                .finishedPlaying = [=] { unlessCancelled(finishedPlaying); },
                                                .errorFailed = std::move(error)});
}

void UiMovieComponent::CloseMedia()
{
    ++_load;
    if (!_mediaPlayerMovie)
        return;
    _mediaPlayerMovie->CloseMedia();
    MovieUtil::RemoveAllListeners(*_mediaPlayerMovie);
}

Task<> UiMovieComponent::DecodingMovieList(std::vector<std::string> moviePathList, CancelToken ct)
{
    std::vector<Task<>> decodings;
    for (std::string& path : moviePathList)
        decodings.push_back(MovieUtil::DecodingMovie(_tempPathRoot, std::move(path), ct));
    return WhenAll(std::move(decodings));
}

void UiMovieComponent::Resume()
{
    if (_mediaPlayerMovie->IsOpen())
        Play();
}

void UiMovieComponent::SetActiveDisplay(bool isActive)
{
    _displayMovie->GetNode().SetActive(isActive);
    _displayMovie->SetEnabled(isActive);
}

void UiMovieComponent::SetVolume(float volume)
{
    _hasOwnVolume = true;
    _mediaPlayerMovie->SetVolume(volume);
}
