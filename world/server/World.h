#pragma once

#include "core/corelib/DateTime.h"
#include "world/server/Tables.h"

#include <atomic>

namespace server
{

/// The current versions of the content, as the packer wrote them.
struct ClientVersionModel : Record
{
    std::string clientVersion, resourceVersion, masterVersion, iosCatalogHash, androidCatalogHash, allByteHash;
    FIELDS(Record, clientVersion, resourceVersion, masterVersion, iosCatalogHash, androidCatalogHash, allByteHash)
};

/// What is the same for all players: the packed content, its tables and the time.
class World
{
public:
    /// Takes the packed tables of the current version, unless a folder of sources is given.
    explicit World(std::string content, const std::string& tables = {});

    /// Read anew each time, so that content which is packed meanwhile is offered at once. Nothing when there is none.
    std::optional<ClientVersionModel> Version() const;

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
