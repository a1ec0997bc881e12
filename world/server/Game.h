#pragma once

#include "world/server/Call.h"
#include "world/server/KeyPair.h"
#include "world/server/OwnThread.h"
#include "world/server/World.h"

namespace server
{

/// Answers the game's requests. May be called from any thread; the work is done on one of its own, which has the
/// tables and the game clock.
class Game
{
public:
    explicit Game(World& world);

    /// The answer to a request as it came in, ready to be sent. Throws std::runtime_error when it is none.
    std::string Respond(const std::string& path, std::string_view sent);

    /// An answer that carries nothing but a result code.
    std::string RespondWith(int code, const std::string& message, std::string_view sent);

    /// Does what a handler would, as that player or with an empty id as nobody. Throws what it throws, and nothing has
    /// changed then.
    void Act(const std::string& playerId, const std::function<void(Call&)>& action);

    std::vector<std::string> PlayerIds();
    void Seed(std::uint64_t seed);

    /// A line for each handler that failed by a fault of the server or its tables.
    std::string Failures();

    const KeyPair& Keys() const { return _keys; }

private:
    struct Reply
    {
        ResponseCommonData common;
        std::string body = "{}";
    };

    Reply Handle(const std::string& path, const Envelope::Request& request, const std::string& body,
                 const std::string& fingerprint);
    /// All or nothing: the function ends by keeping what it changed, or else that is undone.
    void Transact(const std::string& playerId, const std::function<void(Call&)>& function);
    std::string Seal(const Reply& reply, const std::string& deviceId) const;

    World& _world;
    KeyPair _keys;
    Players _players;
    Chance _chance;
    std::string _failures;
    OwnThread _thread;
};

} // namespace server
