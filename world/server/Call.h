#pragma once

#include "core/corelib/DateTime.h"
#include "world/server/Chance.h"
#include "world/server/Envelope.h"
#include "world/server/Players.h"

struct AnswerChanges;
struct UserModel;

namespace server
{

class World;

/// What a handler works with: one request of one player.
class Call
{
public:
    Call(World& world, Players& players, Chance& chance, DateTime now, std::string playerId);

    const DateTime now; // game time, in whole seconds; GameClock tells the same
    Chance& chance;
    World& world;

    /// What any answer may carry. Rows that changed get there by themselves, and rewards through Grant.
    const std::shared_ptr<AnswerChanges> changes;

    int number = 0;            // what stands for "{0}" in the path
    std::string mask;          // hides the keys that the answer hands out
    ResponseCommonData common; // of the answer

    /// Empty when the request needs no player and none has proved who he is.
    const std::string& PlayerId() const { return _playerId; }
    UserModel& User();

    /// What a subject keeps of the player, to be changed in place: a record with a `Name` of its own.
    template<class T>
    T& State()
    {
        return *static_cast<T*>(_players.Open(_playerId, *stateTypeOf<T, false>, 0));
    }

    /// The same, once for each event. Make sure first that the event exists.
    template<class T>
    T& EventState(int eventId)
    {
        return *static_cast<T*>(_players.Open(_playerId, *stateTypeOf<T, true>, eventId));
    }

    /// The same, once for all players. Nothing of it goes into answers by itself.
    template<class T>
    T& SharedState()
    {
        return *static_cast<T*>(_players.Open(Players::everybody, *stateTypeOf<T, false>, 0));
    }

    /// An id that no other row of any player has.
    std::string NewId();

    /// Another registered player within this request; nothing when there is none of the id.
    std::optional<Call> Other(const std::string& playerId);
    /// The answer is this player's from now on.
    void Become(std::string playerId) { _playerId = std::move(playerId); }
    /// With all his states, when the request ends.
    void DeletePlayer() { _players.Remove(_playerId); }

    /// From now on all goods go into the answer, not only those that changed.
    void SendAllGoods() { _sendsAllGoods = true; }

    /// Fills the keys that the handler left as they are in `blank` from the states' fields of the same names.
    void Complete(const RecordType& type, void* answer, const void* blank);

    /// Reads JSON into the state's field of that key. Throws std::runtime_error when it cannot.
    void Set(const std::string& key, const std::string& json);

private:
    void CompleteKey(const RecordType::Field& key, void* answer);
    void CompleteChanges();

    Players& _players;
    std::string _playerId;
    bool _sendsAllGoods = false;
};

/// The row whose key has the value; null when there is none.
template<class Row, class Base, class Key, class Value>
Row* FindRow(std::vector<Row>& rows, Key Base::* key, const Value& value)
{
    const auto row = std::ranges::find(rows, value, key);
    return row == rows.end() ? nullptr : &*row;
}

/// The row with that key, which is added when there is none. Adding moves the other rows of the list.
template<class Row, class Base>
Row& RowOf(std::vector<Row>& rows, int Base::* key, int value)
{
    if (Row* row = FindRow(rows, key, value))
        return *row;
    rows.emplace_back().*key = value;
    return rows.back();
}

template<class Row, class Base, class OtherBase>
Row& RowOf(std::vector<Row>& rows, int Base::* key, int value, int OtherBase::* otherKey, int otherValue)
{
    for (Row& row : rows)
        if (row.*key == value && row.*otherKey == otherValue)
            return row;
    rows.emplace_back().*key = value;
    rows.back().*otherKey = otherValue;
    return rows.back();
}

template<class T>
bool Contains(const std::vector<T>& list, const std::type_identity_t<T>& value)
{
    return std::ranges::find(list, value) != list.end();
}

/// False when it was there already.
template<class T>
bool AddOnce(std::vector<T>& list, const std::type_identity_t<T>& value)
{
    return !Contains(list, value) && (list.push_back(value), true);
}

} // namespace server
