/*
 * Declares a player whose short methods pass straight to the media player or the display, while
 * loading, closing and volume need state of their own. PrepareMovie comes before LoadMovie, which
 * opens the bundle that was noted last. The short methods use the media player and the display
 * without a check, so both must be set before they are called.
 */
#pragma once

#include "controls/movie/IUiMovieComponent.h"
#include "engine/view/movie/MediaPlayer.h"
#include "engine/view/movie/MovieDisplay.h"

/// The full player: <use layout="ui/movie"/>. Empties its folder of the movie cache when it is destroyed.
class UiMovieComponent final : public IUiMovieComponent
{
public:
    void PrepareMovie(std::string assetBundleName, MovieOptions options = {}) override;
    void SetAlphaPacking(MovieAlphaPacking packing) override { _mediaPlayerMovie->SetAlphaPacking(packing); }
    // Change the folder only between loads: it is read when decoding begins and again after it.
    void SetTempPathRoot(std::string tempPathRoot) override { _tempPathRoot = std::move(tempPathRoot); }

    Task<bool> LoadMovie(Action finishedPlaying = {}, bool doDecoding = true, Action error = {},
                         CancelToken ct = {}) override;
    void CloseMedia() override;

    using IUiMovieComponent::DecodingMovieList;
    Task<> DecodingMovieList(std::vector<std::string> moviePathList, CancelToken ct = {}) override;

    void Play() override { _mediaPlayerMovie->Play(); }
    void Pause() override { _mediaPlayerMovie->Pause(); }
    void Resume() override;
    void Stop() override { _mediaPlayerMovie->Stop(); }
    void Rewind(bool pause) override { _mediaPlayerMovie->Rewind(pause); }
    void Seek(double time) override { _mediaPlayerMovie->Seek(time); }

    bool IsPlaying() const override { return _mediaPlayerMovie->IsPlaying(); }
    bool IsPaused() const override { return _mediaPlayerMovie->IsPaused(); }
    bool IsLooping() const override { return _mediaPlayerMovie->IsLooping(); }
    double GetCurrentTime() const override { return _mediaPlayerMovie->GetCurrentTime(); }
    double GetDuration() const override { return _mediaPlayerMovie->GetDuration(); }

    void SetActiveDisplay(bool isActive) override;
    // Tells whether the display component is enabled, so it is also false while an opened movie
    // waits for its first frame.
    bool GetActiveDisplay() const override { return _displayMovie->IsEnabled(); }
    void ChangeColor(const Color& color) override { _displayMovie->SetColor(color); }
    void SetVolume(float volume) override;
    void MuteAudio(bool bMute) { _mediaPlayerMovie->MuteAudio(bMute); }

    MediaPlayer& GetMediaPlayer() const { return *_mediaPlayerMovie; }
    MovieDisplay& GetDisplay() const { return *_displayMovie; }

    FIELDS(IUiMovieComponent, _tempPathRoot, _mediaPlayerMovie, _displayMovie)

protected:
    void Started() override;
    void Destroyed() override;

private:
    // Turns a failed decoding into false and a log entry; std::runtime_error is the one type it
    // catches.
    Task<bool> Decode(std::string assetBundleName, CancelToken ct);
    void Listen(Action finishedPlaying, Action error, CancelToken ct);

    std::string _tempPathRoot = "default";
    Ptr<MediaPlayer> _mediaPlayerMovie;
    Ptr<MovieDisplay> _displayMovie;

    // Empty until a movie is prepared, which tells Destroyed that the folder needs no emptying.
    std::string _assetBundleName;
    bool _loop = false;
    bool _autoPlay = false;
    // Once set it stays set, and Started then leaves the volume alone.
    bool _hasOwnVolume = false;
    int _load = 0; // counts up, so that an earlier one can tell that it is not wanted any more
};
