/*
 * Runs the server over HTTP and checks what a client gets from it: sealed requests, registration
 * and sessions, repeated requests, presents, files, commanded faults, the clock and what survives
 * a restart. Most tests go through the Running fixture, whose client talks to the server while Act
 * reaches into its state directly. Changed options are followed by Restart, whereas files written
 * into the content are picked up while the server runs. Game errors come back as a code in the
 * answer's common part, while bytes that can't be opened, control requests and files answer with
 * an HTTP status.
 */
#include "api/endpoints/PresentRequests.h"
#include "core/corelib/FileUtil.h"
#include "masterdata/MasterDataFile.h"
#include "masterdata/tables/Member.h"
#include "tests/support/Running.h"
#include "tests/support/SendAndWait.h"
#include "tests/support/SourcePath.h"

#include <fstream>
#include <simdjson.h>
#include <zlib.h>

using server::Code;

namespace
{

// Looks in the changed rows that an answer carries, not in the server's state. No row for the item
// counts as 0, so it can't tell an item that is absent from one that is used up.
int Items(const UserInfoResponseData& player, int itemId)
{
    for (const auto& row : player.changes->user_item)
        if (row->itemId == itemId)
            return row->number;
    return 0;
}

constexpr int coin = 1001;

} // namespace

TEST_CASE("requests are opened as the game seals them")
{
    // The parsed document lives in the parser, and the string views below point into it, so the
    // parser has to outlive the loop.
    simdjson::dom::parser parser;
    int tried = 0;
    for (const auto example : parser.load(SourcePath("tests/vectors/request-envelope.json"))["vectors"])
        if (std::string_view(example["kind"]) == "request")
        {
            // Opening goes in two steps: the envelope gives the outer JSON, and its body opens
            // only with the device id that this JSON names.
            const std::string text = server::Envelope::Open(std::string_view(example["expected"]["sent"]));
            CHECK(text == std::string_view(example["expected"]["innerJson"]));
            server::Envelope::Request request;
            // ReadJson answers with an error text, which is empty on success. The test stops here
            // on failure, as the next step needs the fields.
            REQUIRE(ReadJson(text, request) == "");
            CHECK(server::Envelope::OpenBody(request.d, request.c.deviceId) ==
                  std::string_view(example["input"]["bodyJson"]));
            ++tried;
        }
    // Without this the test would pass on a file that holds no vector of the kind "request".
    CHECK(tried > 0);
}

TEST_CASE_FIXTURE(Running, "the server plays by the tables that it offers the game")
{
    // Publishes a compressed set of tables with only a member table in it, whose rows are numbered
    // from 1. For two members the JSON is {"data":[{"id":1},{"id":2}]}.
    const auto pack = [&](int members)
    {
        std::string rows, content;
        for (int id = 1; id <= members; ++id)
            rows += fmt::format(R"({}{{"id":{}}})", id == 1 ? "" : ",", id);
        MasterDataFile::Append(content, "/member", R"({"data":[)" + rows + "]}");
        // gzopen creates a file but no folders, so the path has to exist before it's called.
        Write("master/1/all.bytes", "");
        const gzFile file = gzopen((options.content + "/master/1/all.bytes").c_str(), "w");
        gzwrite(file, content.data(), static_cast<unsigned>(content.size()));
        // Closing writes out what zlib still buffers, so it must come before versions.json
        // announces the tables.
        gzclose(file);
        // The version stays "1" for both packs; it's the hash, here simply the number of members,
        // that tells them apart.
        Write("versions.json", fmt::format(R"({{"masterVersion":"1","allByteHash":"{}"}})", members));
    };
    const auto members = [&]
    {
        std::size_t count = 0;
        Act([&](server::Call&) { count = Master<MemberMasterAccessor>().All().size(); });
        return count;
    };
    pack(300);
    options.tables.clear();
    Restart();
    CHECK(members() == 300);
    pack(7);
    // No restart this time: after one request the server already plays by the seven rows.
    REQUIRE(client.Post("api/resource/get").common.r == 0);
    CHECK(members() == 7);

    // These tables lack nearly all that a registration needs.
    const auto reply = client.Register();
    // The transport succeeds even though the game request fails, so the fault shows only in the
    // result code.
    CHECK(reply.status == 200);
    CHECK(Code(reply.common.r) == Code::ServerFault);
    CHECK(client.Get("control/failures").content.starts_with("api/user/register failed: master data has no table"));
    // A registration that breaks off midway leaves no player behind.
    CHECK(client.Get("control/players").content == "0");
}

