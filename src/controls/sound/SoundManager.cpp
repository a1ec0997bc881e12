/*
 * Readies the three sound controllers on awakening, then sets the player that voice code uses.
 */
#include "controls/sound/SoundManager.h"

#include "controls/sound/YarboSoundManager.h"

#include "engine/base/ComponentClass.h"

COMPONENT(SoundManager)

void SoundManager::OnAwake()
{
    bgmController->Create();
    seController->Create();
    voiceController->Create();
    VoicePlayer::Current = &YarboSoundManager::Instance();
}
