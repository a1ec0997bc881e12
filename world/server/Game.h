#pragma once

#include "world/server/Endpoint.h"
#include "world/server/KeyPair.h"
#include "world/server/PlayerFile.h"

#include <mutex>

namespace server
{

/// Answers the game's requests. May be called from any thread.
class Game
{
public:
    /// Keeps the players and the keys in the folder.
    Game(const std::string& folder, World& world);

    /// The answer to a request as it came in, ready to be sent. Throws std::runtime_error when it is none.
    std::string Respond(const std::string& path, std::string_view sent);

    /// An answer that carries nothing but a result code.
    std::string RespondWith(int code, const std::string& message, std::string_view sent);

    int CountPlayers();
    /// Puts a present into every player's box. The reward is "type-id-number".
    void GivePresent(const std::string& reward, const std::string& message);

    const KeyPair& Keys() const { return _keys; }

private:
    Answer Handle(const std::string& path, const Envelope::Request& request, std::string_view sent);
    std::string Seal(Answer answer, const std::string& deviceId) const;

    World& _world;
    KeyPair _keys;
    std::mutex _mutex; // one request at a time changes the players
    PlayerFile _players;
};

} // namespace server
