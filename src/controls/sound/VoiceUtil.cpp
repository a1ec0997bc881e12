/*
 * Plays a voice with the music silenced, unless one is playing already, and saves its id as
 * played.
 */
#include "controls/sound/VoiceUtil.h"

#include "api/localsave/LocalSaveVoiceCollection.h"
#include "controls/sound/SilentMusic.h"

Task<> VoiceUtil::PlayVoice(int voiceId, CancelToken ct)
{
    if (VoicePlayer::Current->IsVoicePlaying())
        co_return;
    // Lives until the coroutine ends, also by an exception, and then brings the music back.
    const SilentMusic silence;
    const Task<> voice = VoicePlayer::Current->PlayVoice(std::to_string(voiceId), ct);
    LocalSaveVoiceCollection::Instance().SavePlayedVoiceId(voiceId);
    co_await voice;
}
