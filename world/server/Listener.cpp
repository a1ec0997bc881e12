#include "world/server/Listener.h"

#include <poll.h>
#include <stdexcept>
#include <sys/socket.h>
#include <sys/uio.h>

namespace server
{

namespace
{

using Clock = std::chrono::steady_clock;

constexpr std::size_t connectionsAtOnce = 128;
constexpr std::size_t largestHead = 64 << 10;
constexpr std::size_t largestBody = 4 << 20;
constexpr std::chrono::seconds longestWait(30);                             // for a request
constexpr std::chrono::seconds longestRequest(30);                          // until all of it has come
constexpr std::uint64_t ending = std::numeric_limits<std::uint64_t>::max(); // the turn of a connection that has to go

class Connection : public httplib::Stream
{
public:
    inline static thread_local Connection* current = nullptr;

    explicit Connection(socket_t socket) : _socket(socket)
    {
        current = this;
        _unsent.reserve(gathered);
    }
    ~Connection() override { current = nullptr; }

    void CutAfter(std::size_t bytes) { _left = bytes; }

    bool isLastRequest = false;

    bool WaitForRequest()
    {
        _until = Clock::now() + longestWait;
        if (_begin == _end && !Poll())
            return false;
        _until = Clock::now() + longestRequest;
        _acceptable = largestHead;
        isLastRequest = true; // what follows a head that cannot be read is no request either
        return true;
    }

    void ExpectBody()
    {
        isLastRequest = false;
        _acceptable = largestBody;
    }

    /// Sends what was gathered and, after it, the given bytes.
    bool Send(const char* bytes, std::size_t size)
    {
        std::array<iovec, 2> parts{iovec{_unsent.data(), std::min(_unsent.size(), _left)}, iovec{}};
        parts[1] = {const_cast<char*>(bytes), std::min(size, _left - parts[0].iov_len)};
        const bool isWhole = parts[0].iov_len + parts[1].iov_len == _unsent.size() + size;
        msghdr message{};
        message.msg_iov = parts.data();
        message.msg_iovlen = parts.size();
        while (parts[0].iov_len + parts[1].iov_len > 0)
        {
            ssize_t sent = sendmsg(_socket, &message, MSG_NOSIGNAL);
            if (sent < 0)
                return false;
            for (iovec& part : parts)
            {
                const std::size_t done = std::min<std::size_t>(sent, part.iov_len);
                part = {static_cast<char*>(part.iov_base) + done, part.iov_len - done};
                sent -= done;
                if (_left != unlimited)
                    _left -= done;
            }
        }
        _unsent.clear();
        return isWhole;
    }

    bool is_readable() const override { return _begin != _end || Poll(); }
    bool is_writable() const override { return true; }

    ssize_t read(char* to, std::size_t size) override
    {
        if (_begin == _end)
        {
            const ssize_t received = Poll() ? recv(_socket, _received.data(), _received.size(), 0) : -1;
            if (received <= 0)
                return BreakOff();
            _begin = 0;
            _end = received;
        }
        const std::size_t count = std::min({size, _end - _begin, _acceptable});
        std::memcpy(to, _received.data() + _begin, count);
        _begin += count;
        _acceptable -= count;
        return count > 0 ? static_cast<ssize_t>(count) : BreakOff();
    }

    ssize_t write(const char* bytes, std::size_t size) override
    {
        if (_unsent.size() + size <= gathered)
            _unsent.append(bytes, size);
        else if (!Send(bytes, size))
            return -1;
        return size;
    }

    void get_remote_ip_and_port(std::string&, int&) const override {}
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return _socket; }

private:
    static constexpr std::size_t gathered = 8192;
    static constexpr std::size_t unlimited = std::numeric_limits<std::size_t>::max();

    ssize_t BreakOff()
    {
        isLastRequest = true;
        return -1;
    }

    bool Poll() const
    {
        using std::chrono::milliseconds;
        const auto left = std::chrono::ceil<milliseconds>(_until - Clock::now());
        pollfd waiting{_socket, POLLIN, 0};
        return left > milliseconds(0) && poll(&waiting, 1, static_cast<int>(left.count())) > 0;
    }

