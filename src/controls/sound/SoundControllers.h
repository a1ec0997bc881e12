#pragma once

#include "controls/sound/SoundControllerBase.h"

/// Music: one track at a time, the one that was asked for last.
class SoundControllerBGM : public SoundControllerBase
{
public:
    void OnChangeAssetBundleMode() override;

    /// The bundle of the track that was started last; empty when there is none.
    const std::string& GetCurrentBgm() const { return _lastPlayName; }
    void StopCurrentBgm();
    /// A track that is still being loaded then waits too; one that is asked for later plays.
    void PauseCurrentBgm();
    void ResumeCurrentBgm();

protected:
    void ExecutePlay(int id) override;
    bool IsMusic() const override { return true; }
    bool IsWanted(int request) const override
    {
        return request == LastRequest() && SoundControllerBase::IsWanted(request);
    }

private:
    int _currentPlayId = 0;
    std::string _lastPlayName;
    int _pausedRequest = 0; // the latest when the music was paused
};

/// Effects.
class SoundControllerSE : public SoundControllerBase
{
protected:
    void ExecutePlay(int id) override { PlayOneShotById(id); }
};

class SoundControllerVoice : public SoundControllerBase
{
protected:
    void ExecutePlay(int id) override { PlayOneShotById(id); }
};
