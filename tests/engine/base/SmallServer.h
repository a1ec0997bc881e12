/*
 * The constructor opens a listening socket and starts a thread that accepts connections and gives
 * each its own thread in Serve. Serve gathers bytes until a request is whole, has Answer reply,
 * and goes on with the next request on the same connection. The destructor shuts the sockets down
 * to wake the blocked threads, joins them, and closes the descriptors last.
 */
#pragma once

#include <atomic>
#include <netinet/in.h>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <vector>

/// Answers on the loopback interface, one thread a connection, with the faults that a real network has:
///     GET  /bytes/N     N bytes of 'x'
///     GET  /missing     status 404 with the text "no such thing"
///     GET  /stalls      half of 100 bytes, and then nothing more
///     GET  /cut         half of 100 bytes, and then hangs up
///     POST /echo        the request as it came
class SmallServer
{
public:
    SmallServer()
    {
        _listening = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
        // No port is named, so it is 0 and the system picks a free one; getsockname below reads
        // back which, for Url to use.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof(address);
        bind(_listening, reinterpret_cast<sockaddr*>(&address), size);
        listen(_listening, 128);
        getsockname(_listening, reinterpret_cast<sockaddr*>(&address), &size);
        _port = ntohs(address.sin_port);
        // Started last, when the socket is listening and the lists declared after this member have
        // been constructed.
        _accepting = std::thread([this] { Accept(); });
    }

    ~SmallServer()
    {
        // Makes the blocked accept fail, which ends Accept. The join must come before the lists
        // are read, since that thread may still be adding to them.
        shutdown(_listening, SHUT_RDWR);
        _accepting.join();
        // Wakes threads that sit in recv because a client keeps its connection open; without this
        // the joins would not return.
        for (int connection : _connections)
            shutdown(connection, SHUT_RDWR);
        for (std::thread& thread : _threads)
            thread.join();
        // Closed after the joins, so that no thread works with a number the system may already
        // have given to something else.
        for (int connection : _connections)
            close(connection);
        close(_listening);
    }

    std::string Url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(_port) + path; }
    int Connections() const { return _count; }

private:
    void Accept()
    {
        for (;;)
        {
            const int connection = accept(_listening, nullptr, nullptr);
            if (connection < 0)
                return;
            ++_count;
            _connections.push_back(connection);
            _threads.emplace_back([this, connection] { Serve(connection); });
        }
    }

    // A partial send counts as a failure. MSG_NOSIGNAL turns a client that has hung up into a
    // false result instead of a signal that would end the test program.
    static bool Send(int connection, const std::string& text)
    {
        return send(connection, text.data(), text.size(), MSG_NOSIGNAL) == static_cast<ssize_t>(text.size());
    }

    void Serve(int connection)
    {
        std::string input;
        char buffer[16 * 1024];
        for (;;)
        {
            const ssize_t count = recv(connection, buffer, sizeof(buffer), 0);
            if (count <= 0)
                return;
            input.append(buffer, static_cast<std::size_t>(count));
            const auto end = input.find("\r\n\r\n");
            if (end == std::string::npos)
                continue;
            const auto length = input.find("Content-Length: ");
            // Without the header find returns npos, which is not below end, so the body counts as
            // empty. The 16 is the length of "Content-Length: ".
            const std::size_t body = length < end ? std::stoul(input.substr(length + 16)) : 0;
            // The body begins 4 bytes after end, behind the blank line; until all of it is there,
            // reading goes on.
            if (input.size() < end + 4 + body)
                continue;
            if (!Answer(connection, input))
            {
                shutdown(connection, SHUT_RDWR);
                return;
            }
            // Drops everything received so far, so a client must wait for its answer before it
            // sends the next request.
            input.clear();
        }
    }

    static std::string Head(const std::string& status, std::size_t length)
    {
        return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(length) + "\r\n\r\n";
    }

    // False tells Serve to hang up: after a failed send, and for /cut. For /stalls the result is
    // true, so Serve returns to recv and the client is left waiting for the other 50 bytes.
    static bool Answer(int connection, const std::string& request)
    {
        // Takes what lies between the first space and " HTTP": "GET /cut HTTP/1.1" gives "/cut".
        const std::string path = request.substr(request.find(' ') + 1, request.find(" HTTP") - request.find(' ') - 1);
        if (path.starts_with("/bytes/"))
        {
            const std::size_t size = std::stoul(path.substr(7));
            return Send(connection, Head("200 OK", size) + std::string(size, 'x'));
        }
        if (path == "/echo")
            return Send(connection, Head("200 OK", request.size()) + request);
        if (path == "/stalls" || path == "/cut")
            return Send(connection, Head("200 OK", 100) + std::string(50, 'x')) && path == "/stalls";
        return Send(connection, Head("404 Not Found", 13) + "no such thing");
    }

    int _listening = -1;
    int _port = 0;
    // Atomic because the test's thread reads it through Connections while the accepting thread
    // counts.
    std::atomic<int> _count = 0;
    std::thread _accepting;
    std::vector<int> _connections; // these two belong to the accepting thread until it ends
    std::vector<std::thread> _threads;
};
