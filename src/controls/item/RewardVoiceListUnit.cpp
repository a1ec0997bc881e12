/*
 * Shows a voice's title with its member's name and plays it on a tap. While the playback is
 * awaited, _playing holds the voice that was started, and Update compares it with the one shown,
 * so a reused cell does not mark the wrong voice.
 */
#include "controls/item/RewardVoiceListUnit.h"

#include "controls/button/BaseButton.h"
#include "controls/display/NodeSwitches.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "masterdata/tables/Voice.h"

COMPONENT(RewardVoiceListUnit, OnClickPlay)

void RewardVoiceListUnit::Created()
{
    _playButton->SetEnabled(_enablePlayVoice);
}

void RewardVoiceListUnit::Update()
{
    _buttonBlocker->SetActive(YarboSoundManager::Instance().IsPlayingVoice());
    _voiceIcon->SetPlaying(_playing != 0 && _playing == data.masterId);
}

void RewardVoiceListUnit::SetData(Data item)
{
    data = item;
    // Emptied first, so that a lookup that throws leaves no title of an earlier voice.
    _title->SetText("");
    const DTOVoice& voice = Master<VoiceMasterAccessor>().Require(item.masterId);
    _title->SetText(
        Message(Msg::COMMON_VOICE_OF, Master<MemberMasterAccessor>().Require(voice.memberId).name, voice.title));
}

Task<> RewardVoiceListUnit::OnClickPlay()
{
    // A second tap is dropped while the first is awaited.
    if (_playing != 0)
        co_return;
    // Its destructor clears _playing whether the await finishes or throws; otherwise the cell
    // could not play again.
    struct Playing
    {
        int& voice;
        ~Playing() { voice = 0; }
    } const playing{_playing = data.masterId};
    co_await VoiceUtil::PlayVoice(data.masterId, DestroyToken());
}
