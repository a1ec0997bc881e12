#pragma once

#include "engine/base/Task.h"

/// What voices need of the app's sound. The sound manager fills it.
class VoicePlayer
{
public:
    inline static VoicePlayer* Current = nullptr;

    virtual bool IsVoicePlaying() const = 0;
    virtual void SetBgmVolume(float volume) = 0;
    /// Ends with the voice, and at once when it cannot be played. A cancelled token ends the wait.
    virtual Task<> PlayVoice(std::string name, CancelToken ct) = 0;

protected:
    ~VoicePlayer() = default;
};

struct VoiceUtil
{
    /// Plays a member's voice while the music is silent, and notes that it was heard. Does nothing while another one
    /// plays.
    static Task<> PlayVoice(int voiceId, CancelToken ct = {});
};
