#pragma once

#include "controls/sound/VoiceUtil.h"
#include "core/corelib/Singleton.h"
#include "engine/base/Event.h"
#include "engine/base/Task.h"

/// The sounds of the game by their short names: "se_main", "bgm_title". Silent while there is no SoundManager.
class YarboSoundManager : public Singleton<YarboSoundManager>, public VoicePlayer
{
public:
    /// Nothing happens when there is no such effect.
    void PlaySe(const std::string& name);
    void PlaySeAssetBundle(const std::string& assetBundleName);
    /// Repeats an effect, after a delay, until the result ends. The last one then sounds to its end.
    Task<Subscription> PlaySeLoopShot(std::string name, float delaySec);
    void StopSe();

    void PlayVoice(const std::string& name);
    void StopVoice();
    bool IsPlayingVoice() const;

    /// Goes on when that track plays already.
    void PlayBgm(const std::string& name);
    void StopBgm();
    void PauseBgm();
    void ResumeBgm();

    // For VoiceUtil, which knows of no sound manager.
    bool IsVoicePlaying() const override { return IsPlayingVoice(); }
    void SetBgmVolume(float volume) override;
    Task<> PlayVoice(std::string name, CancelToken ct) override;

    static std::string GetSeAssetBundleName(const std::string& name) { return "misc/audio/se/" + name + "_mp3"; }
    static std::string GetVoiceAssetPath(const std::string& name) { return "misc/audio/voice/" + name + "_mp3"; }
    static std::string GetMusicAssetBundleName(const std::string& file) { return "misc/audio/" + file + "_mp3"; }
};