TEST_CASE_FIXTURE(Running, "a new player registers, logs in and owns what the tables give him")
{
    LogIn();
    const auto player = Info();
    CHECK(player.changes->user.id == client.playerId);
    CHECK(player.changes->user.nickName == "みなみ");
    CHECK(player.changes->user.stamina > 0);
    CHECK(Items(player, coin) > 0);
    REQUIRE(!player.changes->user_card.empty());
    const int image = player.changes->user_card.front()->imageId;
    // The image comes from a card that he owns; an image that isn't his is refused in a later
    // test.
    CHECK(client.Post("api/profile/edit/card", fmt::format(R"({{"profileCardImageIds":[{}]}})", image)).common.r == 0);
    REQUIRE(!player.user_deck.empty());
    // The first deck is ready to play, with his own first card in its first place.
    CHECK(player.user_deck.front()->userCardIds.front() == player.changes->user_card.front()->userCardId);
}

TEST_CASE_FIXTURE(Running, "who cannot prove who he is gets nothing")
{
    LogIn();
    // Kept so that the client can be put right again after a subcase has spoiled one of its
    // credentials. The whole body runs once for each subcase, with a newly registered player.
    const Client before = client;
    SUBCASE("wrong signature")
    {
        client.sessionKey = "another";
    }
    SUBCASE("no signature")
    {
        client.sessionKey.clear();
    }
    SUBCASE("wrong common key")
    {
        client.commonKey = "another";
    }
    SUBCASE("somebody else's id")
    {
        client.playerId = "1";
    }
    SUBCASE("the key of an earlier login")
    {
        // A copy logs in again, which replaces the session on the server while this client still
        // signs with the old key.
        REQUIRE(Client(before).OpenSession().common.r == 0);
    }
    const auto reply = client.Post("api/profile/edit/introduction", R"({"introduction":"x"})");
    // All the cases give the same code and an empty body, so the answer doesn't tell which part
    // was wrong.
    CHECK(reply.common.r == int(Code::NotLoggedIn));
    CHECK(reply.body == "{}");

    client = before;
    // A new session is needed because the last subcase has made the restored key obsolete as well.
    REQUIRE(client.OpenSession().common.r == 0);
    // The refused request must not have stored its "x".
    CHECK(Info().changes->user.introduction == "");
}

TEST_CASE_FIXTURE(Running, "what is no request is refused and does no harm")
{
    const std::string address = server->Address() + "/api/user/info";
    // From nothing at all to 40 characters that aren't a sealed request.
    for (const std::string sent : {"", "short", "0123456789012345678901234567890123456789"})
    {
        CAPTURE(sent);
        CHECK(SendAndWait({.url = address, .method = HttpMethod::Post, .body = sent}).status == 400);
    }
    // The server still serves a proper client after the refusals.
    CHECK(client.Register().common.r == 0);
}

TEST_CASE_FIXTURE(Running, "a restarted server knows its players, their sessions and its key")
{
    LogIn();
    const std::string key = server->PublicKey();
    REQUIRE(client.Post("api/profile/edit/introduction", R"({"introduction":"よろしく"})").common.r == 0);
    Restart();
    // The client hasn't logged in again, so its earlier session must have been read back along
    // with the introduction.
    CHECK(Info().changes->user.introduction == "よろしく");
    CHECK(server->PublicKey() == key);
}

TEST_CASE_FIXTURE(Running, "a request whose answer was lost is carried out once")
{
    // The connection is cut before the first byte of the answer, so the client sees status 0
    // although the registration has been carried out.
    REQUIRE(client.Control("fail", R"({"path":"api/user/register","cut":0})") == 200);
    CHECK(client.Register().status == 0);
    const auto reply = client.PostAgain();
    CHECK(reply.common.r == 0);
    // A further repeat gets the very same body, so the answer is kept rather than worked out anew.
    CHECK(client.PostAgain().body == reply.body);
}

