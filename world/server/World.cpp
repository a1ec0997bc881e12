#include "world/server/World.h"

#include "core/corelib/FileUtil.h"
#include "engine/base/Json.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/MasterDataFile.h"
#include "masterdata/NamedCells.h"
#include "world/server/KeptFile.h"

#include <charconv>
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

struct Clock : Record
{
    std::int64_t shift = 0; // microseconds from the machine's time
    FIELDS(Record, shift)
};

/// Older folders hold nothing but the number.
std::optional<std::int64_t> ReadShift(const std::string& text)
{
    Clock clock;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), clock.shift);
    const bool isNumber = error == std::errc() && end == text.data() + text.size();
    return isNumber || ReadJson(text, clock).empty() ? std::optional(clock.shift) : std::nullopt;
}

std::string ReadSources(const std::string& folder)
{
    const auto jsonOf = [&](const std::string& table) { return FileUtil::Read(folder + table + ".json"); };
    std::string content;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
        if (file.path().extension() == ".json")
        {
            const auto name = file.path().lexically_relative(folder).replace_extension();
            MasterDataFile::Append(content, "/" + name.generic_string(),
                                   NamedCells::Fill(FileUtil::Read(file.path()), file.path().string(), jsonOf));
        }
    return content;
}

} // namespace

DateTime (*World::machineTime)() = RealTime;

World::World(Folders folders) : folders(std::move(folders))
{
    const auto take = [this](const std::string& text)
    {
        const std::optional<std::int64_t> shift = ReadShift(text);
        _shift = std::chrono::microseconds(shift.value_or(0));
        return shift.has_value();
    };
    if (KeptFile{this->folders.data + "/clock"}.Read(take))
        KeepClock(); // whichever of the two was lost
    else
        SetNow(ThisHourOfDay(1));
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

DateTime World::ThisHourOfDay(int day)
{
    const std::time_t now = (machineTime() - DateTime(1970, 1, 1)) / std::chrono::seconds(1);
    std::tm local{};
    localtime_r(&now, &local);
    return BeginOfDay(day).AddSeconds((local.tm_hour * 60 + local.tm_min) * 60 + local.tm_sec);
}

DateTime World::Now() const
{
    return machineTime() + _shift.load();
}

void World::SetNow(DateTime now)
{
    _shift = now - machineTime();

    // A machine without a battery begins in 1970. What was set by that would be decades ahead once the time is known.
    if (machineTime() >= DateTime(2020, 1, 1))
        KeepClock();
}

void World::KeepClock() const
{
    KeptFile{folders.data + "/clock"}.Write(WriteJson(Clock{.shift = _shift.load().count()}));
}

} // namespace server
