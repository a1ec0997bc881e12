/*
 * Runs a real server inside the test program, in a temporary folder of its own, and lets a test
 * act on it as a player. Starting it goes in a fixed order: clock, key, server, and then the
 * client, which needs the server's address. LogIn or Become gives the client its player, on whom
 * Prepare and Holds then work. What the server did is read back in three ways: by code run inside
 * it, from its database file, and from its list of requests.
 */
#include "tests/support/Running.h"

#include "core/corelib/FileUtil.h"
#include "tests/support/SourcePath.h"
#include "world/server/shared/Holdings.h"

#include <fstream>
#include <sqlite3.h>

namespace
{

struct Identity : Record
{
    std::string playerId, commonKey;
    FIELDS(Record, playerId, commonKey)
};

using server::World;

DateTime (*const realTime)() = World::machineTime;
std::chrono::microseconds untilMorning{};

/// So that every game begins at 10:00, whatever hour it is where the tests run.
void BeginInTheMorning()
{
    setenv("TZ", "UTC0", 1); // whose hours are the same in summer and in 1970
    tzset();
    // Takes off the shift of the game before, or the difference would be measured on a clock that
    // is already moved. At 14:30 the new shift is minus four and a half hours.
    World::machineTime = realTime;
    untilMorning = World::MorningOfDay(1) - World::ThisHourOfDay(1);
    World::machineTime = [] { return realTime() + untilMorning; };
}

/// New keys take a while, so all share those of the first one.
std::unique_ptr<server::Server> Start(const server::Server::Options& options)
{
    BeginInTheMorning();
    static std::string key;
    const std::string path = options.data + "/key.pem";
    std::filesystem::create_directories(options.data);
    // The key has to lie there before the server starts. For the first server there is none yet,
    // and the one found at the path afterwards is kept for the next.
    if (!key.empty())
        std::ofstream(path) << key;
    auto started = std::make_unique<server::Server>(options);
    key = FileUtil::Read(path);
    return started;
}

} // namespace

Running::Running()
    : options{.data = folder.path + "/data",
              .content = folder.path + "/content",
              .tables = SourcePath("world/tables"),
              .sources = SourcePath("world"),
              .control = true},
      server(Start(options)), client(server->Address())
{
}

void Running::Restart(const std::function<void()>& meanwhile)
{
    // The client goes on with the address it has, so the new server must take the same port, the
    // digits after the last colon.
    options.port = std::stoi(server->Address().substr(server->Address().rfind(':') + 1));
    // The old server has to be gone first, since both use the same port and data folder.
    server.reset();
    if (meanwhile)
        meanwhile();
    server = std::make_unique<server::Server>(options);
}

void Running::Write(const std::string& path, const std::string& content)
{
    const std::filesystem::path file = options.content + "/" + path;
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << content;
}

void Running::LogIn()
{
    REQUIRE(client.Register().common.r == 0);
    REQUIRE(client.OpenSession().common.r == 0);
}

void Running::Become(const std::string& name, const std::string& lines)
{
    const Client::File made =
        client.Order("player", fmt::format(R"({{"name":{},"lines":{}}})", QuoteJson(name), QuoteJson(lines)));
    REQUIRE_MESSAGE(made.status == 200, made.content);
    Identity identity;
    ReadJson(made.content, identity);
    // From here on the client speaks for the prepared player, so the session is opened only after
    // both values are in place.
    client.playerId = identity.playerId;
    client.commonKey = identity.commonKey;
    REQUIRE(client.OpenSession().common.r == 0);
}

void Running::Prepare(const std::string& lines)
{
    const Client::File done =
        client.Order("prepare", fmt::format(R"({{"playerId":"{}","lines":{}}})", client.playerId, QuoteJson(lines)));
    REQUIRE_MESSAGE(done.status == 200, done.content);
}

void Running::SetClock(int day, const std::string& time)
{
    REQUIRE(client.Control("clock", fmt::format(R"({{"day":{},"time":"{}"}})", day, time)) == 200);
}

int Running::Holds(const std::string& good)
{
    int number = 0;
    Act([&](server::Call& call) { number = server::AllHoldings(call)[good]; });
    return number;
}

std::string Running::Everything()
{
    sqlite3* file = nullptr;
    sqlite3_open((options.data + "/players.db").c_str(), &file);
    std::string all;
    // Without captures it can serve as a C callback, so the text comes in through the pointer. Any
    // result but 0 would end the query.
    const auto add = [](void* all, int, char** columns, char**)
    {
        *static_cast<std::string*>(all) += fmt::format("{} {} {}\n", columns[0], columns[1], columns[2]);
        return 0;
    };
    const int result = sqlite3_exec(file, "SELECT player, name, state FROM states ORDER BY 1, 2", add, &all, nullptr);
    sqlite3_close(file);
    // Checked after closing, because a failed REQUIRE leaves the function at once.
    REQUIRE(result == SQLITE_OK);
    return all;
}

int Running::Count(const std::string& path)
{
    const std::string list = client.Get("control/requests").content;
    int count = 0;
    // The quotes belong to what is searched, so "/a" is not counted within "/a/b".
    for (std::size_t at = 0; (at = list.find("\"" + path + "\"", at)) != std::string::npos; ++at)
        ++count;
    return count;
}