TEST_CASE_FIXTURE(Running, "presents wait in the box, arrive once, and change what the answer carries")
{
    LogIn();
    const int before = Items(Info(), coin);
    // The first present fits and the second is far beyond what he can hold, so receiving both must
    // split them.
    REQUIRE(client.Control("present", R"({"reward":"4-1001-500|4-1001-999999999"})") == 200);
    const auto presents =
        client.Post("api/present/list", R"({"sort":2})").As<UserPresentListResponseData>().user_present;
    REQUIRE(presents.size() == 2);
    CHECK(client.Post("api/home/badge").body.starts_with(R"({"presentCount":2,)"));

    const std::string ids =
        fmt::format(R"({{"ids":["{}","{}"]}})", presents[0]->userPresentId, presents[1]->userPresentId);
    const auto received = client.Post("api/present/receive", ids);
    CHECK(received.common.r == 0);
    CHECK(Items(received.As<UserInfoResponseData>(), coin) == before + 500);
    // The present that doesn't fit is named in the answer and stays in the box.
    CHECK(received.body.contains(R"("not_received_ids":[")" + presents[1]->userPresentId + "\"]"));
    // Sending both ids again grants nothing: the first present is gone and the second still
    // doesn't fit.
    CHECK(client.Post("api/present/receive", ids).As<UserPresentReceiveResponseData>().changes->reward.empty());
    CHECK(Items(Info(), coin) == before + 500);
}

TEST_CASE_FIXTURE(Running, "impossible requests are refused and change nothing")
{
    LogIn();
    const std::string card = Info().changes->user_card.front()->userCardId;
    const std::string before = Everything();
    // Covers decks with a wrong number, a foreign card, one card twice or too many places, then
    // values that aren't allowed, broken JSON, unknown steps and an unknown path. All must end in
    // the same code.
    const std::pair<const char*, std::string> cases[] = {
        {"api/deck/update", R"({"deckNo":99,"name":"x","userCardIds":[]})"},
        {"api/deck/update", R"({"deckNo":2,"name":"x","userCardIds":["not mine"]})"},
        {"api/deck/update", fmt::format(R"({{"deckNo":2,"name":"x","userCardIds":["{0}","{0}"]}})", card)},
        {"api/deck/update", R"({"deckNo":2,"name":"x","userCardIds":["","","","","","",""]})"},
        {"api/profile/edit/favoritemember", R"({"favoriteMemberId":1})"},
        {"api/profile/edit/name", R"({"nickName":""})"},
        {"api/profile/edit/card", R"({"profileCardImageIds":[1]})"},
        {"api/profile/edit/name", "{"},
        {"api/tutorial/step/99", "{}"},
        {"api/tutorial/step/x", "{}"},
        {"api/nowhere", "{}"},
        {"api/profile/edit/card", R"({"profileCards":"101111,x"})"},
        {"api/profile/edit/introduction", fmt::format(R"({{"introduction":"{}"}})", std::string(61, 'x'))},
    };
    for (const auto& [path, body] : cases)
    {
        CAPTURE(path);
        CAPTURE(body);
        CHECK(client.Post(path, body).common.r == int(Code::Impossible));
    }
    // Compared once after the loop, so a change made by one of the cases shows here, though not
    // which one made it.
    CHECK(Everything() == before);
}

TEST_CASE_FIXTURE(Running, "files are served only from the content")
{
    Write("resource/9/Android/ab/cdef", "0123456789");
    Write("versions.json", R"({"resourceVersion":"9","masterVersion":"2"})");
    // Lies next to the content folder, within reach of a path that climbs one level.
    std::ofstream(folder.path + "/secret") << "secret";

    CHECK(client.Get("resource/9/Android/ab/cdef").content == "0123456789");
    // The climbing paths come plain, through an existing folder and percent-encoded. A folder and
    // a missing file answer with the same 404.
    for (const std::string path : {"../secret", "resource/../../secret", "%2e%2e/secret",
                                   "resource/%2e%2e%2f..%2fsecret", "resource", "missing"})
    {
        CAPTURE(path);
        CHECK(client.Get(path).status == 404);
    }

    // The settings carry the address of the running server, so the game is led back to it.
    CHECK(client.Get("settings/1.0.0/setting.json").content.contains("\"apiServerUrl\":\"" + server->Address() + "\""));
    const std::string versions = client.Post("api/resource/get").body;
    CHECK(versions.contains(R"("resourceVersion":"9")"));
    CHECK(versions.contains(R"("masterVersion":"2")"));
}

