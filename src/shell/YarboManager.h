#pragma once

#include "api/localsave/LocalSaveDataTransfer.h"
#include "core/corelib/SingletonComponent.h"
#include "core/corelib/VyxEnum.h"

/// The back key, the switch to downloaded resources, and what is to be downloaded.
class YarboManager : public SingletonComponent<YarboManager>
{
public:
    bool blockBack = false;                    // the back key does nothing
    DataTransferUserInfo dataTransferUserInfo; // of this device's account
    std::function<void()> overrideBackKeyForStory;

    /// Takes all resources from the download folder, or from the app package again, and builds anew what stands over
    /// all pages.
    Task<> ChangeResourceMode(VyxEnum::ResourceLoadType resourceLoadType, bool force);

    /// Stored names of the catalog's bundles: those that the game needs from the start, or all.
    static std::vector<std::string> GetInitialDownloadList();
    static std::vector<std::string> GetAllDownloadList();

protected:
    void OnAwake() override;
    void Update() override;

private:
    void HandleBackKey();
    static Task<> AskToQuit();

    double _lastUpdateTime = 0;
};
