#include "core/corelib/LocalSaveSingleton.h"

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/VyxFilePath.h"
#include "core/util/AppSettings.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace
{
std::string MainPath(const std::string& name)
{
    VyxFilePath::Init(false);
    return VyxFilePath::GetLocalSaveDataDir() + "/" + name;
}

std::string BackUpPath(const std::string& name)
{
    VyxFilePath::Init(false);
    return VyxFilePath::GetLocalSaveBackUpDataDir() + "/" + name;
}

// Without the seeds every good file would count as damaged and be lost.
const AppSettings& Settings()
{
    const AppSettings& settings = AppSettings::Current();
    assert(!settings.saveIvSeed.empty() && !settings.saveKeySeed.empty());
    return settings;
}

bool ReadFile(const std::string& path, const RecordType& type, void* record)
{
    const AppSettings& settings = Settings();
    try
    {
        const std::string json =
            CryptoUtil::AESDecrypt(FileUtil::Read(path), settings.saveIvSeed, settings.saveKeySeed);
        return ReadJson(json, json.size(), type, record).empty();
    }
    catch (const std::exception&)
    {
        return false;
    }
}
} // namespace

LocalSaveFile::LocalSaveFile(std::string_view typeName) : _name(CryptoUtil::Sha1(typeName)) {}

LocalSaveFile::Content LocalSaveFile::Read(const RecordType& type, void* record, void (*refresh)(void* record)) const
{
    const std::string main = MainPath(_name);
    const std::string backUp = BackUpPath(_name);
    if (!std::filesystem::exists(main))
        return Content::Missing;

    if (ReadFile(main, type, record))
    {
        // A backup that cannot be written now is written by the next save.
        if (!std::filesystem::exists(backUp) && !FileUtil::WriteSafely(backUp, FileUtil::Read(main)))
            LogWarning("local record {}: no backup could be written", _name);
        return Content::Read;
    }

    refresh(record);
    if (ReadFile(backUp, type, record))
    {
        LogWarning("local record {}: damaged, restored from its backup", _name);
        return Content::Restored;
    }
    refresh(record);
    LogError("local record {}: damaged, begun anew", _name);
    return Content::Damaged;
}

bool LocalSaveFile::Write(const RecordType& type, const void* record) const
{
    const AppSettings& settings = Settings();
    const std::string bytes =
        CryptoUtil::AESEncrypt(WriteJson(type, record), settings.saveIvSeed, settings.saveKeySeed);

    const bool backedUp = FileUtil::WriteSafely(BackUpPath(_name), bytes);
    const bool written = FileUtil::WriteSafely(MainPath(_name), bytes);
    if (!backedUp || !written)
        LogError("local record {}: could not be written{}", _name, written ? " to its backup" : "");
    return written;
}

void LocalSaveFile::Delete() const
{
    std::filesystem::remove(MainPath(_name));
    std::filesystem::remove(BackUpPath(_name));
}
