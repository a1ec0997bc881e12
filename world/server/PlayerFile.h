#pragma once

#include "world/server/Player.h"

#include <memory>

struct sqlite3;

namespace server
{

/// All players in one SQLite file, and the recent answers that changed one: a request that is sent again, because its
/// answer was lost on the way, must not be carried out twice.
class PlayerFile
{
public:
    explicit PlayerFile(const std::string& path);

    std::optional<Player> Find(const std::string& id);
    std::vector<std::string> Ids();

    /// The answer that this very request got before, empty when it is new.
    std::string FindAnswer(const std::string& request);

    /// Both or neither.
    void Save(const Player& player, const std::string& request, const std::string& answer);
    void Save(const Player& player);

private:
    std::vector<std::string> Run(const char* sql, std::initializer_list<std::string_view> values = {});

    std::unique_ptr<sqlite3, int (*)(sqlite3*)> _file;
};

} // namespace server
