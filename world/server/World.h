#pragma once

#include "core/corelib/DateTime.h"
#include "world/server/Tables.h"

#include <atomic>

namespace server
{

/// What is the same for all players: the packed content, its tables and the time.
class World
{
public:
    /// Reads the tables from the newest packed file below the content folder, unless a folder of sources is given.
    explicit World(std::string content, const std::string& tables = {});

    /// The newest version that the content folder holds of "master" or "resource".
    std::string Version(const std::string& kind) const;

    DateTime UtcNow() const;
    /// By which the tables' periods open and close.
    DateTime Now() const { return UtcNow().AddHours(9); }
    void SetNow(DateTime now) { _shift = _shift.load() + (now - Now()); }

    Tables tables;

private:
    std::string _content;
    std::atomic<std::chrono::microseconds> _shift{};
};

} // namespace server
