/*
 * Provides a page on which sound requests work without real sound files. The constructor writes a
 * gzipped catalog with a few effect names, loads it, and then hangs a manager with its three
 * controllers below the root. Effects are noted in a shared list instead of being played. Wait
 * moves the game on frame by frame, while Finish runs posted work until a task is done and lets no
 * game time pass.
 */
#pragma once

#include "controls/sound/SoundManager.h"
#include "core/corelib/CryptoUtil.h"
#include "engine/base/Engine.h"
#include "engine/base/Json.h"
#include "engine/base/Worker.h"
#include "engine/view/sound/AudioClip.h"
#include "resources/AssetBundleDownloadCache.h"
#include "tests/MasterTables.h"
#include "tests/core/SaveFolder.h"
#include "tests/engine/view/ui/Page.h"

#include <zlib.h>

/// Notes the effects that are asked for, in place of playing them.
class NotedEffects final : public SoundControllerSE
{
public:
    // Shared by all instances, so each new page clears it first.
    inline static std::vector<std::string> played;

protected:
    Task<std::shared_ptr<AudioClip>> Load(std::string, std::string) override { co_return nullptr; }
    void ExecutePlay(int id) override
    {
        const std::string& bundle = GetClip(id).bundleName;
        // Takes what lies between the last slash and the last underscore:
        // "misc/audio/se/se_main_mp3" is noted as "se_main".
        played.push_back(bundle.substr(bundle.rfind('/') + 1, bundle.rfind('_') - bundle.rfind('/') - 1));
    }
};

/// A page of a game whose master data and effects are there.
struct SoundingPage : Page
{
    SoundingPage()
    {
        AssetBundleDataList catalog;
        for (const char* name : {"se_main", "se_close", "se_error", "se_own", "se_countup"})
            catalog.data.push_back(
                {.assetBundleName = CryptoUtil::AssetBundleNameToHash(fmt::format("misc/audio/se/{}_mp3", name))});
        const std::string json = WriteJson(catalog);
        const gzFile file = gzopen(VyxFilePath::GetLocalCatalogFilePath().c_str(), "wb");
        gzwrite(file, json.data(), static_cast<unsigned>(json.size()));
        // Closing writes out what zlib still holds, so it has to come before the catalog is
        // loaded.
        gzclose(file);
        Finish(AssetBundleDownloadCache::LoadCatalogAsync());

        NotedEffects::played.clear();
        Node& sounds = *new Node("Sounds");
        auto& manager = sounds.Add<SoundManager>();
        manager.bgmController = &sounds.Add<SoundControllerBGM>();
        manager.seController = &sounds.Add<NotedEffects>();
        manager.voiceController = &sounds.Add<SoundControllerVoice>();
        // Hung into the tree last, when the manager already has its three controllers.
        sounds.SetParent(root);
        Wait(1);
    }

    static void Wait(double seconds)
    {
        // Rounded, since 0.29 * 100 is slightly below 29 and a plain cast would lose a frame.
        for (int frames = static_cast<int>(std::lround(seconds * 100)); frames > 0; --frames)
            Engine::Step(0.01f);
    }
    static void Finish(Task<> task)
    {
        // No frame is stepped here, so a task that waits for frames would never end.
        while (!task.IsDone())
        {
            WaitForPost(0.01);
            RunPosted();
        }
    }

    // Members are built before the constructor body runs, so the paths already point into the
    // temporary folder when the catalog is written.
    SaveFolder folder;
    MasterTables tables{{"/dictionary", R"([{"id": 5, "name": "星"}, {"id": 8, "name": "手紙"}])"}};
};
