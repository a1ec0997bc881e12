/*
 * Sends made-up posts to every endpoint and checks that the server survives them. For each
 * endpoint a new player is made and the forger learns values from that player's data, then builds
 * fresh posts or alters the last accepted one. A snapshot of everything is compared around each
 * post, so a refusal that changed something is noticed. At the end the share of accepted and
 * refused posts shows whether the forger still reaches both paths.
 */
#include "engine/base/Format.h"
#include "masterdata/Master.h"
#include "tests/support/Running.h"
#include "world/server/Subject.h"
#include "world/server/shared/Holdings.h"

#include <random>
#include <regex>

using namespace server;

namespace
{

/// Makes up posts. Their values are mostly the player's own and the tables', or no handler would get past its first
/// line.
class Forger
{
public:
    using Post = std::map<std::string, std::string>; // JSON by key

    /// Takes every number and text of a JSON text into its stock.
    void Learn(const std::string& json)
    {
        // Finds key and value pairs anywhere in the text, however deeply nested. Numbers of more
        // than nine digits and texts with a backslash are passed over.
        static const std::regex value(R"re("(\w+)": ?(-?\d{1,9}\b|"[^"\\]*"))re");
        for (auto found = std::sregex_iterator(json.begin(), json.end(), value); found != std::sregex_iterator();
             ++found)
            if (_seen.insert((*found)[0]).second)
            {
                // Values are kept as JSON, texts with their quotes, so that they can be put into a
                // post as they are.
                _byKey[(*found)[1]].push_back((*found)[2]);
                ((*found)[2].str().starts_with('"') ? _texts : _numbers).push_back((*found)[2]);
            }
    }

    void Forget()
    {
        _seen.clear();
        _byKey.clear();
        _numbers.clear();
        _texts.clear();
    }

    Post Make(const RecordType& type)
    {
        Post post;
        for (const RecordType::Field& field : type.fields)
            post[field.name] = Value(*field.type, field.name);
        return post;
    }

    // Changes one field and leaves the rest as accepted, so the post is likely to get past the
    // first checks. The new value may equal the old one.
    Post Mutate(const RecordType& type, Post post)
    {
        if (!type.fields.empty())
        {
            const RecordType::Field& field = Pick(type.fields);
            post[field.name] = Value(*field.type, field.name);
        }
        return post;
    }

    // Only the keys are quoted, since the values are JSON already.
    static std::string Json(const Post& post)
    {
        std::vector<std::string> members;
        for (const auto& [key, value] : post)
            members.push_back(QuoteJson(key) + ":" + value);
        return fmt::format("{{{}}}", fmt::join(members, ","));
    }

    // The limit must be above 0. Taking the remainder directly gives the same numbers with every
    // standard library, which its distributions do not promise.
    std::size_t Below(std::size_t limit) { return _chance() % limit; }

private:
    template<class T>
    const T& Pick(const std::vector<T>& list)
    {
        return list[Below(list.size())];
    }

    // Builds one JSON value and calls itself for records, optionals and list items. The key
    // travels along because it decides which learned values fit.
    std::string Value(const FieldType& type, std::string key)
    {
        static const std::vector<std::string> oddNumbers{"0",    "-1",    "-2147483648", "2147483647",
                                                         "9999", "10000", "65536"};
        static const std::vector<std::string> oddTexts{R"("")", R"("' OR 1=1")", R"("{0}<b>%s")", R"("-1|,")",
                                                       QuoteJson(std::string(5000, 'x'))};
        if (type.kind == FieldKind::Record)
            return Json(Make(type.record()));
        if (type.kind == FieldKind::Optional)
            return Value(*type.item, key);
        if (type.kind == FieldKind::Bool)
            return Below(2) ? "true" : "false";
        if (type.kind == FieldKind::List)
        {
            // The items of a list named cardIds are looked up as cardId, the name under which
            // single values were learned.
            if (key.ends_with('s'))
                key.pop_back();
            std::vector<std::string> items(Below(4));
            std::ranges::generate(items, [&] { return Value(*type.item, key); });
            return fmt::format("[{}]", fmt::join(items, ","));
        }
        const bool isText = type.kind == FieldKind::Text;
        // Drawn once for all branches below: 0 to 6 take a value known for this key, 7 and 8 an
        // odd one, 9 any learned value of the same kind.
        const std::size_t way = Below(10);
        if (const auto known = _byKey.find(key); way < 7 && known != _byKey.end())
            return Pick(known->second);
        // A number with an unknown key gets 1 to 4, small enough to be a real id or count. A text
        // with an unknown key falls through to the odd ones.
        if (way < 7 && !isText)
            return std::to_string(1 + Below(4));
        // Needs at least one learned number and text, so Learn has to come before Make.
        return way < 9 ? Pick(isText ? oddTexts : oddNumbers) : Pick(isText ? _texts : _numbers);
    }

    // The fixed seed repeats the same sequence of draws in each run.
    std::mt19937 _chance{1};
    std::set<std::string> _seen;
    std::map<std::string, std::vector<std::string>> _byKey;
    std::vector<std::string> _numbers, _texts;
};

} // namespace

TEST_CASE_FIXTURE(Running, "no post makes a handler fail, leaves a holding below 0, or changes anything when refused")
{
    constexpr int postsForEachPath = 40;
    Forger forger;
    int accepted = 0;
    int refused = 0;
    for (const Endpoint* endpoint : Subject::Endpoints())
    {
        Become("veteran");
        forger.Forget(); // the ids of the player before
        forger.Learn(client.Post("api/user/info").body);
        // What answers do not name, or name otherwise than posts do.
        forger.Learn(R"({"gachaId": 1001, "gachaId": 1003, "consumeRewardTypeId": 1, "consumeRewardTypeId": 7,
                         "eventId": 901, "eventId": 902, "eventId": 903, "campaignId": 951, "campaignId": 952})");
        std::optional<Forger::Post> good;
        std::string before = Everything();
        for (int i = 0; i < postsForEachPath; ++i)
        {
            // Once a post was accepted, every second one is a variation of it. The others are made
            // anew, so that the search does not stay near one example.
            const auto post = good && i % 2 ? forger.Mutate(endpoint->post(), *good) : forger.Make(endpoint->post());
            const std::string path = FormatText(std::string(endpoint->path), forger.Below(17));
            const std::string body = Forger::Json(post);
            CAPTURE(path);
            CAPTURE(body);
            const Client::Reply reply = client.Post(path, body);
            // A refusal also answers with status 200. The outcome stands in common.r.
            REQUIRE(reply.status == 200);
            REQUIRE_MESSAGE(reply.common.r != int(Code::ServerFault), server->TheGame().Failures());

            const std::string after = Everything();
            if (reply.common.r != 0)
                REQUIRE(after == before);
            else
                good = post;
            ++(reply.common.r == 0 ? accepted : refused);
            // An accepted post may have changed the game, so the next comparison starts from here.
            before = after;
            // The post may have deleted the player, in whose name nothing further can be asked.
            if (!Contains(server->TheGame().PlayerIds(), client.playerId))
                break;
            Act(
                [](Call& call)
                {
                    for (const auto& [good, number] : AllHoldings(call))
                        CHECK_MESSAGE(number >= 0, good);
                });
        }
        if (Contains(server->TheGame().PlayerIds(), client.playerId))
            Act([](Call& call) { call.DeletePlayer(); }); // so that there is little to compare
    }
    // Guards the test itself: with 1000 refusals, more than 100 posts must have been accepted, and
    // the other way round. Otherwise most posts would test the same thing.
    CHECK(accepted > refused / 10);
    CHECK(refused > accepted / 10);
}
