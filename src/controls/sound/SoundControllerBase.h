#pragma once

#include "engine/base/Component.h"

namespace engine
{
class AudioClip;
class AudioSource;
} // namespace engine

/// Plays sounds by the names of their bundles, on the audio source of its node. Those loaded last stay in a small pool.
class SoundControllerBase : public Component
{
public:
    /// Makes the pool. Before anything else.
    void Create();

    /// Loads the sound first when the pool does not have it, or when forced to. Without an asset name, the bundle's
    /// only sound is meant.
    void Play(std::string bundleName, std::string assetName = {}, bool force = false);

    void SetVolume(float volume);
    float GetVolume() const { return _volume; }
    /// With all that sounds at once, or is still being loaded.
    void Stop();
    bool IsPlaying() const;

    /// Bundles are now taken from another place.
    virtual void OnChangeAssetBundleMode() {}

    FIELDS(Component, _poolSize, _oneShotDelta, _loop, _volume, audioSource)

protected:
    struct SoundClip
    {
        std::shared_ptr<AudioClip> audioClip;
        double lastPlayTime = 0; // when it was loaded
        std::string bundleName;
    };

    virtual Task<std::shared_ptr<AudioClip>> Load(std::string bundleName, std::string assetName);

    /// Plays a clip of the pool in the controller's own way.
    virtual void ExecutePlay(int id) = 0;
    virtual bool IsMusic() const { return false; }
    /// Whether a request is still to be played now that its clip is there.
    virtual bool IsWanted(int request) const { return request > _lastStopped; }

    /// As the one clip of the source.
    void PlayById(int id);
    /// Beside all others: not again right after the same one, and softer while that one still sounds.
    void PlayOneShotById(int id);

    /// Of the next one of this name; 0: it is not played at all.
    float GetOneShotVolumeScale(std::string_view bundleName) const;

    const SoundClip& GetClip(int id) const { return soundClipPool[id]; }
    int LastRequest() const { return _lastRequest; }

    OptionalPtr<AudioSource> audioSource;

private:
    struct OneShotPlayClipInfo
    {
        std::string bundleName;
        double playedAt = 0;
        double end = 0;
    };

    Task<> LoadAndPlay(std::string bundleName, std::string assetName, int request);
    int GetPoolId(std::string_view bundleName) const;

    int _poolSize = 1;
    float _oneShotDelta = 0.1f; // seconds between two of the same
    bool _loop = false;
    float _volume = 0.7f;
    std::vector<SoundClip> soundClipPool;
    std::vector<OneShotPlayClipInfo> oneShotPlayClipInfoList;
    int _lastRequest = 0;
    int _lastStopped = 0;
};
