#pragma once

#include "engine/base/Component.h"
#include "engine/view/movie/MovieFile.h"

namespace engine
{

class AudioClip;
class AudioSource;
class MovieFrames;
class Texture;

/// Plays a movie file, for a MovieDisplay to show. Its position goes with the engine's real time while its node is
/// active, whether or not anybody looks; frames are decoded only for being drawn.
class MediaPlayer final : public Component
{
public:
    enum class Notice
    {
        MetaDataReady,
        FirstFrameReady,
        FinishedPlaying, // never of a loop
        Error,           // the movie is closed by then
    };
    Event<Notice> events;

    MediaPlayer();
    ~MediaPlayer() override;

    /// For the movies that are opened from now on.
    void SetAlphaPacking(MovieAlphaPacking packing) { _packing = packing; }

    /// The movie before stands still until this one takes its place. False when the file cannot be played, or when
    /// another was asked for meanwhile. The first two notices come after the result, so there is time to listen.
    Task<bool> OpenMedia(std::string path, bool autoPlay);
    void CloseMedia();
    bool IsOpen() const { return _frames != nullptr; }

    /// From the start, if it has ended.
    void Play();
    void Pause();
    /// Stands still too, but does not count as paused.
    void Stop();
    void Rewind(bool pause);
    void Seek(double seconds);

    void SetLooping(bool loops) { _loops = loops; }
    bool IsLooping() const { return _loops; }
    bool IsPlaying() const { return IsOpen() && _state == State::Playing; }
    bool IsPaused() const { return IsOpen() && _state == State::Paused; }
    double GetCurrentTime() const { return _time; }
    double GetDuration() const { return _facts.seconds; }
    /// In pixels, without the mask; 0 while nothing is open.
    int GetVideoWidth() const { return _facts.width; }
    int GetVideoHeight() const { return _facts.height; }

    void SetVolume(float volume);
    void MuteAudio(bool mute);

    /// For whoever draws it now. Null while there is no picture.
    std::shared_ptr<Texture> Show();

protected:
    void Enabled() override { FollowWithSound(); }
    void Update() override;
    void Disabled() override { FollowWithSound(); }
    void Destroyed() override { CloseMedia(); }

private:
    enum class State
    {
        Stopped,
        Paused,
        Playing,
    };

    Task<> Announce(int opening);
    Task<> Fail(std::string why);
    void SetState(State state);
    void Advance(double seconds);
    bool IsRunning() const { return _isReady && _state == State::Playing && IsActiveAndEnabled(); }
    void FollowWithSound();

    MovieAlphaPacking _packing = MovieAlphaPacking::NONE;
    bool _loops = false;
    float _volume = 1;
    bool _isMuted = false;

    int _opening = 0; // counts up, so that what an earlier one began can tell
    std::string _path;
    MovieFile::Facts _facts;
    std::unique_ptr<MovieFrames> _frames;
    std::shared_ptr<AudioClip> _sound;
    Ptr<AudioSource> _speaker;
    State _state = State::Stopped;
    bool _isReady = false;
    bool _isWatched = false; // was drawn since it last asked for that
    double _time = 0;
};

} // namespace engine
