/*
 * Plays a source's own clip through SDL_mixer's one music stream and its one-shots through mixer
 * channels. All sources share `streaming`: Play takes the stream from whoever has it, StopClip
 * gives it up. End times on the real clock, not the mixer, tell what still sounds.
 */
#include "engine/view/sound/AudioSource.h"

#include "engine/base/Clock.h"
#include "engine/base/ComponentClass.h"

#include <SDL2/SDL_mixer.h>

namespace engine
{

COMPONENT(AudioSource, Play, Pause, Resume, Stop)

namespace
{

// The device is a little behind: an ended clip stays in memory until its last tone has left.
constexpr double Latency = 0.5; // seconds

/// The source whose clip has the music stream.
AudioSource* streaming = nullptr;

int Level(float volume)
{
    return static_cast<int>(std::lround(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME));
}

double Now()
{
    return Clock::Now(TimeKind::Real);
}

/// What is left of a clip's sound after some seconds, without a copy.
std::shared_ptr<Mix_Chunk> Rest(std::shared_ptr<AudioClip> clip, Mix_Chunk* whole, double from)
{
    int rate = 0, channels = 0;
    Uint16 format = 0;
    if (!whole || from <= 0 || !Mix_QuerySpec(&rate, &format, &channels))
        return {std::move(clip), whole};
    // Whole sample frames, so that the channels keep their turns: 0.5 seconds of 16-bit stereo at
    // 44100 are 22050 * 2 * 2 = 88200 bytes.
    const auto skipped = std::min(whole->alen, Uint32(from * rate) * channels * (SDL_AUDIO_BITSIZE(format) / 8));
    // The new chunk only points into the clip's samples, so its deleter keeps the clip alive.
    return {Mix_QuickLoad_RAW(whole->abuf + skipped, whole->alen - skipped),
            [clip = std::move(clip)](Mix_Chunk* rest) { Mix_FreeChunk(rest); }};
}

} // namespace

void AudioSource::SetClip(std::shared_ptr<AudioClip> clip)
{
    StopClip();
    _clip = std::move(clip);
}

void AudioSource::SetVolume(float volume)
{
    _volume = volume;
    if (streaming == this)
        Mix_VolumeMusic(Level(volume));
    // A shot past its end may have lost its channel to another sound, so that channel is left
    // alone.
    for (const OneShot& shot : _oneShots)
        if (shot.channel >= 0 && shot.end > Now())
            Mix_Volume(shot.channel, Level(volume * shot.scale));
}

void AudioSource::Play()
{
    StopClip();
    if (!_clip || !_clip->_stream)
        return;
    if (streaming)
        streaming->StopClip();
    streaming = this;
    _end = _loop ? std::numeric_limits<double>::infinity() : Now() + _clip->Length();
    Mix_VolumeMusic(Level(_volume));
    Mix_PlayMusic(_clip->_stream, _loop ? -1 : 0);
}

void AudioSource::Pause()
{
    if (!IsClipPlaying())
        return;
    // With an end at 100, a pause at 97 keeps 3 seconds; Resume at 110 then sets the end to 113.
    _rest = _end - Now();
    Mix_PauseMusic();
}

void AudioSource::Resume()
{
    if (streaming != this || !_rest)
        return;
    _end = Now() + *std::exchange(_rest, {});
    Mix_ResumeMusic();
}

void AudioSource::Stop()
{
    StopClip();
    for (const OneShot& shot : std::exchange(_oneShots, {}))
        if (shot.channel >= 0 && shot.end > Now())
            Mix_HaltChannel(shot.channel);
}

void AudioSource::StopClip()
{
    _rest.reset();
    // A source that has lost the stream must not halt the clip of the next one.
    if (streaming != this)
        return;
    streaming = nullptr;
    Mix_HaltMusic();
}

void AudioSource::PlayOneShot(std::shared_ptr<AudioClip> clip, float volumeScale, double from)
{
    std::erase_if(_oneShots, [](const OneShot& shot) { return shot.end + Latency < Now(); });
    if (!clip || clip->Length() <= from)
        return;
    auto sound = Rest(clip, clip->Decoded(), from);
    const int channel = sound ? Mix_PlayChannel(-1, sound.get(), 0) : -1;
    if (channel >= 0)
        Mix_Volume(channel, Level(_volume * volumeScale));
    // Kept even without a channel, so that IsPlaying holds for the sound's length: 3 seconds,
    // played from 1 on, end in 2.
    const double end = Now() + clip->Length() - from;
    _oneShots.push_back({std::move(sound), channel, volumeScale, end});
}

bool AudioSource::IsClipPlaying() const
{
    return streaming == this && !_rest && _end > Now();
}

bool AudioSource::IsPlaying() const
{
    return IsClipPlaying() || std::ranges::any_of(_oneShots, [](const OneShot& shot) { return shot.end > Now(); });
}

} // namespace engine
