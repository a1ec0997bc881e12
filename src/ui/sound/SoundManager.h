/*
 * Gathers three sound controllers behind one singleton; all three pointers must be set before
 * OnAwake runs, since it calls through each.
 */
#pragma once

#include "core/corelib/SingletonComponent.h"
#include "ui/sound/SoundControllers.h"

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
