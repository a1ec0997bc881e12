#include "world/server/World.h"

#include "core/corelib/FileUtil.h"

#include <stdexcept>

namespace server
{

World::World(std::string content, const std::string& tableFolder) : _content(std::move(content))
{
    if (!tableFolder.empty())
        tables = Tables::FromFolder(tableFolder);
    else if (const auto version = Version())
        tables = Tables::FromFile(_content + "/master/" + version->masterVersion + "/all.bytes");
}

std::optional<ClientVersionModel> World::Version() const
try
{
    ClientVersionModel version;
    const std::string error = ReadJson(FileUtil::Read(_content + "/versions.json"), version);
    return error.empty() ? std::optional(version) : throw std::runtime_error(error);
}
catch (const std::exception& error)
{
    LogWarning("no packed content: {}", error.what());
    return std::nullopt;
}

DateTime World::UtcNow() const
{
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return DateTime(1970, 1, 1) + std::chrono::duration_cast<std::chrono::microseconds>(now) + _shift.load();
}

} // namespace server
