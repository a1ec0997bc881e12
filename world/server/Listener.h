#pragma once

#include <httplib.h>

#include <map>
#include <mutex>

namespace server
{

/// An HTTP server whose connections can be cut at any byte, and which sends an answer's head and body in one piece.
/// A request has limits in bytes and in seconds, and where too many connections are open, those go first that have been
/// silent or busy for longest. So nobody can keep the game out.
class Listener : public httplib::Server
{
public:
    Listener();

    /// On the loopback interface only. Returns the port, any free one for 0. Throws std::runtime_error when it is
    /// taken.
    int Bind(int port);

    /// Cuts the connection of the request being answered on this thread once it has sent so many more bytes.
    static void CutAfter(std::size_t bytes);

    /// Closes that connection once it has answered, because what else came on it is not to be read.
    static void CloseAfterAnswer();

    /// Ends all connections too, so that nobody waits for an idle one.
    void Stop();

private:
    class Workers;

    void MakeRoomForOneMore();
    bool process_and_close_socket(socket_t socket) override;

    std::mutex _mutex;
    std::size_t _connections = 0; // also those that no worker has taken yet
    std::uint64_t _turns = 0;
    std::map<socket_t, std::uint64_t> _open; // with the turn at which each came or had its last answer
    bool _stopped = false;
};

} // namespace server
