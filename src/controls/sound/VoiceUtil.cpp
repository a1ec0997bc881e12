#include "controls/sound/VoiceUtil.h"

#include "api/localsave/LocalSaveSetting.h"
#include "api/localsave/LocalSaveVoiceCollection.h"

namespace
{
struct SilentMusic
{
    SilentMusic() { VoicePlayer::Current->SetBgmVolume(0); }
    ~SilentMusic() { VoicePlayer::Current->SetBgmVolume(LocalSaveSetting::Instance().bgm); }
    SilentMusic(const SilentMusic&) = delete;
    SilentMusic& operator=(const SilentMusic&) = delete;
};
} // namespace

Task<> VoiceUtil::PlayVoice(int voiceId, CancelToken ct)
{
    if (VoicePlayer::Current->IsVoicePlaying())
        co_return;
    const SilentMusic silence;
    const Task<> voice = VoicePlayer::Current->PlayVoice(std::to_string(voiceId), ct);
    LocalSaveVoiceCollection::Instance().SavePlayedVoiceId(voiceId);
    co_await voice;
}
