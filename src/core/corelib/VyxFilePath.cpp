#include "core/corelib/VyxFilePath.h"

#include "core/corelib/DirectoryUtil.h"

void VyxFilePath::Init(bool force)
{
    if (force)
        isInit = false;
    if (isInit)
        return;

    assert(!persistentDataPath.empty());
    _assetBundleSaveDir = persistentDataPath + "/Local/Download";
    _localSaveDataDir = persistentDataPath + "/Database";
    _localSaveDataDirBackUp = persistentDataPath + "/DatabaseBackup";

    DirectoryUtil::CreateIfNotExists(_assetBundleSaveDir);
    DirectoryUtil::CreateIfNotExists(_localSaveDataDir);
    DirectoryUtil::CreateIfNotExists(_localSaveDataDirBackUp);
    isInit = true;
}
