#pragma once

#include "world/server/Control.h"
#include "world/server/DataFolder.h"

#include <latch>
#include <memory>

namespace server
{

struct Exchange;
class Listener;

/// The game's server on this machine: its interface, its files, and the controls for tests. It answers from the moment
/// it was made until it is destroyed.
class Server
{
public:
    struct Options
    {
        std::string data;              // players and keys
        std::string content;           // files to be downloaded
        std::string tables;            // sources of the master tables; empty: the packed ones below the content
        std::string sources = "world"; // the prepared players and the news
        int port = 0;                  // 0: any free one
        int day = 0; // of the calendar, to which the game moves on if it is not there yet; 0: it stays where it is
        bool control = false; // whether "/control" is carried out
    };

    explicit Server(const Options& options);
    ~Server();

    /// "http://127.0.0.1:PORT"
    const std::string& Address() const { return _address; }

    /// The public key that belongs into the game's settings.
    std::string PublicKey() const { return _game.Keys().PublicXml(); }

    /// Writes the file with which the game finds this server.
    void WriteGameSettings(const std::string& path) const;

    /// For tests that do what a handler would.
    Game& TheGame() { return _game; }

private:
    void Serve(Exchange& exchange);
    void ServeAccount(Exchange& exchange, const Fault& fault);
    void ServeFile(Exchange& exchange);
    void ServeControl(Exchange& exchange);
    std::string Settings() const;

    DataFolder _data;
    World _world;
    Game _game;
    Faults _faults;
    std::optional<Control> _control;

    std::string _address;
    std::latch _hasAddress{1};           // requests wait for it
    std::unique_ptr<Listener> _listener; // the last member, because its threads use the others
};

} // namespace server
