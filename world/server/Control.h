#pragma once

#include "world/server/Faults.h"
#include "world/server/Game.h"

#include <deque>

namespace server
{

/// What tests may do to the server, below "/control/". The README lists it.
class Control
{
public:
    Control(World& world, Game& game, Faults& faults) : _world(world), _game(game), _faults(faults) {}

    /// The text of the answer; nothing when there is no such order. Both throw std::runtime_error with what is wrong.
    std::optional<std::string> Get(const std::string& order, const std::string& playerId);
    std::optional<std::string> Post(const std::string& order, const std::string& body);

    /// Notes a request of the game, for tests that count them.
    void Remember(const std::string& path);

private:
    std::string Requests();
    std::string Holdings(const std::string& playerId);
    void SetClock(const std::string& body);
    std::string MakePlayer(const std::string& body);
    /// That one, or all for an empty id.
    void ForPlayers(const std::string& playerId, const std::function<void(Call&)>& action);

    World& _world;
    Game& _game;
    Faults& _faults;

    struct Received
    {
        std::string path;
        DateTime time;
    };
    std::mutex _mutex;
    std::deque<Received> _received; // the latest
};

} // namespace server
