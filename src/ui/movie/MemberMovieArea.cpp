/*
 * Plays a member's looping movie together with a voice line, with or without the message box. Each
 * Play takes a fresh token, downloads movie and voice side by side, loads the movie and then
 * places the picture. The token source in _play keeps overlapping requests apart: a newer Play or
 * CloseMedia cancels it, and Play asks its own token after each wait.
 */
#include "ui/movie/MemberMovieArea.h"

#include "controls/movie/MovieUtil.h"
#include "controls/movie/UiMovieComponentProvider.h"
#include "controls/sound/YarboSoundManager.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Format.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "resources/ResourceManager.h"
#include "ui/member/MemberMessage.h"

COMPONENT(MemberMovieArea)

namespace
{

// "0" turns into the empty string, so the code below tests for empty alone; a name such as "v12"
// passes through.
std::string VoiceName(std::string voice)
{
    return voice == "0" ? std::string() : std::move(voice);
}

Task<> Download(const std::string& movie, const std::string& voice)
{
    // An empty voice gets an empty task, so no asset path is built from it.
    return WhenAll(MovieUtil::DownloadMovie({movie}),
                   voice.empty() ? Task<>()
                                 : ResourceManager::DownloadAsset({YarboSoundManager::GetVoiceAssetPath(voice)}));
}

} // namespace

IUiMovieComponent& MemberMovieArea::GetMovie() const
{
    return _movieProvider->GetUiMovieComponent();
}

void MemberMovieArea::ResetOffsetY()
{
    MovieUtil::ResetMember(*_movieRootRectTransform);
}

/// The last request wins: one that is still loading ends quietly at its next step.
CancelToken MemberMovieArea::BeginPlay()
{
    // Cancel comes first: once the source is replaced, the earlier token is out of reach.
    _play.Cancel();
    _play = CancelSource{DestroyToken()};
    return _play.Token();
}

Task<> MemberMovieArea::Play(int memberId, std::string movieName, std::string message, std::string voice)
{
    const std::string name = Master<MemberMasterAccessor>().Require(memberId).name;
    // With the default format, member 3 and "hello" give raw/movie/3/l/hello_mp4.
    const std::string movie = FormatText(_moviePathFormat, memberId, movieName);
    const CancelToken play = BeginPlay();
    voice = VoiceName(std::move(voice));

    co_await Download(movie, voice);
    // Both requests share one movie component, so an overtaken one must not load over the newer.
    if (!play.IsCancelled())
        co_await InitializeMovie(movie);
    if (play.IsCancelled())
        co_return;
    _message->Play({name, std::move(message), std::move(voice)});
    MovieUtil::PlaceMember(*_movieRootRectTransform, memberId);
}

Task<> MemberMovieArea::Play(int memberId, std::string movieName, std::string voice)
{
    const std::string movie = FormatText(_moviePathFormat, memberId, movieName);
    const CancelToken play = BeginPlay();
    voice = VoiceName(std::move(voice));
    _message->GetNode().SetActive(false);

    co_await Download(movie, voice);
    if (play.IsCancelled())
        co_return;
    // Done even when there is no new voice, or the earlier line would run on.
    YarboSoundManager::Instance().StopVoice();
    if (!voice.empty())
        YarboSoundManager::Instance().PlayVoice(voice);
    co_await InitializeMovie(movie);
    if (!play.IsCancelled())
        MovieUtil::PlaceMember(*_movieRootRectTransform, memberId);
}

Task<> MemberMovieArea::InitializeMovie(std::string moviePath, std::function<void()> movieEnd)
{
    IUiMovieComponent& movie = GetMovie();
    movie.PrepareMovie(std::move(moviePath), {.loop = true, .autoPlay = true});
    movie.SetAlphaPacking(MovieAlphaPacking::LEFT_RIGHT);
    movie.callBackFirstFrameReady = {};
    co_await movie.LoadMovie(std::move(movieEnd));
}

void MemberMovieArea::SetSeek()
{
    IUiMovieComponent& movie = GetMovie();
    movie.Seek(0);
    movie.Play();
    movie.SetActiveDisplay(true);
}

void MemberMovieArea::CloseMedia()
{
    // Cancelled first, so that a Play still downloading does not open its movie after the close.
    _play.Cancel();
    GetMovie().CloseMedia();
}
