#include "world/server/Server.h"

#include "core/corelib/FileUtil.h"
#include "core/corelib/Guid.h"
#include "core/util/AppSettings.h"
#include "engine/base/Json.h"
#include "world/server/KeptFile.h"
#include "world/server/Listener.h"
#include "world/server/MailAccounts.h"
#include "world/server/shared/Articles.h"

#include <stdexcept>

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

} // namespace

Server::Server(const Options& options)
    : _data(options.data), _world({options.data, options.content, options.tables, options.sources}), _game(_world)
{
    if (options.day > 0 && options.day > World::DayOf(_world.Now()))
        _world.SetNow(World::ThisHourOfDay(options.day));
    if (options.control)
        _control.emplace(_world, _game, _faults);

    const auto answer = [this](Exchange& exchange)
    {
        _hasAddress.wait();
        Serve(exchange);
    };
    _listener = std::make_unique<Listener>(options.port, answer);
    _address = "http://127.0.0.1:" + std::to_string(_listener->Port());
    _hasAddress.count_down();
}

Server::~Server()
{
    _faults.Clear(); // or the listener would wait for a stall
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
    if (exchange.method != "GET" && exchange.method != "HEAD" && exchange.method != "POST")
    {
        exchange.status = 405;
        return;
    }
    if (exchange.path.starts_with("control/"))
        return ServeControl(exchange);

    if (_control)
        _control->Remember(exchange.path);
    const Fault fault = _faults.Take(exchange.path);
    if (fault.refuse || fault.status != 0)
    {
        exchange.status = fault.refuse ? 0 : fault.status;
        return;
    }
    exchange.cut = fault.cut;
    if (exchange.path.starts_with("account/"))
        ServeAccount(exchange, fault);
    else if (exchange.method == "POST")
        exchange.Say(fault.result != 0 ? _game.RespondWith(fault.result, fault.message, exchange.body)
                                       : _game.Respond(exchange.path, exchange.body));
    else
        ServeFile(exchange);
    if (fault.damage && !exchange.answer.empty())
        exchange.answer[exchange.answer.size() / 2] ^= 0x55;
}
catch (const std::exception& error)
{
    LogWarning("{}: {}", exchange.path, error.what());
    exchange.status = 400;
    exchange.Say(error.what());
}

void Server::ServeAccount(Exchange& exchange, const Fault& fault)
{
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
        if (exchange.method == "POST")
            outcome = static_cast<AccountError>(
                carryOut({.password = exchange.Parameter("password"), .token = exchange.Parameter("code")}).errorCode);
        return exchange.Say(MailAccounts::ResetPage(outcome), "text/html");
    }
    AccountPost post;
    if (exchange.IsFromPage() || !ReadJson(exchange.body, post).empty())
        throw std::runtime_error("this is no post of the game"); // the reader's own words might quote a password
    exchange.Say(WriteJson(carryOut(post)), "application/json");
}

void Server::ServeFile(Exchange& exchange)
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

    const std::string file = _world.folders.content + "/" + exchange.path;
    const bool staysInside = !("/" + exchange.path + "/").contains("/../");
    std::error_code ignored;
    if (staysInside && std::filesystem::is_regular_file(file, ignored))
        exchange.Say(FileUtil::Read(file), "application/octet-stream");
    else
        exchange.status = 404;
}

void Server::ServeControl(Exchange& exchange)
{
    if (!_control || exchange.IsFromPage())
    {
        exchange.status = 403;
        return;
    }
    const std::string order = exchange.path.substr(exchange.path.find('/') + 1);
    const auto answer = exchange.method == "POST" ? _control->Post(order, exchange.body)
                                                  : _control->Get(order, exchange.Parameter("playerId"));
    if (answer)
        exchange.Say(*answer);
    else
        exchange.status = 404;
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
