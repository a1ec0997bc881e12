// What lies on the device, and what the game writes into its logs.

#include "api/localsave/LocalSaveNotationVersion.h"
#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/VyxFilePath.h"
#include "masterdata/tables/Notation.h"
#include "tests/FullDisk.h"
#include "tests/journeys/run/Verb.h"
#include "tests/journeys/run/Watch.h"

#include <SDL.h>

namespace
{

void Damage(Player&, const Step& step)
{
    const std::string path =
        VyxFilePath::GetLocalAssetBundleDir() + "/" + CryptoUtil::AssetBundleNameToHash(step.Word(0));
    std::string bytes = FileUtil::Read(path);
    bytes[bytes.size() / 2] ^= 0x55;
    if (!FileUtil::WriteSafely(path, bytes))
        throw std::runtime_error("cannot write " + path);
}

void Disk(Player&, const Step& step)
{
    static std::optional<FullDisk> full;
    step.Says(0, "full") ? (void)full.emplace() : full.reset();
}

void Expect(Player& player, const Step& step)
{
    if (!step.Says(0, "error") || step.Word(1).empty())
        throw std::runtime_error("expect error \"a part of its text\"");
    player.GetWatch().Expect(step.Word(1), !step.Says(2, "maybe"));
}

void Logged(Player& player, const Step& step)
{
    const std::string path = player.GetSetting().dataFolder + "/event_log.txt";
    if (!player.StepUntil([&] { return std::filesystem::exists(path) && FileUtil::Read(path).contains(step.Word(0)); },
                          2))
        throw std::runtime_error("it is not in " + path);
}

/// The player agreed to another version than today's.
void NewTerms(Player&, const Step&)
{
    LocalSaveNotationVersion& agreed = LocalSaveNotationVersion::Instance();
    constexpr int terms = NotationMasterAccessor::TERM_OF_SERVICE_ANDROID;
    agreed.SetVersion(terms, agreed.GetVersion(terms) + 1);
}

void Window(Player& player, const Step& step)
{
    SDL_SetWindowSize(SDL_GetWindowFromID(1), int(step.Number(0)), int(step.Number(1)));
    player.StepFor(0.1);
}

const Verb UNNAMED[]{{"damage", Damage}, {"disk", Disk},          {"expect", Expect},
                     {"logged", Logged}, {"new-terms", NewTerms}, {"window", Window}};

} // namespace
