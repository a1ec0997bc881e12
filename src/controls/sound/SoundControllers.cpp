/*
 * Plays music so that a request for the current track lets it run on, and a pause also holds for a
 * track still loading.
 */
#include "controls/sound/SoundControllers.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/sound/AudioSource.h"

COMPONENT(SoundControllerBGM)
COMPONENT(SoundControllerSE)
COMPONENT(SoundControllerVoice)

void SoundControllerBGM::ExecutePlay(int id)
{
    if (_lastPlayName == GetClip(id).bundleName)
        return;
    PlayById(id);
    _currentPlayId = id;
    _lastPlayName = GetClip(id).bundleName;
    // If request 5 was paused while loading, it starts paused; request 6 plays.
    if (_pausedRequest == LastRequest())
        audioSource->Pause();
}

void SoundControllerBGM::OnChangeAssetBundleMode()
{
    if (!_lastPlayName.empty())
        PlayById(_currentPlayId);
}

void SoundControllerBGM::StopCurrentBgm()
{
    Stop();
    // With the name kept, ExecutePlay would skip the same track when it is asked for again.
    _lastPlayName.clear();
}

void SoundControllerBGM::PauseCurrentBgm()
{
    _pausedRequest = LastRequest();
    audioSource->Pause();
}

void SoundControllerBGM::ResumeCurrentBgm()
{
    // Requests are numbered from 1, so 0 matches none.
    _pausedRequest = 0;
    audioSource->Resume();
}
