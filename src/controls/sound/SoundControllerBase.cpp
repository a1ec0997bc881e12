/*
 * Finds a sound in a pool of loaded clips or loads it into the pool, then lets the derived
 * controller play it by its slot. Create must come first, since it sizes the pool and provides the
 * audio source. Requests are numbered, so that a finished load can be checked against later
 * requests and stops. One-shot sounds are noted with their end, from which the volume of the next
 * one of the same name is worked out.
 */
#include "controls/sound/SoundControllerBase.h"

#include "core/util/StringUtil.h"
#include "engine/base/Clock.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Node.h"
#include "engine/view/sound/AudioSource.h"
#include "resources/ResourceManager.h"

COMPONENT(SoundControllerBase)

void SoundControllerBase::Create()
{
    // At least one slot, because LoadAndPlay overwrites the oldest and needs one to exist.
    soundClipPool.resize(std::max(1, _poolSize));
    oneShotPlayClipInfoList.resize(soundClipPool.size());
    if (!audioSource)
        audioSource = Get<AudioSource>();
    if (!audioSource)
        audioSource = &GetNode().Add<AudioSource>();
    audioSource->SetVolume(_volume);
}

void SoundControllerBase::Play(std::string bundleName, std::string assetName, bool force)
{
    // Pooled sounds are counted too, so that they also overtake music that is still loading.
    const int request = ++_lastRequest;
    const int id = force ? -1 : GetPoolId(bundleName);
    if (id >= 0)
        ExecutePlay(id);
    else
        LoadAndPlay(std::move(bundleName), std::move(assetName), request).Forget();
}

Task<> SoundControllerBase::LoadAndPlay(std::string bundleName, std::string assetName, int request)
{
    const auto clip = co_await Load(bundleName, assetName);
    if (!Exists())
        co_return;
    // The clip goes into the pool even if it is no longer wanted, so a later request finds it
    // there. The time is that of loading, so playing a clip often does not keep it longer.
    const auto oldest = std::ranges::min_element(soundClipPool, {}, &SoundClip::lastPlayTime);
    *oldest = {clip, Clock::Now(), bundleName};
    if (IsWanted(request))
        ExecutePlay(static_cast<int>(oldest - soundClipPool.begin()));
}

Task<std::shared_ptr<AudioClip>> SoundControllerBase::Load(std::string bundleName, std::string assetName)
{
    std::shared_ptr<const SoundAsset> asset;
    if (StringUtil::IsBlank(assetName))
        asset = co_await ResourceManager::LoadAssetAsync<SoundAsset>(bundleName);
    else
        asset = co_await ResourceManager::LoadAssetAsync<SoundAsset>(bundleName, assetName);
    if (!asset)
        throw std::runtime_error(fmt::format("{} has no sound {}", bundleName, assetName));
    // The pointer leads to the bytes but shares ownership of the whole asset.
    co_return co_await AudioClip::Load(bundleName, {asset, &asset->bytes},
                                       IsMusic() ? AudioClip::Use::Music : AudioClip::Use::OneShot);
}

int SoundControllerBase::GetPoolId(std::string_view bundleName) const
{
    const auto found = std::ranges::find(soundClipPool, bundleName, &SoundClip::bundleName);
    return found == soundClipPool.end() ? -1 : static_cast<int>(found - soundClipPool.begin());
}

void SoundControllerBase::PlayById(int id)
{
    audioSource->SetClip(soundClipPool[id].audioClip);
    audioSource->SetLoop(_loop);
    audioSource->SetVolume(_volume);
    audioSource->Play();
}

void SoundControllerBase::PlayOneShotById(int id)
{
    const SoundClip& clip = soundClipPool[id];
    const float scale = clip.audioClip ? GetOneShotVolumeScale(clip.bundleName) : 0;
    if (scale <= 0)
        return;
    const double now = Clock::Now();
    // A slot is free once its sound has ended; unused ones have the end 0.
    const auto free =
        std::ranges::find_if(oneShotPlayClipInfoList, [now](const auto& shot) { return shot.end <= now; });
    if (free != oneShotPlayClipInfoList.end()) // else it sounds, and does not count
        *free = {clip.bundleName, now, now + clip.audioClip->Length()};
    audioSource->PlayOneShot(clip.audioClip, scale);
}

float SoundControllerBase::GetOneShotVolumeScale(std::string_view bundleName) const
{
    const double now = Clock::Now();
    int sounding = 0;
    for (const OneShotPlayClipInfo& shot : oneShotPlayClipInfoList)
    {
        if (shot.bundleName != bundleName || shot.end <= now)
            continue;
        if (now - shot.playedAt < _oneShotDelta)
            return 0;
        ++sounding;
    }
    // With one sounding, the next gets 1 - 0.5^3 = 0.875; with two, 1 - (2/3)^3, about 0.70.
    return sounding == 0 ? 1 : 1 - std::pow(1 - 1.f / static_cast<float>(sounding + 1), 3.f);
}

void SoundControllerBase::SetVolume(float volume)
{
    _volume = volume;
    if (audioSource)
        audioSource->SetVolume(volume);
}

void SoundControllerBase::Stop()
{
    // If request 3 is still loading, 3 is noted here and its clip is not played; request 4 is.
    _lastStopped = _lastRequest;
    if (audioSource)
        audioSource->Stop();
}

bool SoundControllerBase::IsPlaying() const
{
    return audioSource && audioSource->IsPlaying();
}
