#pragma once

#include "world/server/Faults.h"
#include "world/server/Game.h"

#include <deque>
#include <memory>
#include <thread>

namespace server
{

class Listener;

/// The game's server on this machine: its interface, its files, and the controls for tests. It answers from the moment
/// it was made until it is destroyed.
class Server
{
public:
    struct Options
    {
        std::string data;    // players and keys
        std::string content; // files to be downloaded
        std::string tables;  // sources of the master tables; empty: the packed ones below the content
        int port = 0;        // 0: any free one
    };

    explicit Server(const Options& options);
    ~Server();

    /// "http://127.0.0.1:PORT"
    const std::string& Address() const { return _address; }

    /// The public key that belongs into the game's settings.
    std::string PublicKey() const { return _game.Keys().PublicXml(); }

private:
    struct Exchange;

    void Serve(Exchange& exchange);
    void ServeGame(Exchange& exchange, const Fault& fault);
    void ServeFile(Exchange& exchange, const Fault& fault);
    void ServeControl(Exchange& exchange);
    std::string Settings() const;
    void Remember(const std::string& path);

    std::string _content;
    World _world;
    Game _game;
    Faults _faults;

    struct Received
    {
        std::string path;
        DateTime time;
    };
    std::mutex _receivedMutex;
    std::deque<Received> _received; // the latest requests, for tests that count them

    std::unique_ptr<Listener> _listener;
    std::string _address;
    std::thread _thread;
};

} // namespace server
