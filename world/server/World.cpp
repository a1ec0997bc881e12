#include "world/server/World.h"

namespace server
{

World::World(std::string content, const std::string& tableFolder) : _content(std::move(content))
{
    if (!tableFolder.empty())
        tables = Tables::FromFolder(tableFolder);
    else if (const std::string version = Version("master"); !version.empty())
        tables = Tables::FromFile(_content + "/master/" + version + "/all.bytes");
    else
        LogWarning("no master tables below {}", _content);
}

std::string World::Version(const std::string& kind) const
{
    // Versions count up, so that 10 comes after 9.
    const auto isOlder = [](const std::string& a, const std::string& b)
    { return std::pair(a.size(), a) < std::pair(b.size(), b); };
    std::string newest;
    std::error_code missing;
    for (const auto& folder : std::filesystem::directory_iterator(_content + "/" + kind, missing))
        newest = std::max(newest, folder.path().filename().string(), isOlder);
    return newest;
}

DateTime World::UtcNow() const
{
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return DateTime(1970, 1, 1) + std::chrono::duration_cast<std::chrono::microseconds>(now) + _shift.load();
}

} // namespace server
