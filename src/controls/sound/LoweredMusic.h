#pragma once

#include "controls/sound/SoundControllers.h"
#include "controls/sound/SoundManager.h"
#include "engine/base/Tween.h"

/// The music gives way to a movie. It has its former volume when this ends.
class LoweredMusic
{
public:
    explicit LoweredMusic(double fadeSeconds = 0.15)
        : _music(SoundManager::Instance()->bgmController), _prevVolume(_music->GetVolume())
    {
        FadeTo(0.3f, fadeSeconds);
    }
    LoweredMusic(const LoweredMusic&) = delete;

    ~LoweredMusic()
    {
        _fade.Kill();
        if (_music)
            _music->SetVolume(_prevVolume);
    }

    /// Lets it rise again ahead of the end.
    Tween Restore(double fadeSeconds = 0.15) { return FadeTo(1, fadeSeconds); }

private:
    Tween FadeTo(float part, double seconds)
    {
        _fade.Kill();
        return _fade = Tween::To(*_music, &SoundControllerBase::GetVolume, &SoundControllerBase::SetVolume,
                                 _prevVolume * part, seconds);
    }

    Ptr<SoundControllerBase> _music;
    float _prevVolume;
    Tween _fade;
};
