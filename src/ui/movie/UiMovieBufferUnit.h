#pragma once

#include "engine/base/Node.h"

class UiMovieComponent;

/// Plays movies with a mask one after another without a gap: the next loads on a second, hidden player, which takes
/// over with its first frame.
class UiMovieBufferUnit final : public Component
{
public:
    /// Whenever a movie has come to its end.
    std::function<void()> finishedPlaying;

    /// A one-shot is followed by `loopMovie`, if that is not empty. When the load fails, the movie before stays.
    Task<> PlayMovie(std::string moviePath, bool isOneShot, std::string loopMovie = {},
                     std::function<void()> firstFrameReadyCallback = {}, CancelToken ct = {});
    void Stop();

    FIELDS(Component, _movie1, _movie2)

protected:
    void Created() override;
    void Destroyed() override { Stop(); }

private:
    Task<> TakeOver(std::function<void()> firstFrameReadyCallback, CancelToken ct);

    Ptr<UiMovieComponent> _movie1;
    Ptr<UiMovieComponent> _movie2;

    Ptr<UiMovieComponent> _nextMovie;
    Ptr<UiMovieComponent> _currentMovie;
    Vec3 _defaultMovieScale;
    CancelSource _cancellation;
};
