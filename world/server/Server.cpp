#include "world/server/Server.h"

#include "core/corelib/Guid.h"
#include "core/util/AppSettings.h"
#include "engine/base/Json.h"
#include "world/server/KeptFile.h"
#include "world/server/Listener.h"
#include "world/server/MailAccounts.h"
#include "world/server/shared/Articles.h"

#include <fcntl.h>
#include <stdexcept>
#include <sys/stat.h>

namespace server
{

namespace
{

struct SettingFile : Record
{
    std::string apiServerUrl, resourceUrl, masterDataUrl, staticNewsUrl;
    int isReview = 0;
    FIELDS(Record, apiServerUrl, resourceUrl, masterDataUrl, staticNewsUrl, isReview)
};

/// A file that is read piece by piece while it is sent.
class SentFile
{
public:
    explicit SentFile(const std::string& path) : _file(open(path.c_str(), O_RDONLY | O_CLOEXEC))
    {
        struct stat about;
        if (_file >= 0 && fstat(_file, &about) == 0 && S_ISREG(about.st_mode))
            _size = about.st_size;
    }
    ~SentFile()
    {
        if (_file >= 0)
            close(_file);
    }
    SentFile(const SentFile&) = delete;

    std::optional<std::size_t> Size() const { return _size; }

    bool Send(std::size_t offset, std::size_t length, std::optional<std::size_t> wrongByte,
              httplib::DataSink& sink) const
    {
        static thread_local std::vector<char> piece(256 * 1024);
        const ssize_t count = pread(_file, piece.data(), std::min(piece.size(), length), offset);
        if (count <= 0)
            return false;
        if (wrongByte && *wrongByte >= offset && *wrongByte < offset + count)
            piece[*wrongByte - offset] ^= 0x55;
        return sink.write(piece.data(), count);
    }

private:
    int _file;
    std::optional<std::size_t> _size;
};

/// A body in chunks, a compressed one or one that ends with the connection could be of any size.
bool TellsItsSize(const httplib::Request& request)
{
    return request.has_header("Content-Length") && !request.has_header("Transfer-Encoding") &&
           !request.has_header("Content-Encoding");
}

} // namespace

struct Server::Exchange
{
    const httplib::Request& request;
    httplib::Response& response;
    std::string path; // without the leading "/"

