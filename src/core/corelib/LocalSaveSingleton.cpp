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

/// Nothing when there is no such file. One that is there but cannot be read may be whole, and is no damaged one.
std::optional<std::string> BytesOf(const std::string& path)
try
{
    return std::filesystem::exists(path) ? std::optional(FileUtil::Read(path)) : std::nullopt;
}
catch (const std::runtime_error& error)
{
    throw LocalSaveError(error.what());
}

bool CanRead(const std::string& path)
{
    try
    {
        return BytesOf(path).has_value();
    }
    catch (const LocalSaveError&)
    {
        return false;
    }
}

bool Decipher(const std::string& bytes, const RecordType& type, void* record)
{
    const AppSettings& settings = Settings();
    try
    {
        const std::string json = CryptoUtil::AESDecrypt(bytes, settings.saveIvSeed, settings.saveKeySeed);
        return ReadJson(json, json.size(), type, record).empty();
    }
    catch (const std::exception&)
    {
        return false;
    }
}

/// Keeps a file under a name of its own: the right seeds may still decipher it.
void SetAside(const std::string& path)
{
    std::string aside;
    for (int number = 1; aside.empty() || std::filesystem::exists(aside); ++number)
        aside = fmt::format("{}.unreadable-{}", path, number);
    std::error_code error;
    std::filesystem::rename(path, aside, error);
    if (error)
        throw LocalSaveError(fmt::format("cannot set {} aside: {}", path, error.message()));
}

/// Puts the backup's content in the main file's place. A missing main file would count as a new record, so what stands
/// there goes only once its successor is on the disk.
void PutBack(const std::string& main, const std::string& bytes, bool keepsOld)
{
    const std::string successor = main + ".restored";
    if (!FileUtil::WriteSafely(successor, bytes))
        return;
    if (keepsOld)
        SetAside(main);
    std::error_code error;
    std::filesystem::rename(successor, main, error);
}
} // namespace

LocalSaveFile::LocalSaveFile(std::string_view typeName) : _name(CryptoUtil::Sha1(typeName)) {}

LocalSaveFile::Content LocalSaveFile::Read(const RecordType& type, void* record, void (*refresh)(void* record)) const
{
    const std::string main = MainPath(_name);
    const std::string backUp = BackUpPath(_name);
    std::optional<LocalSaveError> unreadable;
    try
    {
        const std::optional<std::string> bytes = BytesOf(main);
        if (!bytes)
            return Content::Missing;
        if (Decipher(*bytes, type, record))
        {
            // A backup that cannot be written now is written by the next save.
            std::error_code unknown;
            if (!std::filesystem::exists(backUp, unknown) && !FileUtil::WriteCopy(backUp, *bytes))
                LogWarning("local record {}: no backup could be written", _name);
            return Content::Read;
        }
    }
    catch (const LocalSaveError& error)
    {
        unreadable = error;
    }

    refresh(record);
    const std::optional<std::string> backUpBytes = BytesOf(backUp);
    if (backUpBytes && Decipher(*backUpBytes, type, record))
    {
        LogWarning("local record {}: {}, restored from its backup", _name, unreadable ? unreadable->what() : "damaged");
        // The save that follows begins with the backup, which is the only sound copy until now.
        PutBack(main, *backUpBytes, unreadable.has_value());
        return Content::Restored;
    }
    if (unreadable)
        throw *unreadable;
    refresh(record);
    if (backUpBytes)
        SetAside(backUp);
    SetAside(main);
    LogError("local record {}: damaged, set aside and begun anew", _name);
    return Content::Damaged;
}

bool LocalSaveFile::Write(const RecordType& type, const void* record) const
{
    const AppSettings& settings = Settings();
    const std::string bytes =
        CryptoUtil::AESEncrypt(WriteJson(type, record), settings.saveIvSeed, settings.saveKeySeed);

    const bool backedUp = FileUtil::WriteCopy(BackUpPath(_name), bytes);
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

void LocalSaveFile::CheckAll()
{
    VyxFilePath::Init(false);
    for (const auto& file : std::filesystem::directory_iterator(VyxFilePath::GetLocalSaveDataDir()))
    {
        const std::string name = file.path().filename();
        if (file.path().has_extension() || CanRead(MainPath(name)) || CanRead(BackUpPath(name)))
            continue; // one with an extension was set aside, or its writer was interrupted
        throw LocalSaveError(
            fmt::format("what the player has saved in {} cannot be read. Does it belong to another user?",
                        VyxFilePath::persistentDataPath));
    }
}
