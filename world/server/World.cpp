#include "world/server/World.h"

#include "core/corelib/FileUtil.h"
#include "engine/base/Json.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/MasterDataFile.h"

#include <fstream>
#include <stdexcept>

namespace server
{

namespace
{

DateTime RealTime()
{
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return DateTime(1970, 1, 1) + std::chrono::duration_cast<std::chrono::microseconds>(now);
}

std::string ReadSources(const std::string& folder)
{
    std::string content;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
        if (file.path().extension() == ".json")
        {
            const auto name = file.path().lexically_relative(folder).replace_extension();
            MasterDataFile::Append(content, "/" + name.generic_string(), FileUtil::Read(file.path()));
        }
    return content;
}

} // namespace

World::World(Folders folders) : folders(std::move(folders))
{
    if (std::int64_t shift = 0; std::ifstream(this->folders.data + "/clock") >> shift)
        _shift = std::chrono::microseconds(shift);
    else
        SetNow(MorningOfDay(1));
}

std::optional<ClientVersionModel> World::LoadContent()
{
    const std::optional<ClientVersionModel> version = ReadVersion();
    const std::string wanted = version ? version->masterVersion + version->allByteHash : "";
    if (wanted == _tablesInForce)
        return version;
    if (!folders.tables.empty())
        MasterDataCache::Use(ReadSources(folders.tables));
    else if (version)
        MasterDataCache::LoadAll(folders.content + "/master/" + version->masterVersion + "/all.bytes");
    else
        LogWarning("no packed content in {}", folders.content);
    _tablesInForce = wanted;
    return version;
}

std::optional<ClientVersionModel> World::ReadVersion() const
{
    const std::string path = folders.content + "/versions.json";
    if (!std::filesystem::exists(path))
        return std::nullopt;
    ClientVersionModel version;
    if (const std::string error = ReadJson(FileUtil::Read(path), version); !error.empty())
        throw std::runtime_error(path + ": " + error);
    return version;
}

DateTime World::Now() const
{
    return RealTime() + _shift.load();
}

void World::SetNow(DateTime now)
{
    _shift = now - RealTime();

    // Not flushed to the disk, because journeys set the clock all the time.
    const std::string path = folders.data + "/clock";
    if (!(std::ofstream(path + ".tmp") << _shift.load().count() << std::flush))
        throw std::runtime_error("cannot write " + path);
    std::filesystem::rename(path + ".tmp", path);
}

} // namespace server
