/*
 * Puts a server on a data folder that is in trouble: already in use by another server, holding
 * damaged files, or started while the machine's clock is wrong. The damage and the clock changes
 * are handed to Restart as callbacks. Afterwards the tests ask the restarted server for the
 * player, the seeds of the settings and the date, and compare them with what held before.
 */
#include "api/endpoints/HomeRequests.h"
#include "core/corelib/FileUtil.h"
#include "core/util/AppSettings.h"
#include "tests/support/Running.h"
#include "world/server/World.h"

#include <fstream>

TEST_CASE_FIXTURE(Running, "a second server on the same data is refused, and the first goes on")
{
    LogIn();
    server::Server::Options second = options;
    // Port 0 lets the system pick a free port, so a clash of ports cannot be the reason for the
    // refusal; only the shared data is left.
    second.port = 0;
    CHECK_THROWS_WITH(server::Server{second}, doctest::Contains("Another server already uses"));
    CHECK(Info().changes->user.id == client.playerId);
}

TEST_CASE_FIXTURE(Running, "when the files of the server are damaged, the player and his day are found again")
{
    LogIn();
    SetClock(5);
    const std::string settingsPath = options.data + "/game-settings.json";
    // Writes the settings out afresh on each call and joins both seeds, so one comparison notices
    // a change in either. The file lies in the damaged folder itself, which does no harm as it is
    // rewritten before it is read.
    const auto seeds = [&]
    {
        server->WriteGameSettings(settingsPath);
        AppSettings settings;
        REQUIRE(ReadJson(FileUtil::Read(settingsPath), settings) == "");
        return settings.saveIvSeed + " " + settings.saveKeySeed;
    };
    const std::string before = seeds();

    // For a file of 90 bytes: "cut" keeps the first 45, "garbage" keeps the length, and the last
    // one overwrites bytes 30 to 59.
    const std::vector<std::pair<const char*, std::function<std::string(std::string)>>> damages = {
        {"empty", [](const std::string&) { return ""; }},
        {"cut", [](const std::string& bytes) { return bytes.substr(0, bytes.size() / 2); }},
        {"garbage", [](const std::string& bytes) { return std::string(bytes.size(), '7'); }},
        {"garbage in the middle",
         [](std::string bytes) { return bytes.replace(bytes.size() / 3, bytes.size() / 3, bytes.size() / 3, '\1'); }},
    };
    // One pass damages everything except the .copy files, the other only those, so one side of
    // each pair stays whole.
    for (const bool copies : {false, true})
        for (const auto& [name, damage] : damages)
        {
            CAPTURE(copies);
            CAPTURE(name);
            int damaged = 0;
            const auto damageFiles = [&]
            {
                for (const auto& file : std::filesystem::directory_iterator(options.data))
                    if (const std::string path = file.path(); path.ends_with(".copy") == copies)
                    {
                        // Read before the stream is opened, because opening it empties the file.
                        const std::string bytes = damage(FileUtil::Read(path));
                        std::ofstream(path, std::ios::binary) << bytes;
                        ++damaged;
                    }
            };
            Restart(damageFiles);
            // Guards against a round that passes because it found nothing to damage.
            CHECK(damaged >= 3);
            CHECK(client.OpenSession().common.r == 0);
            CHECK(Info().changes->user.nickName == "みなみ");
            CHECK(client.Get("control/clock").content.starts_with("2026-06-05 10:"));
            CHECK(seeds() == before);
        }
}

TEST_CASE_FIXTURE(Running, "a single damaged byte in the header of the players' file loses nobody")
{
    LogIn();
    const std::string path = options.data + "/players.db";
    for (const std::size_t place : {3, 17, 18, 19, 47, 59}) // of the first 100, those that SQLite takes hardest
    {
        CAPTURE(place);
        Restart(
            [&]
            {
                std::string bytes = FileUtil::Read(path);
                // XOR with 0x55 flips four bits, so the byte changes whatever it was.
                bytes[place] ^= 0x55;
                std::ofstream(path, std::ios::binary) << bytes;
            });
        REQUIRE(client.OpenSession().common.r == 0);
        REQUIRE(Info().changes->user.nickName == "みなみ");
    }
    CHECK(std::filesystem::exists(path + ".unreadable-1"));
}

namespace
{

using server::World;

// At namespace scope because machineTime takes a plain function pointer, and a lambda with
// captures does not convert to one.
DateTime (*rightTime)();
std::chrono::hours wrongBy{};

} // namespace

TEST_CASE_FIXTURE(Running, "a start with the machine's clock wrong leaves the calendar and the daily login bonus right")
{
    // Must be taken before the first restart: later machineTime holds the lambda, which would then
    // call itself without end.
    rightTime = World::machineTime;
    const auto restart = [&](std::chrono::hours hours)
    {
        Restart(
            [&]
            {
                wrongBy = hours;
                World::machineTime = [] { return rightTime() + wrongBy; };
            });
    };
    const auto calendar = [&] { return client.Get("control/clock").content.substr(0, 13); };
    const std::chrono::hours in1970 = std::chrono::floor<std::chrono::days>(DateTime(1970, 1, 1) - rightTime());

    SUBCASE("in the middle of a game")
    {
        Become("beginner");
        const auto hasBonus = [&] { return !Ask<HomeGetRequest>().user_login_bonus.empty(); };
        int day = 1;
        for (const auto hours : {std::chrono::hours(-240), in1970, std::chrono::hours(24 * 60)})
        {
            CAPTURE(hours.count());
            SetClock(++day);
            CHECK(hasBonus());
            restart(hours);
            CHECK(calendar() != fmt::format("2026-06-{:02} 10", day));
            // Asked only for its effect: a visit on the wrong date must not use up the bonus of
            // the next right day.
            hasBonus();
            restart({});
            CHECK(calendar() == fmt::format("2026-06-{:02} 10", day));
            SetClock(++day);
            CHECK(hasBonus());
            CHECK(!hasBonus());
        }
    }
    SUBCASE("at the very first start")
    {
        std::filesystem::remove(options.data + "/clock");
        std::filesystem::remove(options.data + "/clock.copy");
        restart(in1970);
        CHECK(calendar() == "2026-06-01 10");
        restart({});
        CHECK(calendar() == "2026-06-01 10");
    }
}
