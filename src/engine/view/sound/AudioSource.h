#pragma once

#include "engine/base/Component.h"
#include "engine/view/sound/AudioClip.h"

namespace engine
{

/// Plays one clip, looped or not, and beside it any number of one-shots. The game has three: for music, for effects and
/// for voices. What plays is told by the engine's real time, so it ends on time also without a sound device.
///
/// Only one source at a time plays a clip of its own; the next one to do so takes over. One-shots have no such limit.
class AudioSource final : public Component
{
public:
    FIELDS(Component, _loop, _volume)

    void SetClip(std::shared_ptr<AudioClip> clip);
    void SetLoop(bool loop) { _loop = loop; }
    /// 0 to 1; counts at once for all that sounds.
    void SetVolume(float volume);

    /// The clip from its beginning.
    void Play();
    void Pause();
    /// Goes on with a paused clip.
    void Resume();
    /// Ends the clip and all one-shots.
    void Stop();

    /// The scale is multiplied with the volume. `from` leaves out the first so many seconds.
    void PlayOneShot(std::shared_ptr<AudioClip> clip, float volumeScale = 1, double from = 0);

    /// True while the clip or any one-shot sounds.
    bool IsPlaying() const;

private:
    struct OneShot
    {
        std::shared_ptr<Mix_Chunk> sound; // keeps its clip
        int channel;
        float scale;
        double end;
    };

    void Disabled() override { Stop(); }

    bool IsClipPlaying() const;
    void StopClip();

    bool _loop = false;
    float _volume = 1;
    std::shared_ptr<AudioClip> _clip;
    double _end = 0;                // when the clip will have played
    std::optional<double> _rest;    // what is left of a paused clip
    std::vector<OneShot> _oneShots; // with those that ended since the last one began
};

} // namespace engine