    void Say(const std::string& text, const char* type = "text/plain") { response.set_content(text, type); }
};

Server::Server(const Options& options)
    : _data(options.data), _world({options.data, options.content, options.tables, options.sources}), _game(_world),
      _listener(std::make_unique<Listener>())
{
    if (options.day > 0 && options.day > World::DayOf(_world.Now()))
        _world.SetNow(World::ThisHourOfDay(options.day));
    if (options.control)
        _control.emplace(_world, _game, _faults);

    _listener->set_tcp_nodelay(true);
    _listener->set_keep_alive_max_count(1'000'000);
    _listener->set_socket_options(
        [](socket_t socket)
        {
            // A restarted server gets its port back at once, but never shares it with another one.
            const int on = 1;
            setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
        });

    const auto answer = [this](const httplib::Request& request, httplib::Response& response)
    {
        Exchange exchange{request, response, request.path.substr(1)};
        Serve(exchange);
    };
    _listener->set_pre_routing_handler(
        [answer](const httplib::Request& request, httplib::Response& response)
        {
            if (request.method == "GET" || request.method == "HEAD")
                answer(request, response);
            else if (request.method == "POST" && TellsItsSize(request))
                return httplib::Server::HandlerResponse::Unhandled; // its body has not been read yet
            else
            {
                response.status = request.method == "POST" ? 411 : 405;
                Listener::CloseAfterAnswer();
            }
            return httplib::Server::HandlerResponse::Handled;
        });
    _listener->Post(".*", answer);

    const int port = _listener->Bind(options.port);
    _address = "http://127.0.0.1:" + std::to_string(port);
    _thread = std::thread([this] { _listener->listen_after_bind(); });
    while (!_listener->is_running()) // until then it cannot be stopped
        std::this_thread::yield();
}

Server::~Server()
{
    _faults.Clear();
    _listener->Stop();
    _thread.join();
}

void Server::WriteGameSettings(const std::string& path) const
{
    const KeptFile file{path};
    AppSettings settings;
    const auto take = [&](const std::string& text)
    {
        settings = {};
        return ReadJson(text, settings).empty() && !settings.saveIvSeed.empty() && !settings.saveKeySeed.empty();
    };
    if (!file.Read(take))
    {
        // They encipher the device's records, which could not be read again with others.
        settings = {};
        settings.saveIvSeed = Guid::CreateWithoutHyphens().substr(0, 16);
        settings.saveKeySeed = Guid::CreateWithoutHyphens();
    }
    settings.settingFileUrl = _address + "/settings";
    settings.serverPublicKey = PublicKey();
    settings.appVersion = "1.0.0";
    settings.streamingAssetPath = std::filesystem::absolute(_world.folders.content) / "app";
    settings.storePageUrl = "https://example.com/store";
    settings.socialPageUrl = "https://example.com/";
    settings.supportSiteUrl = "https://example.com";
    file.Write(WriteJson(settings));
}

void Server::Serve(Exchange& exchange)
try
{
    if (exchange.path.starts_with("control/"))
        return ServeControl(exchange);

    if (_control)
        _control->Remember(exchange.path);
    const Fault fault = _faults.Take(exchange.path);
    if (fault.refuse)
        Listener::CutAfter(0);
    else if (fault.status != 0)
        exchange.response.status = fault.status;
    else
    {
        if (fault.cut >= 0)
            Listener::CutAfter(fault.cut);
        if (exchange.path.starts_with("account/"))
            ServeAccount(exchange, fault);
        else if (exchange.request.method == "POST")
            ServeGame(exchange, fault);
        else
            ServeFile(exchange, fault);
    }
}
catch (const std::exception& error)
{
    LogWarning("{}: {}", exchange.path, error.what());
    exchange.response.status = 400;
    exchange.Say(error.what());
}

void Server::ServeGame(Exchange& exchange, const Fault& fault)
{
    std::string answer = fault.result != 0 ? _game.RespondWith(fault.result, fault.message, exchange.request.body)
                                           : _game.Respond(exchange.path, exchange.request.body);
    if (fault.damage)
        answer[answer.size() / 2] ^= 0x55;
    exchange.Say(answer);
}

void Server::ServeAccount(Exchange& exchange, const Fault& fault)
{
    const httplib::Request& request = exchange.request;
    const std::string operation = exchange.path.substr(exchange.path.find('/') + 1);
    const auto carryOut = [&](const AccountPost& post)
    {
        AccountAnswer answer{.errorCode = fault.result};
        if (fault.result == 0)
            _game.Act({}, [&](Call& call) { answer = MailAccounts::Answer(call, operation, post, _address); });
        return answer;
    };

    if (operation == "reset") // a browser asks, not the game
    {
        std::optional<AccountError> outcome;
        if (request.method == "POST")
            outcome = static_cast<AccountError>(
                carryOut({.password = request.get_param_value("password"), .token = request.get_param_value("code")})
                    .errorCode);
        return exchange.Say(MailAccounts::ResetPage(outcome), "text/html");
    }
    AccountPost post;
    if (request.has_header("Origin") || !ReadJson(request.body, post).empty())
        throw std::runtime_error("this is no post of the game"); // the reader's own words might quote a password
    exchange.Say(WriteJson(carryOut(post)), "application/json");
}

void Server::ServeFile(Exchange& exchange, const Fault& fault)
{
    // Whatever version of the app asks, its settings are those of this server.
    if (exchange.path.starts_with("settings/") && exchange.path.ends_with("/setting.json"))
        return exchange.Say(Settings(), "application/json");
    if (exchange.path == "news/android.json")
    {
        std::string news; // with days from the tables, which the game's own thread has
        _game.Act({}, [&](Call& call) { news = StaticNewsDocument(call.world); });
        return exchange.Say(news, "application/json");
    }

    const bool staysInside = !("/" + exchange.path + "/").contains("/../") && !exchange.path.contains('\0');
    const auto file =
        std::make_shared<SentFile>(staysInside ? _world.folders.content + "/" + exchange.path : std::string());
    if (!file->Size())
    {
        exchange.response.status = 404;
        return;
    }
    const std::size_t size = *file->Size();
    if (size == 0)
        return; // to the library, a provider of no bytes is one of unknown length
    std::optional<std::size_t> wrongByte;
    if (fault.damage)
        wrongByte = size / 2;
    exchange.response.set_content_provider(size, "application/octet-stream",
                                           [file, wrongByte](std::size_t offset, std::size_t length, auto& sink)
                                           { return file->Send(offset, length, wrongByte, sink); });
}

void Server::ServeControl(Exchange& exchange)
{
    const httplib::Request& request = exchange.request;
    if (!_control || request.has_header("Origin")) // which a web page in a browser sends
    {
        exchange.response.status = 403;
        return;
    }
    const std::string order = exchange.path.substr(exchange.path.find('/') + 1);
    const auto answer = request.method == "POST" ? _control->Post(order, request.body)
                                                 : _control->Get(order, request.get_param_value("playerId"));
    if (answer)
        exchange.Say(*answer);
    else
        exchange.response.status = 404;
}

std::string Server::Settings() const
{
    SettingFile settings;
    settings.apiServerUrl = _address;
    settings.resourceUrl = _address + "/resource";
    settings.masterDataUrl = _address + "/master";
    settings.staticNewsUrl = _address + "/news";
    return WriteJson(settings);
}

} // namespace server
