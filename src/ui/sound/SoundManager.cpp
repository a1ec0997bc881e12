/*
 * Creates the three sound controllers when the manager awakes.
 */
#include "ui/sound/SoundManager.h"

#include "engine/base/ComponentClass.h"

COMPONENT(SoundManager)

void SoundManager::OnAwake()
{
    bgmController->Create();
    seController->Create();
    voiceController->Create();
}