TEST_CASE_FIXTURE(Running, "requests fail on command")
{
    // Twice as long as the cut below, so that the connection breaks in the middle of the file.
    const std::string content(100'000, 'x');
    Write("resource/1/Android/file", content);
    const char* file = "resource/1/Android/file";

    SUBCASE("an HTTP status, as often as asked")
    {
        client.Control("fail", R"({"path":"resource/*","times":2,"status":503})");
        CHECK(client.Get(file).status == 503);
        CHECK(client.Get(file).status == 503);
        CHECK(client.Get(file).status == 200);
        // Requests that were made to fail are counted too.
        CHECK(Count(file) == 3);
    }
    SUBCASE("a result code, without carrying the request out")
    {
        client.Control("fail", R"({"path":"api/user/*","result":700001,"message":"メンテナンス中"})");
        const auto reply = client.Register();
        CHECK(reply.common.r == 700001);
        CHECK(reply.common.ed == "メンテナンス中");
        // A fault without "times" strikes once. The same client can register now because the
        // refused attempt left nothing behind.
        CHECK(client.Register().common.r == 0);
    }
    SUBCASE("a cut connection")
    {
        client.Control("fail", R"({"path":"*","cut":50000})");
        // Half the file has been sent by then, yet a broken transfer counts as no answer at all.
        CHECK(client.Get(file).status == 0);
        CHECK(client.Get(file).content == content);
    }
    SUBCASE("damaged bytes")
    {
        client.Control("fail", R"({"path":"*","damage":true})");
        const Client::File damaged = client.Get(file);
        // The length stays right, so only a look at the content reveals the damage.
        CHECK(damaged.content.size() == content.size());
        CHECK(damaged.content != content);
    }
    SUBCASE("a server that is gone until it comes back")
    {
        // With "times" 0 the fault lasts until it's cleared. Control requests are exempt even from
        // the path "*", or the clear below couldn't get through.
        client.Control("fail", R"({"path":"*","times":0,"refuse":true})");
        CHECK(client.Get(file).status == 0);
        CHECK(client.Register().status == 0);
        client.Control("clear");
        CHECK(client.Get(file).status == 200);
        CHECK(client.Register().common.r == 0);
    }
    SUBCASE("a stall ends when the faults are cleared")
    {
        client.Control("fail", R"({"path":"*","stall":60})");
        std::thread waiting([&] { CHECK(client.Get(file).status == 200); });
        // Clears only once the request has reached the server; otherwise the fault could be gone
        // before it had stalled anything.
        while (Count(file) == 0)
            std::this_thread::yield();
        // A second client, because the first is still blocked in its Get on the other thread.
        Client(server->Address()).Control("clear");
        // A thread that's destroyed before it's joined ends the whole program.
        waiting.join();
    }
    SUBCASE("a fault that cannot be read is refused")
    {
        CHECK(client.Control("fail", "{") == 400);
    }
}

TEST_CASE("the calendar's days have the hours of the place where the player sits")
{
    // Replaces the machine's clock for this test and keeps the old one. The date in December must
    // not show in the result, only the hour and minute.
    const auto machineTime = std::exchange(server::World::machineTime, [] { return DateTime(2026, 12, 27, 10, 15); });
    // In this notation the sign is reversed: JST-9 lies nine hours ahead of UTC, so 10:15 becomes
    // 19:15. The C library takes up the change with tzset.
    setenv("TZ", "JST-9", 1);
    tzset();
    // A CHECK rather than a REQUIRE, so that a failure still reaches the lines that restore the
    // zone and the clock for other tests.
    CHECK(server::World::ThisHourOfDay(1).Format("yyyy-MM-dd HH:mm") == "2026-06-01 19:15");
    unsetenv("TZ");
    tzset();
    server::World::machineTime = machineTime;
}

TEST_CASE_FIXTURE(Running, "a game begins on the calendar's first day, and its clock is kept and only moves forward")
{
    // The first 16 characters reach as far as the minutes, which leaves out the running seconds.
    const auto now = [&] { return client.Get("control/clock").content.substr(0, 16); };
    CHECK(now() == "2026-06-01 10:00");
    CHECK(client.Control("clock", R"({"now":"2026-06-03 04:05:06"})") == 200);
    // The game adds nine hours to the time that answers carry.
    CHECK(client.Post("api/resource/get").common.t.starts_with("2026-06-02 19:05"));
    CHECK(client.Control("clock", R"({"now":"tomorrow"})") == 400);

    // Day 2 is June 2, earlier than the clock that was kept, so it has no effect. Day 31 is 30
    // days after June 1, thus July 1, and moves the clock forward.
    options.day = 2;
    Restart();
    CHECK(now() == "2026-06-03 04:05");
    options.day = 31;
    Restart();
    CHECK(now() == "2026-07-01 10:00");
}

TEST_CASE_FIXTURE(Running, "only tests control the server")
{
    // An Origin header marks a request that a web page sends, and control refuses it even while
    // it's switched on.
    const HttpResponse fromPage = SendAndWait({.url = server->Address() + "/control/clear",
                                               .method = HttpMethod::Post,
                                               .headers = {"Origin: https://example.com"}});
    CHECK(fromPage.status == 403);
    options.control = false;
    Restart();
    CHECK(client.Control("clear") == 403);
    // Without control, reading is refused just like changing.
    CHECK(client.Get("control/requests").status == 403);
}

TEST_CASE_FIXTURE(Running, "long names are not registered")
{
    CHECK(Code(client.Register(std::string(100'000, 'x')).common.r) == Code::Impossible);
    CHECK(client.Get("control/players").content == "0");
}

TEST_CASE_FIXTURE(Running, "a key that was written only half is made anew, and nobody else may read what is kept")
{
    LogIn();
    const std::string path = options.data + "/key.pem";
    // Cuts the key file short, as if the server had stopped while writing it.
    std::filesystem::resize_file(path, 100);
    Restart();
    CHECK(client.OpenSession().common.r == 0);

    using std::filesystem::perms;
    for (const char* name : {"key.pem", "players.db", "players.db-wal"})
        CHECK(std::filesystem::status(options.data + "/" + name).permissions() ==
              (perms::owner_read | perms::owner_write));
}

TEST_CASE_FIXTURE(Running, "both forms of the profile's cards and name are read")
{
    Become("beginner");
    // A comma-separated string instead of a list of numbers; a 0 holds its place and isn't
    // dropped.
    REQUIRE(client.Post("api/profile/edit/card", R"({"profileCards":"102111,0,101111,0,0"})").common.r == 0);
    REQUIRE(client.Post("api/profile/edit/name", R"({"name":"つばさ","firstName":"a","lastName":"b"})").common.r == 0);
    CHECK(Info().changes->user.profileCardImageIds == std::vector{102111, 0, 101111, 0, 0});
    CHECK(Info().changes->user.nickName == "つばさ");
}

TEST_CASE_FIXTURE(Running, "a deleted player is gone, and the others are not")
{
    Become("beginner");
    // Keeps the first player's session, because the next Become turns the client into another
    // player.
    Client other = client;
    Become("veteran");
    const std::string asked = fmt::format(R"({{"playerId":"{}"}})", client.playerId);
    const auto profile = other.Post("api/profile/info", asked).As<BaseYarboResponse>();
    CHECK(profile.changes->user.level == 30);
    CHECK(profile.changes->user_card.size() == 1);

    REQUIRE(client.Post("api/user/delete").common.r == 0);
    // The repeated deletion still gets its answer although the player is gone, while a new request
    // from him no longer counts as logged in.
    CHECK(client.PostAgain().common.r == 0);
    CHECK(Code(client.Post("api/user/info").common.r) == Code::NotLoggedIn);
    CHECK(Code(other.Post("api/profile/info", asked).common.r) == Code::Impossible);
    CHECK(client.Get("control/players").content == "1");
}
