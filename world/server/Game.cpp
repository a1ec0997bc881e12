#include "world/server/Game.h"

#include "core/corelib/Base64.h"
#include "core/corelib/CryptoUtil.h"
#include "world/server/Goods.h"

#include <set>
#include <stdexcept>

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

/// What a request changed of the player's goods, as members of a JSON object: whole records, and of lists the rows that
/// are new or different.
std::string ChangedGoods(Player before, Player after)
{
    std::string changes;
    for (const RecordType::Field& field : RecordTypeOf<PlayerGoods>().fields)
    {
        void* const now = field.In(static_cast<PlayerGoods*>(&after));
        void* const then = field.In(static_cast<PlayerGoods*>(&before));
        std::string value;
        if (field.type->kind == FieldKind::List)
        {
            struct Rows
            {
                const RecordType& type;
                std::set<std::string> known;
                std::string changed;
            } rows{field.type->item->record(), {}, {}};
            field.type->each(then, &rows,
                             [](void* context, std::string_view, void* row)
                             {
                                 auto& rows = *static_cast<Rows*>(context);
                                 rows.known.insert(WriteJson(rows.type, row));
                             });
            field.type->each(now, &rows,
                             [](void* context, std::string_view, void* row)
                             {
                                 auto& rows = *static_cast<Rows*>(context);
                                 if (const std::string text = WriteJson(rows.type, row); !rows.known.contains(text))
                                     rows.changed += (rows.changed.empty() ? "" : ",") + text;
                             });
            if (!rows.changed.empty())
                value = "[" + rows.changed + "]";
        }
        else if (const std::string text = WriteJson(field.type->record(), now);
                 text != WriteJson(field.type->record(), then))
            value = text;
        if (!value.empty())
            changes += (changes.empty() ? "" : ",") + QuoteJson(field.name) + ":" + value;
    }
    return changes;
}

std::string Join(const std::string& object, const std::string& members)
{
    if (members.empty())
        return object;
    return object.substr(0, object.size() - 1) + (object == "{}" ? "" : ",") + members + "}";
}

} // namespace

Game::Game(const std::string& folder, World& world)
    : _world(world), _keys(folder + "/key.pem"), _players(folder + "/players.db")
{
}

std::string Game::Respond(const std::string& path, std::string_view sent)
{
    const Envelope::Request request = Open(sent);
    return Seal(Handle(path, request, sent), request.c.deviceId);
}

std::string Game::RespondWith(int code, const std::string& message, std::string_view sent)
{
    return Seal(Refuse(code, message), Open(sent).c.deviceId);
}

Answer Game::Handle(const std::string& path, const Envelope::Request& request, std::string_view sent)
{
    const auto [endpoint, number] = Endpoint::Find(path);
    if (!endpoint)
        return Refuse(impossible, "このサーバーは" + path + "を知りません");

    const std::lock_guard lock(_mutex);
    Player player;
    if (endpoint->What() != Needs::Nothing)
    {
        auto found = _players.Find(request.c.playerId);
        if (!found || request.c.authorization != Envelope::Authorization(found->user.id, found->commonKey))
            return Refuse(notLoggedIn, "プレイヤーを確認できませんでした");
        player = std::move(*found);
        if (endpoint->What() == Needs::Session &&
            (player.sessionKey.empty() ||
             request.c.signature != Envelope::Signature(path, request.c.requestId, player.sessionKey)))
            return Refuse(notLoggedIn, "もう一度ログインしてください");
    }

    const std::string sentBefore = path + " " + CryptoUtil::Sha256(sent);
    if (const std::string known = _players.FindAnswer(sentBefore); !known.empty())
    {
        Envelope::Answer text;
        ReadJson(known, text);
        Answer answer;
        answer.common = text.c;
        answer.body = text.d;
        return answer;
    }

    const Player before = player;
    const std::string mask = request.c.maskData.empty() ? "" : _keys.Decrypt(Base64::Decode(request.c.maskData));
    Call call{player, _world, _world.tables, _world.Now().Format(), number, mask};
    Answer answer = endpoint->Handle(call, Envelope::OpenBody(request.d, request.c.deviceId));
    if (answer.common.r == 0 && WriteJson(player) != WriteJson(before))
    {
        answer.body = Join(answer.body, ChangedGoods(before, player));
        Envelope::Answer kept;
        kept.c = answer.common;
        kept.d = answer.body;
        _players.Save(player, sentBefore, WriteJson(kept));
    }
    return answer;
}

std::string Game::Seal(Answer answer, const std::string& deviceId) const
{
    Envelope::Answer text;
    text.c = answer.common;
    text.c.t = _world.UtcNow().Format();
    text.d = Envelope::SealBody(answer.body, deviceId);
    return Envelope::Seal(WriteJson(text));
}

int Game::CountPlayers()
{
    const std::lock_guard lock(_mutex);
    return static_cast<int>(_players.Ids().size());
}

void Game::GivePresent(const std::string& reward, const std::string& message)
{
    const std::vector<RewardModel> rewards = ParseRewards(reward);
    const std::lock_guard lock(_mutex);
    for (const std::string& id : _players.Ids())
    {
        Player player = *_players.Find(id);
        for (const RewardModel& each : rewards)
            AddPresent(player, each, message, _world.Now());
        _players.Save(player);
    }
}

} // namespace server