    socket_t _socket;
    std::size_t _left = unlimited;
    std::string _unsent;
    std::array<char, 8192> _received;
    std::size_t _begin = 0;
    std::size_t _end = 0;
    std::size_t _acceptable = 0; // bytes of the request's present part
    Clock::time_point _until;
};

} // namespace

/// Begins a thread only for a connection that finds none at rest: a game needs a few.
class Listener::Workers : public httplib::TaskQueue
{
public:
    explicit Workers(Listener& listener) : _listener(listener) {}

    void enqueue(std::function<void()> connection) override
    {
        _listener.MakeRoomForOneMore();
        const std::lock_guard lock(_mutex);
        _waiting.push_back(std::move(connection));
        if (_waiting.size() > _resting && _threads.size() < connectionsAtOnce)
            _threads.emplace_back([this] { Work(); });
        _change.notify_one();
    }

    void shutdown() override
    {
        {
            const std::lock_guard lock(_mutex);
            _isOver = true;
        }
        _change.notify_all();
        _threads.clear(); // waits for them
    }

private:
    void Work()
    {
        std::unique_lock lock(_mutex);
        while (true)
        {
            ++_resting;
            _change.wait(lock, [this] { return !_waiting.empty() || _isOver; });
            --_resting;
            if (_waiting.empty())
                return;
            const std::function<void()> connection = std::move(_waiting.front());
            _waiting.pop_front();
            lock.unlock();
            connection();
            lock.lock();
        }
    }

    Listener& _listener;
    std::mutex _mutex;
    std::condition_variable _change;
    std::deque<std::function<void()>> _waiting;
    std::size_t _resting = 0;
    bool _isOver = false;
    std::vector<std::jthread> _threads;
};

Listener::Listener()
{
    new_task_queue = [this] { return new Workers(*this); };
    set_payload_max_length(largestBody);
}

void Listener::MakeRoomForOneMore()
{
    const std::lock_guard lock(_mutex);
    if (++_connections <= connectionsAtOnce || _open.empty())
        return;
    const auto longest = std::ranges::min_element(_open, {}, [](const auto& each) { return each.second; });
    if (std::exchange(longest->second, ending) != ending)
        shutdown(longest->first, SHUT_RDWR);
}

int Listener::Bind(int port)
{
    const char* loopback = "127.0.0.1";
    const int bound = port == 0 ? bind_to_any_port(loopback) : bind_to_port(loopback, port) ? port : -1;
    if (bound < 0)
        throw std::runtime_error("cannot listen on port " + std::to_string(port));
    // The library lets only five connections wait; a sixth that comes at once would be delayed by a second.
    ::listen(svr_sock_, SOMAXCONN);
    return bound;
}

void Listener::CutAfter(std::size_t bytes)
{
    Connection::current->CutAfter(bytes);
}

void Listener::CloseAfterAnswer()
{
    Connection::current->isLastRequest = true;
}

void Listener::Stop()
{
    {
        const std::lock_guard lock(_mutex);
        _stopped = true;
        for (const auto& [socket, turn] : _open)
            shutdown(socket, SHUT_RDWR);
    }
    stop();
}

bool Listener::process_and_close_socket(socket_t socket)
{
    bool isClosed = false;
    {
        const std::lock_guard lock(_mutex);
        isClosed = _stopped;
        _open[socket] = ++_turns;
    }
    Connection connection(socket);
    const auto answer = [&]
    {
        const auto onHead = [&](httplib::Request&) { connection.ExpectBody(); };
        return process_request(connection, false, isClosed, onHead) && connection.Send(nullptr, 0);
    };
    while (!isClosed && connection.WaitForRequest() && answer() && !connection.isLastRequest)
    {
        const std::lock_guard lock(_mutex);
        if (std::uint64_t& turn = _open[socket]; turn != ending)
            turn = ++_turns;
    }
    const std::lock_guard lock(_mutex);
    --_connections;
    _open.erase(socket);
    shutdown(socket, SHUT_RDWR);
    close(socket);
    return true;
}

} // namespace server
