#pragma once

#include "engine/base/Node.h"

class IUiMovieComponent;
class UiMovieComponentProvider;

/// A member's movies: a loop, and one-shots that hand back to it by themselves. The next movie is loaded out of sight
/// and then faded in, so there is never a gap. Of the requests that pile up meanwhile, the newest counts.
/// A movie that cannot be loaded hides the unit.
class MemberMovieUnit final : public Component
{
public:
    float fadeTime = 0.2f;

    /// With `force`, the loop that plays already starts anew.
    void RequestPlayDefaultMovie(std::string moviePath, bool force);
    /// `onPlay` runs when the movie starts; never when a newer request takes its place.
    void RequestPlayOneShotMovie(std::string moviePath, std::function<void()> onPlay)
    {
        RequestPlayCombinedOneShotMovie(std::move(moviePath), 0, std::move(onPlay));
    }
    /// From that second on.
    void RequestPlayCombinedOneShotMovie(std::string moviePath, double startTime, std::function<void()> onPlay);
    /// Drops what was requested. Ends when the loop shows.
    Task<> PlayDefaultMovieImmediate(std::string moviePath, CancelToken ct = {});

    bool isPreparing() const { return _isPreparing; }
    const std::string& currentMoviePath() const { return _currentMoviePath; }

    void Stop();
    void Pause();
    void Resume();
    /// Closes the movies, and ends the node.
    Task<> Destroy();

    FIELDS(Component, _movieUnits, fadeTime)

private:
    enum class MovieType
    {
        Default,
        OneShot,
    };
    struct MovieRequest
    {
        MovieType type = MovieType::Default;
        std::string path;
        double startTime = 0;
        bool force = false;
        std::function<void()> onPlay = {};
    };

    void Created() override;
    void Update() override;
    void Destroyed() override { _movieTokenSource.Cancel(); }

    Task<> Play(MovieRequest request);
    void PlayAgain(const MovieRequest& request);
    Task<> PlayNew(MovieRequest request, CancelToken ct);
    Task<bool> Load(Ptr<IUiMovieComponent> player, MovieRequest request, CancelToken ct);
    void ReturnToLoop();
    IUiMovieComponent& currentMovie() const;

    std::vector<Ptr<UiMovieComponentProvider>> _movieUnits; // the buffers; each node has a CanvasGroup
    std::optional<MovieRequest> _request;
    std::string _loopMoviePath;
    std::string _currentMoviePath;
    std::size_t _currentUnitIndex = 0;
    double _triggerTime = 0; // of a one-shot: one fade before its end
    CancelSource _movieTokenSource;
    bool _isPreparing = false;
};
