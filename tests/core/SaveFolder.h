#pragma once

#include "core/corelib/VyxFilePath.h"
#include "core/util/AppSettings.h"
#include "tests/TemporaryFolder.h"

/// A device without local records. Records that tests load should be forgotten, or reset, first.
struct SaveFolder : TemporaryFolder
{
    explicit SaveFolder(const std::filesystem::path& parent = std::filesystem::temp_directory_path())
        : TemporaryFolder(parent)
    {
        AppSettings::Current().saveIvSeed = "Iv!seed#16-chars";
        AppSettings::Current().saveKeySeed = "Key?seed_with-32*characters+0123";
        VyxFilePath::persistentDataPath = path;
        VyxFilePath::Init(true);
    }
    ~SaveFolder() { VyxFilePath::isInit = false; }
};
