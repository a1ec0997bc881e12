/*
 * Holds the controllers for music, effects and voices in a singleton; each can be used once
 * OnAwake has created its pool.
 */
#pragma once

#include "controls/sound/SoundControllers.h"
#include "core/corelib/SingletonComponent.h"

/// The players of everything that sounds.
class SoundManager final : public SingletonComponent<SoundManager>
{
public:
    Ptr<SoundControllerBGM> bgmController;
    Ptr<SoundControllerSE> seController;
    Ptr<SoundControllerVoice> voiceController;

    FIELDS(Component, bgmController, seController, voiceController)

protected:
    void OnAwake() override;
};
