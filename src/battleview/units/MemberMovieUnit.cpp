/*
 * Plays movies through a ring of buffers: the next buffer loads at alpha 0, starts, and is
 * cross-faded with the one on screen, whose media is then closed. Requests go into the single slot
 * _request, so a newer one overwrites one that still waits, and Update takes it out when no movie
 * is being prepared. _isPreparing covers loading and fading, and Update, PlayDefaultMovieImmediate
 * and Destroy hold back while it is set. A one-shot returns to _loopMoviePath from Update shortly
 * before its end, or from the callback given to LoadMovie.
 */
#include "battleview/units/MemberMovieUnit.h"

#include "controls/movie/LightUiMovieComponent.h"
#include "controls/movie/UiMovieComponentProvider.h"
#include "engine/base/AtExit.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Fade.h"

COMPONENT(MemberMovieUnit)

namespace
{
constexpr float stillSeconds = 1.2f; // how long a picture is seen, with the fade to the next one

CanvasGroup& AlphaOf(const UiMovieComponentProvider& buffer)
{
    return *buffer.Get<CanvasGroup>();
}
} // namespace

void MemberMovieUnit::Created()
{
    for (const auto& buffer : _movieUnits)
        AlphaOf(*buffer).SetAlpha(0);
    // Begins at the last buffer so that the first movie lands in buffer 0: with two buffers, (1 +
    // 1) % 2 = 0.
    _currentUnitIndex = _movieUnits.size() - 1;
}

// The index moves on after the fade, so during a change this is still the old movie.
IUiMovieComponent& MemberMovieUnit::currentMovie() const
{
    return _movieUnits.at(_currentUnitIndex)->GetUiMovieComponent();
}

// ---- Requests ----

void MemberMovieUnit::RequestPlayDefaultMovie(std::string moviePath, bool force)
{
    // An empty path keeps the loop there was, and Update then drops the request.
    if (!moviePath.empty())
        _loopMoviePath = moviePath; // at once: a reaction may take the request's place, and must hand back to this one
    _request = {.path = std::move(moviePath), .force = force};
}

void MemberMovieUnit::RequestPlayCombinedOneShotMovie(std::string moviePath, double startTime,
                                                      std::function<void()> onPlay)
{
    _request = {MovieType::OneShot, std::move(moviePath), startTime, true, std::move(onPlay)};
}

void MemberMovieUnit::ReturnToLoop()
{
    // A request that waits already goes before the loop.
    if (!_request)
        RequestPlayDefaultMovie(_loopMoviePath, true);
}

Task<> MemberMovieUnit::PlayDefaultMovieImmediate(std::string moviePath, CancelToken ct)
{
    // Two runs of PlayNew would share the buffers and the flag. The token ends just this wait;
    // Play has its own.
    while (_isPreparing)
        co_await NextFrame(ct);
    // Cleared after the wait, so requests made during it are dropped too.
    _request.reset();
    _loopMoviePath = moviePath;
    co_await Play({.path = std::move(moviePath), .force = true});
}

void MemberMovieUnit::Update()
{
    if (_isPreparing)
        return;
    // A one-shot of 3 s with a fade of 0.2 s asks for the loop from 2.8 s on, and the lines below
    // take that request in the same frame.
    if (!_loopMoviePath.empty() && !currentMovie().IsLooping() && currentMovie().GetCurrentTime() >= _triggerTime)
        ReturnToLoop();
    if (auto request = std::exchange(_request, {}); request && !request->path.empty())
        Play(std::move(*request)).Forget();
}

// ---- Playing ----

Task<> MemberMovieUnit::Play(MovieRequest request)
{
    DestroyToken().ThrowIfCancelled();
    if (request.path == _currentMoviePath)
        co_return PlayAgain(request);

    _movieTokenSource = {};
    _isPreparing = true;
    // Runs on a cancel or an exception as well; with the flag left set, Update would start nothing
    // more.
    const AtExit done([this] { _isPreparing = false; });
    co_await PlayNew(std::move(request), _movieTokenSource.Token());
}

void MemberMovieUnit::PlayAgain(const MovieRequest& request)
{
    IUiMovieComponent& player = currentMovie();
    if (request.type == MovieType::OneShot)
        player.Seek(request.startTime);
    else if (request.force || !player.IsPlaying())
        player.Rewind(false);
    player.Resume(); // it may have reached its end
    if (request.onPlay)
        request.onPlay();
}

