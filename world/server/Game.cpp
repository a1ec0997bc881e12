#include "world/server/Game.h"

#include "core/corelib/Base64.h"
#include "core/corelib/CryptoUtil.h"
#include "core/util/GameClock.h"
#include "world/server/Subject.h"
#include "world/server/subjects/Account.h"

#include <random>

namespace server
{

namespace
{

Envelope::Request Open(std::string_view sent)
{
    Envelope::Request request;
    if (const std::string error = ReadJson(Envelope::Open(sent), request); !error.empty())
        throw std::runtime_error(error);
    return request;
}

ResponseCommonData Refused(int code, const std::string& message)
{
    return {.r = code, .ed = message};
}

/// Makes the call that of the player who has proved who he is.
void Admit(Call& call, Needs needs, const std::string& path, const RequestCommonData& asker)
{
    std::optional<Call> player = call.Other(asker.playerId);
    const Account* account = player ? &player->State<Account>() : nullptr;
    if (account && asker.authorization == Envelope::Authorization(asker.playerId, account->commonKey))
        call.Become(asker.playerId);
    if (needs == Needs::Nothing)
        return;
    Require(!call.PlayerId().empty(), "プレイヤーを確認できませんでした", Code::NotLoggedIn);
    if (needs == Needs::Player)
        return;
    Require(!account->sessionKey.empty() &&
                asker.signature == Envelope::Signature(path, asker.requestId, account->sessionKey),
            "もう一度ログインしてください", Code::NotLoggedIn);
    Subject::Tell(&Subject::Parts::onRequest, call);
}

} // namespace

Game::Game(World& world)
    : _world(world), _keys(world.folders.data + "/key.pem"), _players(world.folders.data + "/players.db"),
      _chance(std::random_device()())
{
    Subject::CheckAll();
    StateType::CheckAll();
    _thread.Run([this] { _world.LoadContent(); });
}

std::string Game::Respond(const std::string& path, std::string_view sent)
{
    const Envelope::Request request = Open(sent);
    const std::string body = Envelope::OpenBody(request.d, request.c.deviceId);
    const std::string fingerprint = path + " " + CryptoUtil::Sha256(sent);
    return Seal(_thread.Run([&] { return Handle(path, request, body, fingerprint); }), request.c.deviceId);
}

std::string Game::RespondWith(int code, const std::string& message, std::string_view sent)
{
    return Seal({Refused(code, message)}, Open(sent).c.deviceId);
}

Game::Reply Game::Handle(const std::string& path, const Envelope::Request& request, const std::string& body,
                         const std::string& fingerprint)
try
{
    Reply reply;
    if (const std::string known = _players.FindAnswer(fingerprint); !known.empty())
    {
        ReadJson(known.substr(0, known.find('\n')), reply.common);
        reply.body = known.substr(known.find('\n') + 1);
        return reply;
    }

    const auto [endpoint, number] = Subject::FindEndpoint(path);
    if (!endpoint)
        throw Refusal("このサーバーは" + path + "を知りません");
    Transact({},
             [&](Call& call)
             {
                 Admit(call, endpoint->needs, path, request.c);
                 call.number = number;
                 if (!request.c.maskData.empty())
                     call.mask = _keys.Decrypt(Base64::Decode(request.c.maskData));
                 reply.body = endpoint->handle(call, body);
                 reply.common = call.common;
                 _players.Keep(fingerprint, WriteJson(reply.common) + "\n" + reply.body);
             });
    return reply;
}
catch (const Refusal& refusal)
{
    return {Refused(static_cast<int>(refusal.code), refusal.what())};
}
catch (const std::exception& error)
{
    LogError("{} failed: {}", path, error.what());
    _failures += fmt::format("{} failed: {}\n", path, error.what());
    return {Refused(static_cast<int>(Code::ServerFault), "サーバーでエラーが発生しました")};
}

void Game::Transact(const std::string& playerId, const std::function<void(Call&)>& function)
{
    const DateTime now = DateTime() + std::chrono::floor<std::chrono::seconds>(_world.Now() - DateTime());
    GameClock::source = [now] { return now; };
    Chance chance = _chance;
    Call call(_world, _players, chance, now, playerId);
    try
    {
        function(call);
    }
    catch (...)
    {
        _players.Undo();
        throw;
    }
    _chance = chance;
}

void Game::Act(const std::string& playerId, const std::function<void(Call&)>& action)
{
    const auto actAndKeep = [&](Call& call)
    {
        if (!playerId.empty() && !_players.Has(playerId))
            throw std::runtime_error("there is no player " + playerId);
        action(call);
        _players.Keep();
    };
    _thread.Run([&] { Transact(playerId, actAndKeep); });
}

std::string Game::Seal(const Reply& reply, const std::string& deviceId) const
{
    Envelope::Answer text;
    text.c = reply.common;
    text.c.t = World::Universal(_world.Now()).Format();
    text.d = Envelope::SealBody(reply.body, deviceId);
    return Envelope::Seal(WriteJson(text));
}

std::vector<std::string> Game::PlayerIds()
{
    return _thread.Run([this] { return _players.Ids(); });
}

void Game::Seed(std::uint64_t seed)
{
    _thread.Run([&] { _chance = Chance(seed); });
}

std::string Game::Failures()
{
    return _thread.Run([this] { return _failures; });
}

} // namespace server
