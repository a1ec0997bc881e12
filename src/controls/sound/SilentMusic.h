#pragma once

#include "api/localsave/LocalSaveSetting.h"
#include "controls/sound/VoiceUtil.h"

/// The music is not heard as long as this lives.
struct SilentMusic
{
    SilentMusic() { VoicePlayer::Current->SetBgmVolume(0); }
    ~SilentMusic() { VoicePlayer::Current->SetBgmVolume(LocalSaveSetting::Instance().bgm); }
    SilentMusic(const SilentMusic&) = delete;
    SilentMusic& operator=(const SilentMusic&) = delete;
};
