/*
 * Builds bundle paths from short sound names and hands them to the effect, voice and music
 * controllers of SoundManager. Each use of SoundManager is guarded by a check that it exists, so
 * without one the calls do nothing. Two coroutines add timing: one follows a voice until it falls
 * silent, the other starts a detached loop that lives as long as a shared flag is true.
 */
#include "controls/sound/YarboSoundManager.h"

#include "controls/sound/SoundManager.h"
#include "engine/base/Wait.h"
#include "engine/view/sound/AudioClip.h"
#include "resources/ResourceManager.h"

namespace
{

// Takes its arguments by value because it runs on after its caller has returned. The flag is read
// between waits, so ending the loop prevents the next play and does not cut the current one.
Task<> Repeat(std::string name, double delay, double period, std::shared_ptr<bool> isWanted)
{
    co_await Delay(delay, TimeKind::Real);
    while (*isWanted)
    {
        YarboSoundManager::Instance().PlaySe(name);
        co_await Delay(period, TimeKind::Real);
    }
}

} // namespace

void YarboSoundManager::PlaySe(const std::string& name)
{
    PlaySeAssetBundle(GetSeAssetBundleName(name));
}

void YarboSoundManager::PlaySeAssetBundle(const std::string& assetBundleName)
{
    if (SoundManager::Exists() && ResourceManager::IsAssetBundleExists(assetBundleName))
        SoundManager::Instance()->seController->Play(assetBundleName);
}

Task<Subscription> YarboSoundManager::PlaySeLoopShot(std::string name, float delaySec)
{
    const std::string bundle = GetSeAssetBundleName(name);
    const auto asset = co_await ResourceManager::LoadAssetAsync<SoundAsset>(bundle);
    // The clip is loaded for its length, which becomes the period: with a delay of 0.5 and a
    // length of 1.5, plays start about 0.5, 2 and 3.5 seconds after loading.
    const auto clip = co_await AudioClip::Load(bundle, asset->bytes);
    if (clip->Length() <= 0)
        co_return Subscription(); // damaged: there is nothing to repeat
    const auto isWanted = std::make_shared<bool>(true);
    Repeat(name, delaySec, clip->Length(), isWanted).Forget();
    co_return Subscription(isWanted);
}

void YarboSoundManager::StopSe()
{
    if (SoundManager::Exists())
        SoundManager::Instance()->seController->Stop();
}

void YarboSoundManager::PlayVoice(const std::string& name)
{
    if (SoundManager::Exists() && !name.empty())
        SoundManager::Instance()->voiceController->Play(GetVoiceAssetPath(name));
}

void YarboSoundManager::SetBgmVolume(float volume)
{
    if (SoundManager::Exists())
        SoundManager::Instance()->bgmController->SetVolume(volume);
}

Task<> YarboSoundManager::PlayVoice(std::string name, CancelToken ct)
{
    if (!SoundManager::Exists() || !ResourceManager::IsAssetBundleExists(GetVoiceAssetPath(name)))
        co_return;
    constexpr double longestLoad = 3;
    PlayVoice(name);
    // A voice may not sound at once, so its start is awaited first; otherwise the second wait
    // would end immediately. Started at 10, it gives up after 13, and the second wait then finds
    // silence.
    const double giveUp = Clock::Now() + longestLoad;
    co_await Until([this, giveUp] { return IsPlayingVoice() || Clock::Now() > giveUp; }, ct);
    co_await Until([this] { return !IsPlayingVoice(); }, ct);
}

void YarboSoundManager::StopVoice()
{
    if (SoundManager::Exists())
        SoundManager::Instance()->voiceController->Stop();
}

bool YarboSoundManager::IsPlayingVoice() const
{
    return SoundManager::Exists() && SoundManager::Instance()->voiceController->IsPlaying();
}

void YarboSoundManager::PlayBgm(const std::string& name)
{
    if (SoundManager::Exists())
        SoundManager::Instance()->bgmController->Play("misc/audio/bgm/" + name + "_mp3");
}

void YarboSoundManager::StopBgm()
{
    if (SoundManager::Exists())
        SoundManager::Instance()->bgmController->StopCurrentBgm();
}

void YarboSoundManager::PauseBgm()
{
    if (SoundManager::Exists())
        SoundManager::Instance()->bgmController->PauseCurrentBgm();
}

void YarboSoundManager::ResumeBgm()
{
    if (SoundManager::Exists())
        SoundManager::Instance()->bgmController->ResumeCurrentBgm();
}
