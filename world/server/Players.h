#pragma once

#include "world/server/StateType.h"

struct sqlite3;

namespace server
{

/// All players' states in one SQLite file, and a copy of it from the last start or orderly end. A request works on
/// copies of those that it opens, and then all of them are kept or none. The file also holds the recent answers that
/// changed something: a request that is sent again, because its answer was lost on the way, must not be carried out
/// twice.
class Players
{
public:
    /// Whose states those are that belong to no player.
    static constexpr const char* everybody = "*";

    explicit Players(const std::string& path);
    ~Players();

    bool Has(const std::string& id);
    std::vector<std::string> Ids();

    struct Opened
    {
        std::string player;
        const StateType* type;
        int eventId;
        std::shared_ptr<const void> before;
        std::shared_ptr<void> now;
    };

    /// The request's copy, which stays where it is until the request ends.
    void* Open(const std::string& player, const StateType& type, int eventId);
    /// The same without making a copy; one that is opened later is another.
    const void* Read(const std::string& player, const StateType& type, int eventId);
    const std::vector<Opened>& AllOpened() const { return _opened; }
    void Remove(const std::string& player) { _removed.push_back(player); }

    /// Gives the rows that were added their player's and their event's id.
    void Stamp();

    /// Each ends the request.
    void Keep(const std::string& request = {}, std::string_view answer = {});
    void Undo();

    /// The answer that this very request got before, empty when it is new.
    std::string FindAnswer(const std::string& request);

private:
    bool OpenFile(const std::string& path); // false when it is damaged
    bool IsSound(bool hasCopy);
    void MakeCopy();
    std::shared_ptr<const void>& Kept(const std::string& player, const StateType& type, int eventId);
    Opened* FindOpened(const std::string& player, const StateType& type, int eventId);
    void Write(const std::string& request, std::string_view answer);
    std::vector<std::string> Run(const char* sql, std::initializer_list<std::string_view> values = {});

    const std::string _copy;
    std::unique_ptr<sqlite3, int (*)(sqlite3*)> _file;
    std::map<std::string, std::map<std::string, std::shared_ptr<const void>>>
        _kept; // as in the file, by player and name
    std::vector<Opened> _opened;
    std::vector<std::string> _removed;
};

} // namespace server
