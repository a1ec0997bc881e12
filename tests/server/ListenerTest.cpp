#include "tests/support/Running.h"

#include <arpa/inet.h>
#include <list>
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
        to.sin_port = htons(static_cast<std::uint16_t>(std::stoi(address.substr(address.rfind(':') + 1))));
        to.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        REQUIRE(connect(_socket, reinterpret_cast<sockaddr*>(&to), sizeof to) == 0);
    }
    ~Stranger() { close(_socket); }
    Stranger(const Stranger&) = delete;

    bool Send(std::string_view text)
    {
        return send(_socket, text.data(), text.size(), MSG_NOSIGNAL) == static_cast<ssize_t>(text.size());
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
        for (const char* begun : {"", "GET / HT", "POST /x HTTP/1.1\r\nContent-Length: 9\r\n\r\n1"})
            strangers.emplace_back(server->Address()).Send(begun);
    for (int i = 0; i < 3; ++i)
        CHECK(Info().changes->user.id == client.playerId);
}

TEST_CASE_FIXTURE(Running, "a request without an end is broken off before it fills the memory")
{
    for (const std::string_view piece : {"a: b\r\n", "endless"})
    {
        CAPTURE(piece);
        Stranger stranger(server->Address());
        stranger.Send("GET / HTTP/1.1\r\n");
        std::string much;
        while (much.size() < 100'000)
            much += piece;
        int sent = 0;
        while (sent < 1000 && stranger.Send(much))
            ++sent;
        CHECK(sent < 1000);
    }
}
