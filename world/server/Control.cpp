/*
 * Carries out the orders by which tests look into and steer the server: Get reports, Post acts. A
 * JSON body is parsed into an Order or a Fault before anything is changed, so text that cannot be
 * read throws first. Work on players runs through Game::Act, which hands the action a Call. The
 * mutex guards the list of received requests and the moment at which the clock is set.
 */
#include "world/server/Control.h"

#include "world/server/Subject.h"
#include "world/server/shared/Goods.h"
#include "world/server/shared/Holdings.h"
#include "world/server/subjects/Account.h"

namespace server
{

namespace
{

// Remember drops the oldest request beyond this number, which keeps the list from growing for as
// long as the server runs.
constexpr std::size_t rememberedRequests = 100'000;

/// The keys of all orders but "fail".
struct Order : Record
{
    // One record serves several orders, and each reads only its own keys. SetClock takes an empty
    // text or a day of 0 as not given.
    std::string playerId, name, lines, reward, message, now, time;
    int day = 0;
    int forward = 0;
    std::int64_t seed = 0;
    FIELDS(Record, playerId, name, lines, reward, message, now, time, day, forward, seed)
};

template<class T>
T Read(const std::string& text)
{
    T record;
    if (const std::string error = ReadJson(text, record); !error.empty())
        throw std::runtime_error(error);
    return record;
}

DateTime ReadTime(const std::string& text, const char* pattern)
{
    const auto time = DateTime::Parse(text, pattern);
    return time ? *time : throw std::runtime_error(fmt::format("\"{}\" is not {}", text, pattern));
}

} // namespace

std::optional<std::string> Control::Get(const std::string& order, const std::string& playerId)
{
    if (order == "key")
        return _game.Keys().PublicXml();
    if (order == "requests")
        return Requests();
    if (order == "players")
        return std::to_string(_game.PlayerIds().size());
    // An empty id asks for all players together. An id that nobody has gets empty holdings here
    // and never reaches Act.
    if (order == "holdings")
        return playerId.empty() || Contains(_game.PlayerIds(), playerId) ? Holdings(playerId) : R"({"holdings":{}})";
    if (order == "clock")
        return _world.Now().Format();
    if (order == "failures")
        return _game.Failures();
    // Nothing means an unknown order, as opposed to an order with an empty answer.
    return std::nullopt;
}

std::optional<std::string> Control::Post(const std::string& order, const std::string& body)
{
    if (order == "fail")
        _faults.Add(Read<Fault>(body));
    else if (order == "clear")
        _faults.Clear();
    else if (order == "clock")
        SetClock(body);
    else if (order == "seed")
        _game.Seed(static_cast<std::uint64_t>(Read<Order>(body).seed));
    else if (order == "player")
        return MakePlayer(body);
    else if (order == "prepare")
    {
        // Read once, ahead of the loop over the players, so a bad body fails before the first of
        // them is touched.
        const auto post = Read<Order>(body);
        ForPlayers(post.playerId, [&](Call& call) { Subject::Prepare(call, post.lines); });
    }
    else if (order == "present")
    {
        const auto post = Read<Order>(body);
        ForPlayers(post.playerId, [&](Call& call) { SendPresent(call, post.reward, Reason::Gift, post.message); });
    }
    else
        return std::nullopt;
    // An empty text says that the order was carried out and has nothing to tell.
    return "";
}

void Control::ForPlayers(const std::string& playerId, const std::function<void(Call&)>& action)
{
    // The loop runs over a list of its own, so an action may add or remove players meanwhile. Each
    // player gets a separate Act.
    for (const std::string& id : playerId.empty() ? _game.PlayerIds() : std::vector{playerId})
        _game.Act(id, action);
}

// The steps build on each other: `now` or the present time, then `day`, which replaces it, then
// `time`, then `forward`. Day 3, time "09:30" and forward 60 give 09:31 on the date of that day's
// morning.
void Control::SetClock(const std::string& body)
{
    const auto post = Read<Order>(body);
    DateTime now = post.now.empty() ? _world.Now() : ReadTime(post.now, DateTime::Standard);
    if (post.day != 0)
        now = World::MorningOfDay(post.day);
    if (!post.time.empty())
        now = ReadTime(now.Format("yyyy-MM-dd ") + post.time, "yyyy-MM-dd HH:mm");
    // The same lock as in Remember, so a request is not noted in the middle of the change.
    const std::lock_guard lock(_mutex);
    _world.SetNow(now.AddSeconds(post.forward));
}

std::string Control::MakePlayer(const std::string& body)
{
    const auto post = Read<Order>(body);
    std::string identity;
    // The act starts without a player, so the id and the key can be read only inside it, once
    // Register has run.
    _game.Act({},
              [&](Call& call)
              {
                  account::Register(call, "星名", "みなみ", "みなみ");
                  // The name becomes the first line, ahead of the order's own: name "a" with lines
                  // "b" gives "like a", then "b".
                  Subject::Prepare(call, fmt::format("like {}\n{}", post.name, post.lines));
                  identity = fmt::format(R"({{"playerId":"{}","commonKey":"{}"}})", call.PlayerId(),
                                         call.State<Account>().commonKey);
              });
    return identity;
}

std::string Control::Holdings(const std::string& playerId)
{
    // Sums each good over the players: 3 with one and 4 with another give 7. The map also puts the
    // goods in a fixed order.
    std::map<std::string, int> all;
    ForPlayers(playerId,
               [&](Call& call)
               {
                   for (const auto& [good, number] : AllHoldings(call))
                       all[good] += number;
               });
    std::string list;
    for (const auto& [good, number] : all)
        list += fmt::format("{}\"{}\":{}", list.empty() ? "" : ",", good, number);
    return "{\"holdings\":{" + list + "}}";
}

std::string Control::Requests()
{
    std::string list;
    // Held until the list is written out, because Remember may add and drop entries from another
    // thread.
    const std::lock_guard lock(_mutex);
    for (const Received& each : _received)
        list += fmt::format("{}{{\"path\":{},\"time\":\"{}\"}}", list.empty() ? "" : ",", QuoteJson(each.path),
                            each.time.Format());
    return "{\"requests\":[" + list + "]}";
}

void Control::Remember(const std::string& path)
{
    const std::lock_guard lock(_mutex);
    // Newest at the back, so the front is the one to go: the 100,001st entry pushes out the first.
    _received.push_back({path, _world.Now()});
    if (_received.size() > rememberedRequests)
        _received.pop_front();
}

} // namespace server
