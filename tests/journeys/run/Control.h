#pragma once

#include "core/corelib/DateTime.h"

#include <map>
#include <vector>

/// The commands that the local server takes for tests. Each waits for its answer, and throws std::runtime_error when
/// the server refuses.
class Control
{
public:
    explicit Control(std::string address);

    std::string Get(const std::string& command) const;
    std::string Post(const std::string& command, const std::string& json = "{}") const;

    /// The paths of all requests that it had since ForgetRequests.
    std::vector<std::string> Requests() const;
    void ForgetRequests();

    struct Identity
    {
        std::string playerId;
        std::string commonKey;
    };
    /// A new player as a file of world/players/ describes one, with more lines of that kind.
    Identity MakePlayer(const std::string& name, const std::string& lines) const;
    void Prepare(const std::string& playerId, const std::string& lines) const;
    /// How many the player has of all goods, by "kind-id".
    using Holdings = std::map<std::string, std::int64_t>;
    Holdings HoldingsOf(const std::string& playerId) const;
    void Seed(int seed) const;

    /// When its calendar began.
    DateTime Beginning() const { return _beginning; }
    DateTime Now() const;
    void SetNow(DateTime now) const;

private:
    std::string _address;
    DateTime _beginning;
    std::size_t _requestsBefore = 0;
};
