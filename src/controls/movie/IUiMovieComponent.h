#pragma once

#include "engine/base/Node.h"
#include "engine/view/movie/MovieFile.h"

struct MovieOptions
{
    bool loop = false;
    bool autoPlay = false; // as soon as it is loaded
};

/// Plays the movie of a bundle: PrepareMovie and SetAlphaPacking, await LoadMovie, then Play unless it plays by itself.
class IUiMovieComponent : public Component
{
public:
    using Action = std::function<void()>;

    /// May still be set when LoadMovie has returned, except with the light player.
    Action callBackFirstFrameReady;

    /// For the next load.
    virtual void PrepareMovie(std::string assetBundleName, MovieOptions options = {}) = 0;
    virtual void SetAlphaPacking(MovieAlphaPacking packing) {}
    /// The folder of the movie cache that its files lie in.
    virtual void SetTempPathRoot(std::string tempPathRoot) {}

    /// Whether the prepared movie is open now: not when it is missing or damaged, or a later load took its place.
    /// `finishedPlaying` is called whenever a movie that is no loop ends. Without `doDecoding` the movie must be in the
    /// cache already.
    virtual Task<bool> LoadMovie(Action finishedPlaying = {}, bool doDecoding = true, Action error = {},
                                 CancelToken ct = {}) = 0;
    /// All steps for a figure that moves on until it is closed, as members do.
    Task<bool> PlayLoop(std::string assetBundleName, CancelToken ct = {});
    virtual void CloseMedia() = 0;

    /// Brings movies into the cache ahead of their use, all at once.
    virtual Task<> DecodingMovieList(std::vector<std::string> moviePathList, CancelToken ct = {}) = 0;
    Task<> DecodingMovieList(const std::vector<std::vector<std::string>>& moviePathList, CancelToken ct = {});

    virtual void Play() = 0;
    virtual void Pause() {}
    /// Plays only if a movie is open.
    virtual void Resume() {}
    virtual void Stop() {}
    virtual void Rewind(bool pause) {}
    virtual void Seek(double time) {}
    void SeekFast(double time) { Seek(time); }

    virtual bool IsPlaying() const = 0;
    virtual bool IsPaused() const { return false; }
    virtual bool IsLooping() const = 0;
    /// In seconds.
    virtual double GetCurrentTime() const { return 0; }
    virtual double GetDuration() const = 0;

    virtual void SetActiveDisplay(bool isActive) = 0;
    virtual bool GetActiveDisplay() const = 0;
    virtual void ChangeColor(const Color& color) {}
    virtual void SetVolume(float volume) {}
};
