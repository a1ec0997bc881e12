/*
 * Loads a movie on a worker, then moves its position with real time and lets the sound follow.
 * Opening runs as a coroutine: the number it took from _opening at its start is compared after the
 * waits, so a later opening or closing makes the earlier one give up. Drawing pulls the picture
 * through Show, and Update asks for another drawing when the time has reached another frame.
 * Changes of state and jumps go through FollowWithSound, which starts the sound anew at the
 * current position.
 */
#include "engine/view/movie/MediaPlayer.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Wait.h"
#include "engine/base/Worker.h"
#include "engine/view/movie/MovieFrames.h"
#include "engine/view/sound/AudioSource.h"
#include "engine/view/ui/Stage.h"

#include <fstream>
#include <sstream>

namespace engine
{

COMPONENT(MediaPlayer, Play, Pause, Stop)

namespace
{

struct Opened
{
    std::shared_ptr<MovieFile> file;
    std::optional<Picture> first;
    std::string sound;
    std::string failure;
};

Opened Open(std::ifstream& stream, MovieAlphaPacking packing, bool withFirstFrame)
{
    if (!stream)
        return {.failure = "there is no such file"};
    try
    {
        std::ostringstream bytes;
        bytes << stream.rdbuf();
        Opened opened{std::make_shared<MovieFile>(std::move(bytes).str(), packing)};
        opened.sound = opened.file->ReadSound();
        if (withFirstFrame)
            opened.first = opened.file->Read(0);
        return opened;
    }
    catch (const std::runtime_error& failure)
    {
        // A failure in the sound or the first frame drops the file too, so that a missing file is
        // the one sign of failure OpenMedia has to look for.
        return {.failure = failure.what()};
    }
}

} // namespace

MediaPlayer::MediaPlayer() = default;
MediaPlayer::~MediaPlayer() = default;

Task<bool> MediaPlayer::OpenMedia(std::string path, bool autoPlay)
{
    const int opening = ++_opening;
    _path = path;
    _isReady = false;
    _time = 0;
    SetState(autoPlay ? State::Playing : State::Paused);

    std::ifstream stream(path, std::ios::binary); // at once: the file may be deleted before a worker is free
    Opened opened =
        co_await OnWorker([&, packing = _packing, draws = bool(Engine::draw)] { return Open(stream, packing, draws); });
    std::shared_ptr<AudioClip> sound;
    if (!opened.sound.empty())
        sound = co_await AudioClip::Load(path, std::move(opened.sound));
    // Nothing of the component is touched between the first wait and this check: by now it may be
    // gone or busy with another movie.
    if (opening != _opening || !Exists())
        co_return false;
    if (!opened.file)
    {
        Fail(opened.failure).Forget();
        co_return false;
    }

    _facts = opened.file->GetFacts();
    _frames = std::make_unique<MovieFrames>(std::move(opened.file), std::move(opened.first));
    _sound = std::move(sound);
    // Seek may have set a time past the end while the length was unknown: 90 asked of a 60 second
    // movie becomes 60.
    _time = std::min(_time, _facts.seconds);
    Redraw();
    Announce(opening).Forget();
    co_return true;
}

Task<> MediaPlayer::Announce(int opening)
{
    co_await NextFrame(DestroyToken());
    if (opening == _opening)
        events.Publish(Notice::MetaDataReady);
    // A listener may have opened or closed a movie during the first notice, so the number is
    // compared again.
    if (opening != _opening)
        co_return;
    _isReady = true;
    FollowWithSound();
    events.Publish(Notice::FirstFrameReady);
}

/// Tells in the next frame, since it may happen while the tree is being drawn.
Task<> MediaPlayer::Fail(std::string why)
{
    LogError("the movie {} cannot be played: {}", _path, why);
    CloseMedia();
    // Taken after CloseMedia, which counts up itself; an earlier number would never match, and the
    // notice would be lost.
    const int opening = _opening;
    co_await NextFrame(DestroyToken());
    if (opening == _opening)
        events.Publish(Notice::Error);
}

void MediaPlayer::CloseMedia()
{
    ++_opening;
    if (IsOpen())
        Redraw();
    _isReady = false;
    SetState(State::Stopped);
    _frames.reset();
    _sound.reset();
    _facts = {};
    _time = 0;
}

void MediaPlayer::Play()
{
    if (_isReady && _time >= _facts.seconds)
        _time = 0;
    if (_state != State::Playing)
        SetState(State::Playing);
}

void MediaPlayer::Pause()
{
    SetState(State::Paused);
}

void MediaPlayer::Stop()
{
    SetState(State::Stopped);
}

void MediaPlayer::Rewind(bool pause)
{
    if (pause)
        Pause();
    Seek(0);
}

void MediaPlayer::Seek(double seconds)
{
    _time = std::max(0.0, _isReady ? std::min(seconds, _facts.seconds) : seconds);
    FollowWithSound();
}

void MediaPlayer::SetState(State state)
{
    _state = state;
    FollowWithSound();
}

void MediaPlayer::Update()
{
    if (IsRunning())
        Advance(Clock::Delta(TimeKind::Real));
    // Asks once per drawing: Show sets the flag again, so a movie that nobody draws causes no
    // redrawing here.
    if (_isWatched && _isReady && _facts.FrameAt(_time) != _frames->Shown())
    {
        _isWatched = false;
        Redraw();
    }
}

void MediaPlayer::Advance(double seconds)
{
    _time += seconds;
    if (_time < _facts.seconds)
        return;
    // What ran over is kept: 10.25 seconds into a movie of 10 go on at 0.25.
    if (_loops)
        return Seek(std::fmod(_time, _facts.seconds));
    _time = _facts.seconds;
    Stop();
    events.Publish(Notice::FinishedPlaying);
}

TexturePtr MediaPlayer::Show()
{
    if (!IsOpen())
        return nullptr;
    _isWatched = true;
    try
    {
        // While another movie is being opened, the picture of the old one stays, since _time
        // already belongs to the new.
        if (_isReady || _frames->Shown() < 0)
            _frames->Show(_facts.FrameAt(_time), Stage::IsTakingPicture());
        return _frames->GetTexture();
    }
    catch (const std::runtime_error& failure)
    {
        Fail(failure.what()).Forget();
        return nullptr;
    }
}

void MediaPlayer::SetVolume(float volume)
{
    _volume = volume;
    if (_speaker)
        _speaker->SetVolume(_isMuted ? 0 : _volume);
}

void MediaPlayer::MuteAudio(bool mute)
{
    _isMuted = mute;
    SetVolume(_volume);
}

void MediaPlayer::FollowWithSound()
{
    if (_speaker)
        _speaker->Stop();
    if (!_sound || !IsRunning())
        return;
    if (!_speaker)
        _speaker = &GetNode().Add<AudioSource>();
    SetVolume(_volume);
    _speaker->PlayOneShot(_sound, 1, _time);
}

} // namespace engine
