/*
 * Holds raw TCP connections against the server that break off, stall or never end, and checks that
 * the game still answers and that endless requests are cut short. Stranger writes bytes past the
 * usual client and reports whether the server has hung up.
 */
#include "tests/support/Running.h"

#include <arpa/inet.h>
#include <list>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace
{

/// A connection of somebody who doesn't keep to the protocol.
class Stranger
{
public:
    explicit Stranger(const std::string& address) : _socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0))
    {
        sockaddr_in to{};
        to.sin_family = AF_INET;
        // Takes just the port from the address, the digits after the last colon, and connects to
        // it on the loopback interface.
        to.sin_port = htons(static_cast<std::uint16_t>(std::stoi(address.substr(address.rfind(':') + 1))));
        to.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        REQUIRE(connect(_socket, reinterpret_cast<sockaddr*>(&to), sizeof to) == 0);
    }
    ~Stranger() { close(_socket); }
    // A copy would close the same socket a second time. That is why the strangers live in a
    // std::list, which builds them in place and never moves them.
    Stranger(const Stranger&) = delete;

    bool Send(std::string_view text)
    {
        // MSG_NOSIGNAL turns a closed connection into false, where a signal would otherwise end
        // the test run. A text sent only in part counts as false too.
        return send(_socket, text.data(), text.size(), MSG_NOSIGNAL) == static_cast<ssize_t>(text.size());
    }

    /// Waits for the server to end it.
    bool IsThrownOut() const
    {
        // Waits up to ten seconds for the other side to close.
        pollfd ended{_socket, POLLRDHUP, 0};
        return poll(&ended, 1, 10'000) == 1;
    }

private:
    int _socket;
};

} // namespace

TEST_CASE_FIXTURE(Running, "silent and slow connections, however many, do not keep the game out")
{
    LogIn();
    std::list<Stranger> strangers;
    for (int i = 0; i < 100; ++i)
        for (const char* begun : {"", "GET / HT", "POST /x HTTP/1.1\r\nHost: x\r\nContent-Length: 9\r\n\r\n1"})
            strangers.emplace_back(server->Address()).Send(begun);
    CHECK(strangers.front().IsThrownOut());
    for (int i = 0; i < 3; ++i)
        CHECK(Info().changes->user.id == client.playerId);
}

TEST_CASE_FIXTURE(Running, "a request without an end is broken off before it fills the memory")
{
    // In turn: headers without end, a single header line without end, and chunks without a last
    // one.
    const std::pair<const char*, const char*> requests[] = {
        {"GET / HTTP/1.1\r\n", "a: b\r\n"},
        {"GET / HTTP/1.1\r\n", "endless"},
        {"POST /x HTTP/1.1\r\nHost: x\r\nTransfer-Encoding: chunked\r\n\r\n", "7\r\nendless\r\n"},
    };
    for (const auto& [beginning, piece] : requests)
    {
        CAPTURE(piece);
        Stranger stranger(server->Address());
        stranger.Send(beginning);
        // Pieces are joined to at least 100,000 bytes, so 1000 sends would make about 100 MB. The
        // server must hang up before that.
        std::string much;
        while (much.size() < 100'000)
            much += piece;
        int sent = 0;
        while (sent < 1000 && stranger.Send(much))
            ++sent;
        CHECK(sent < 1000);
    }
}
