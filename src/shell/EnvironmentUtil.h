#pragma once

#include "engine/base/Task.h"

/// Makes the game ready to be played: where the servers are, which data they have, and that data on this device.
class EnvironmentUtil
{
public:
    /// Fails with the first failure, after the player was told if `showErrorPopup` says so. May be run again.
    static Task<> PrepareEnvironment(bool showErrorPopup);

private:
    static Task<> Prepare();
    static Task<> PrepareMasterDataAndAssets(std::string masterVersion, std::string resourceVersion);
    static Task<> DownloadAndCheckHash(std::string remoteFileUrl, std::string remoteHash, std::string localFilePath);
    static void SetupDownloadProcess();
    static Task<> ShowError(std::string message, bool isInit);
};
