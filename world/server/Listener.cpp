#include "world/server/Listener.h"

#include <arpa/inet.h>
#include <microhttpd.h>
#include <stdexcept>
#include <sys/socket.h>

namespace server
{

namespace
{

constexpr std::size_t connectionsAtOnce = 256; // more than come before an answer is out, even on a busy machine
constexpr std::size_t largestBody = 4 << 20;

/// The part of a cut answer that is still to be sent; then the connection ends.
ssize_t UntilCut(void* cut, std::uint64_t from, char* to, std::size_t size)
{
    const Exchange& exchange = *static_cast<Exchange*>(cut);
    const std::size_t count = std::string_view(exchange.answer).substr(0, exchange.cut).copy(to, size, from);
    return count > 0 ? static_cast<ssize_t>(count) : MHD_CONTENT_READER_END_WITH_ERROR;
}

MHD_Result Send(Exchange& exchange)
{
    std::string& answer = exchange.answer;
    MHD_Response* response = exchange.cut < 0
                                 ? MHD_create_response_from_buffer(answer.size(), answer.data(), MHD_RESPMEM_PERSISTENT)
                                 : MHD_create_response_from_callback(answer.size(), 4096, UntilCut, &exchange, nullptr);
    MHD_add_response_header(response, "Content-Type", exchange.type);
    const MHD_Result result = MHD_queue_response(exchange.connection, exchange.status, response);
    MHD_destroy_response(response);
    return result;
}

} // namespace

bool Exchange::IsFromPage() const
{
    return MHD_lookup_connection_value(connection, MHD_HEADER_KIND, "Origin");
}

std::string Exchange::Parameter(const std::string& name) const
{
    if (const char* value = MHD_lookup_connection_value(connection, MHD_GET_ARGUMENT_KIND, name.c_str()))
        return value;
    std::map<std::string, std::string> fields;
    const auto take = [](void* fields, MHD_ValueKind, const char* key, const char*, const char*, const char*,
                         const char* piece, std::uint64_t, std::size_t size)
    {
        if (key) // a part of a form need not have a name
            (*static_cast<std::map<std::string, std::string>*>(fields))[key].append(piece, size);
        return MHD_YES;
    };
    if (MHD_PostProcessor* form = MHD_create_post_processor(connection, 1024, take, &fields))
    {
        MHD_post_process(form, body.data(), body.size());
        MHD_destroy_post_processor(form);
    }
    return fields[name];
}

struct Listener::Callbacks
{
    /// Is called with the head of a request, with each piece of its body, and with no more when all has come.
    static MHD_Result OnRequest(void* listener, MHD_Connection* connection, const char* path, const char* method,
                                const char*, const char* piece, std::size_t* size, void** state)
    {
        if (!*state)
        {
            *state = new Exchange{connection, method, std::string(path).erase(0, 1)};
            return MHD_YES;
        }
        Exchange& exchange = *static_cast<Exchange*>(*state);
        if (*size > 0)
        {
            if (exchange.body.size() + *size > largestBody)
                return MHD_NO;
            exchange.body.append(piece, std::exchange(*size, 0));
            return MHD_YES;
        }
        static_cast<Listener*>(listener)->_answer(exchange);
        return exchange.status == 0 ? MHD_NO : Send(exchange);
    }

    static void OnAnswered(void* itself, MHD_Connection* connection, void** state, MHD_RequestTerminationCode)
    {
        delete static_cast<Exchange*>(*state);
        Listener& listener = *static_cast<Listener*>(itself);
        const std::lock_guard lock(listener._mutex);
        if (std::erase(listener._open, connection) > 0)
            listener._open.push_back(connection);
    }

    static void OnConnection(void* itself, MHD_Connection* connection, void**, MHD_ConnectionNotificationCode change)
    {
        Listener& listener = *static_cast<Listener*>(itself);
        const std::lock_guard lock(listener._mutex);
        std::vector<MHD_Connection*>& open = listener._open;
        if (change == MHD_CONNECTION_NOTIFY_CLOSED)
        {
            std::erase(open, connection);
            return;
        }
        if (open.size() == connectionsAtOnce)
        {
            shutdown(MHD_get_connection_info(open.front(), MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd, SHUT_RDWR);
            open.erase(open.begin());
        }
        open.push_back(connection);
    }
};

Listener::Listener(int port, std::function<void(Exchange&)> answer) : _answer(std::move(answer))
{
    const sockaddr_in address{.sin_family = AF_INET,
                              .sin_port = htons(static_cast<std::uint16_t>(port)),
                              .sin_addr = {htonl(INADDR_LOOPBACK)}};
    // A thread for each connection, because an answer may take its time.
    _daemon = MHD_start_daemon(MHD_USE_AUTO_INTERNAL_THREAD | MHD_USE_THREAD_PER_CONNECTION, 0, nullptr, nullptr,
                               Callbacks::OnRequest, this, MHD_OPTION_SOCK_ADDR, &address, MHD_OPTION_NOTIFY_COMPLETED,
                               Callbacks::OnAnswered, this, MHD_OPTION_NOTIFY_CONNECTION, Callbacks::OnConnection, this,
                               MHD_OPTION_END);
    if (!_daemon)
        throw std::runtime_error("cannot listen on port " + std::to_string(port));
}

Listener::~Listener()
{
    MHD_stop_daemon(_daemon);
}

int Listener::Port() const
{
    return MHD_get_daemon_info(_daemon, MHD_DAEMON_INFO_BIND_PORT)->port;
}

} // namespace server
