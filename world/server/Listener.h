#pragma once

#include <httplib.h>

#include <mutex>
#include <set>

namespace server
{

/// An HTTP server whose connections can be cut at any byte, and which sends an answer's head and body in one piece.
class Listener : public httplib::Server
{
public:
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
    bool process_and_close_socket(socket_t socket) override;

    std::mutex _mutex;
    std::set<socket_t> _open;
    bool _stopped = false;
};

} // namespace server