Task<> MemberMovieUnit::PlayNew(MovieRequest request, CancelToken ct)
{
    const std::size_t nextUnitIndex = (_currentUnitIndex + 1) % _movieUnits.size();
    const Ptr<UiMovieComponentProvider> current = _movieUnits[_currentUnitIndex];
    const Ptr<UiMovieComponentProvider> next = _movieUnits[nextUnitIndex];
    const Ptr<IUiMovieComponent> player = &next->GetUiMovieComponent();

    AlphaOf(*next).SetAlpha(0);
    const bool isLoaded = co_await Load(player, request, ct);
    ct.ThrowIfCancelled();
    if (!isLoaded)
    {
        // What waited is dropped too, while the index and the current path stay those of the old
        // movie.
        _request.reset();
        GetNode().SetActive(false);
        co_return;
    }

    // Can be set before the fade, since Update does not read it while _isPreparing is set.
    if (request.type == MovieType::OneShot)
        _triggerTime = player->GetDuration() - fadeTime;
    player->Seek(request.startTime);
    player->Play();
    while (!player->IsPlaying())
        co_await NextFrame(ct);
    _currentMoviePath = request.path;
    if (request.onPlay)
        request.onPlay();

    // The new one is there soon and the old one leaves late, so that the ground hardly shines through him.
    const auto fade = [&](const UiMovieComponentProvider& buffer, float to, Ease ease)
    { return Fade(AlphaOf(buffer), to, fadeTime).SetEase(ease).Wait(ct); };
    // Halfway through, the cubic curves put both pictures at 0.875: 1 - 0.5³ for each.
    co_await WhenAll(fade(*next, 1, Ease::OutCubic), fade(*current, 0, Ease::InCubic));
    current->GetUiMovieComponent().CloseMedia();
    _currentUnitIndex = nextUnitIndex;
}

/// Whether its first frame is there.
Task<bool> MemberMovieUnit::Load(Ptr<IUiMovieComponent> player, MovieRequest request, CancelToken ct)
{
    const Completion<bool> firstFrame;
    player->PrepareMovie(request.path, {.loop = request.type == MovieType::Default});
    player->SetAlphaPacking(MovieAlphaPacking::LEFT_RIGHT);
    // Set before loading, so that a frame which comes early is not missed.
    player->callBackFirstFrameReady = [firstFrame] { firstFrame.Set(true); };
    if (auto* still = dynamic_cast<LightUiMovieComponent*>(player.Get()))
        still->SetDuration(stillSeconds - fadeTime);

    // The callback can come after the unit is gone, hence the check of self. An end reported by a
    // buffer that is not the current one is ignored.
    const auto finished = [self = Ptr(this), player]
    {
        if (self && !player->IsLooping() && player == &self->currentMovie())
            self->ReturnToLoop();
    };
    if (!co_await player->LoadMovie(finished, true, [firstFrame] { firstFrame.Set(false); }, ct))
        co_return false;
    // Until lets the token break off the wait; afterwards the answer, true or false, is there.
    co_await Until([&] { return firstFrame.IsDone(); }, ct);
    player->callBackFirstFrameReady = {};
    co_return co_await firstFrame.Wait();
}

void MemberMovieUnit::Stop()
{
    for (const auto& buffer : _movieUnits)
        buffer->GetUiMovieComponent().CloseMedia();
}

void MemberMovieUnit::Pause()
{
    for (const auto& buffer : _movieUnits)
        buffer->GetUiMovieComponent().Pause();
}

void MemberMovieUnit::Resume()
{
    for (const auto& buffer : _movieUnits)
        buffer->GetUiMovieComponent().Resume();
}

Task<> MemberMovieUnit::Destroy()
{
    // With no request and no loop path, Update has nothing left to start while this waits.
    _request.reset();
    _loopMoviePath.clear();
    _movieTokenSource.Cancel();
    // The cancelled PlayNew has to unwind before the movies are closed and the node goes.
    while (_isPreparing)
        co_await NextFrame(DestroyToken());
    Stop();
    GetNode().Destroy();
}
