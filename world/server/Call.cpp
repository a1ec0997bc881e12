/*
 * Gives a handler its way to one player's states and fills in what the handler left blank in the
 * answer. States come from Players as records that are changed in place. Complete runs after the
 * handler: it compares the answer with a blank one and copies state fields into the untouched keys
 * by name, then does the same for the shared `changes`.
 */
#include "world/server/Call.h"

#include "api/client/AnswerChanges.h"
#include "engine/base/Json.h"
#include "world/server/Fields.h"
#include "world/server/subjects/Account.h"

namespace server
{

Call::Call(World& world, Players& players, Chance& chance, DateTime now, std::string playerId)
    : now(now), chance(chance), world(world), changes(std::make_shared<AnswerChanges>()), _players(players),
      _playerId(std::move(playerId))
{
}

UserModel& Call::User()
{
    return State<Account>().user;
}

std::string Call::NewId()
{
    // The counter lives in the player's Account state and is padded to six digits: player "12"
    // with a lastId of 4 gets "12000005".
    return fmt::format("{}{:06}", _playerId, ++State<Account>().lastId);
}

std::optional<Call> Call::Other(const std::string& playerId)
{
    if (!_players.Has(playerId))
        return std::nullopt;
    // World, players, chance and time are shared, but `changes` is a fresh object, so rows put
    // there through the new call do not reach this one's answer.
    return Call(world, _players, chance, now, playerId);
}

void Call::Complete(const RecordType& type, void* answer, const void* blank)
{
    if (_playerId.empty())
        return;
    _players.Stamp();
    // A key that still equals its blank counts as untouched, so a handler that sets a default
    // value on purpose gets the state's value instead.
    for (const RecordType::Field& key : type.fields)
        if (StateType::IsWireName(key.name) && Fields::AreSame(*key.type, key.In(answer), key.In(blank)))
            CompleteKey(key, answer);
    if (type.rest.type)
        CompleteChanges();
}

void Call::CompleteKey(const RecordType::Field& key, void* answer)
{
    const auto copyFrom = [&](const StateType& type, int eventId)
    {
        const RecordType::Field* field = type.Record().Find(key.name);
        if (!field || !Fields::Fits(*field->type, *key.type))
            return false;
        Fields::Copy(*field->type, field->In(_players.Read(_playerId, type, eventId)), *key.type, key.In(answer));
        return true;
    };
    // States of an event opened in this request come first, since only they tell which event is
    // meant. When none has a fitting field of that name, the state without an event serves.
    for (const Players::Opened& opened : _players.AllOpened())
        if (opened.type->perEvent && opened.player == _playerId && copyFrom(*opened.type, opened.eventId))
            return;
    if (const StateType* type = StateType::WithWireName(key.name))
        copyFrom(*type, 0);
}

void Call::CompleteChanges()
{
    const AnswerChanges blank;
    for (const RecordType::Field& key : RecordTypeOf<AnswerChanges>().fields)
    {
        const StateType* type = StateType::WithWireName(key.name);
        // What the handler filled itself stays, with no rows added to it.
        if (!type || !Fields::AreSame(*key.type, key.In(changes.get()), key.In(&blank)))
            continue;
        if (_sendsAllGoods)
        {
            CompleteKey(key, changes.get());
            continue;
        }
        const RecordType::Field& field = *type->Record().Find(key.name);
        for (const Players::Opened& opened : _players.AllOpened())
            if (opened.type == type && opened.player == _playerId)
                Fields::CopyChanged(*field.type, field.In(opened.before.get()), field.In(opened.now.get()), *key.type,
                                    key.In(changes.get()));
    }
}

void Call::Set(const std::string& key, const std::string& json)
{
    const StateType* type = StateType::WithWireName(key);
    if (!type)
        throw std::runtime_error("no state holds " + key);
    // The reader wants a whole object, so the value is wrapped under its key: `level` and 5 become
    // {"level":5}.
    const std::string text = fmt::format("{{{}:{}}}", QuoteJson(key), json);
    const std::string error = ReadJson(text, text.size(), type->Record(), _players.Open(_playerId, *type, 0));
    if (!error.empty())
        throw std::runtime_error(error);
}

} // namespace server
