#pragma once

#include "controls/sound/SoundControllers.h"
#include "controls/sound/SoundManager.h"
#include "engine/base/Tween.h"

/// The music gives way to a cut-in's movie. It has its former volume when this ends.
class LoweredMusic
{
public:
    LoweredMusic() : _music(SoundManager::Instance()->bgmController), _prevVolume(_music->GetVolume()) { FadeTo(0.3f); }
    LoweredMusic(const LoweredMusic&) = delete;

    ~LoweredMusic()
    {
        _fade.Kill();
        if (_music)
            _music->SetVolume(_prevVolume);
    }

    /// Lets it rise again ahead of the end.
    Tween Restore() { return FadeTo(1); }

private:
    Tween FadeTo(float part)
    {
        _fade.Kill();
        return _fade = Tween::To(*_music, &SoundControllerBase::GetVolume, &SoundControllerBase::SetVolume,
                                 _prevVolume * part, 0.15);
    }

    Ptr<SoundControllerBase> _music;
    float _prevVolume;
    Tween _fade;
};
