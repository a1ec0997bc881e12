#include "world/server/Server.h"
#include "core/corelib/FileUtil.h"
#include "masterdata/MasterDataFile.h"
#include "tests/TemporaryFolder.h"
#include "tests/server/Client.h"
#include "tests/support/SourcePath.h"
#include "world/server/Goods.h"

#include <doctest/doctest.h>
#include <fstream>
#include <httplib.h>
#include <simdjson.h>
#include <zlib.h>

using server::Player;
using server::PlayerInfo;
using server::Server;

namespace
{

/// A server of its own on a free port, with the tables of the local game.
struct Running
{
    TemporaryFolder folder;
    Server::Options options{
        .data = folder.path + "/data", .content = folder.path + "/content", .tables = SourcePath("world/tables")};
    std::unique_ptr<Server> server = Start();
    Client client{server->Address()};

    void Restart()
    {
        options.port = std::stoi(server->Address().substr(server->Address().rfind(':') + 1));
        server.reset();
        server = Start();
    }

    /// New keys take a while, so all share those of the first one.
    std::unique_ptr<Server> Start()
    {
        static std::string key;
        const std::string path = options.data + "/key.pem";
        std::filesystem::create_directories(options.data);
        if (!key.empty())
            std::ofstream(path) << key;
        auto started = std::make_unique<Server>(options);
        key = FileUtil::Read(path);
        return started;
    }

    void Write(const std::string& path, const std::string& content)
    {
        const std::filesystem::path file = options.content + "/" + path;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << content;
    }

    void LogIn()
    {
        REQUIRE(client.Register().common.r == 0);
        REQUIRE(client.OpenSession().common.r == 0);
    }

    PlayerInfo Info()
    {
        const auto reply = client.Post("api/user/info");
        REQUIRE(reply.common.r == 0);
        return reply.As<PlayerInfo>();
    }

    int Count(const std::string& path)
    {
        const std::string list = client.Get("control/requests").content;
        int count = 0;
        for (std::size_t at = 0; (at = list.find("\"" + path + "\"", at)) != std::string::npos; ++at)
            ++count;
        return count;
    }
};

struct MemberRow : Record
{
    static constexpr const char* Table = "/member";
    int id = 0;
    FIELDS(Record, id)
};

struct PresentList : Record
{
    std::vector<server::UserPresentModel> user_present;
    FIELDS(Record, user_present)
};

int Items(const PlayerInfo& player, int itemId)
{
    const auto row = std::ranges::find(player.user_item, itemId, &server::UserItemModel::itemId);
    return row == player.user_item.end() ? 0 : row->number;
}

constexpr int coin = 1001;

} // namespace

TEST_CASE("requests are opened as the game seals them")
{
    simdjson::dom::parser parser;
    int tried = 0;
    for (const auto example : parser.load(SourcePath("tests/vectors/request-envelope.json"))["vectors"])
        if (std::string_view(example["kind"]) == "request")
        {
            const std::string text = server::Envelope::Open(std::string_view(example["expected"]["sent"]));
            CHECK(text == std::string_view(example["expected"]["innerJson"]));
            server::Envelope::Request request;
            REQUIRE(ReadJson(text, request) == "");
            CHECK(server::Envelope::OpenBody(request.d, request.c.deviceId) ==
                  std::string_view(example["input"]["bodyJson"]));
            ++tried;
        }
    CHECK(tried > 0);
}

TEST_CASE("packed tables are read whole, whatever bytes their lengths have")
{
    std::string rows, content;
    for (int id = 1; id <= 300; ++id)
        rows += fmt::format(R"({}{{"id":{}}})", id == 1 ? "" : ",", id);
    MasterDataFile::Append(content, "/member", R"({"data":[)" + rows + "]}");

    const TemporaryFolder folder;
    const std::string path = folder.path + "/all.bytes";
    const gzFile file = gzopen(path.c_str(), "w");
    gzwrite(file, content.data(), static_cast<unsigned>(content.size()));
    gzclose(file);
    CHECK(server::Tables::FromFile(path).All<MemberRow>().size() == 300);
}

TEST_CASE_FIXTURE(Running, "a new player registers, logs in and owns what the tables give him")
{
    LogIn();
    const PlayerInfo player = Info();
    CHECK(player.user.id == client.playerId);
    CHECK(player.user.nickName == "みなみ");
    CHECK(player.user.stamina > 0);
    CHECK(Items(player, coin) > 0);
    REQUIRE(!player.user_card.empty());
    const int image = player.user_card.front().imageId;
    CHECK(client.Post("api/profile/edit/card", fmt::format(R"({{"profileCardImageIds":[{}]}})", image)).common.r == 0);
    REQUIRE(!player.user_deck.empty());
    CHECK(player.user_deck.front().userCardIds.front() == player.user_card.front().userCardId);
}

TEST_CASE_FIXTURE(Running, "who cannot prove who he is gets nothing")
{
    LogIn();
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
        REQUIRE(Client(before).OpenSession().common.r == 0);
    }
    const auto reply = client.Post("api/profile/edit/introduction", R"({"introduction":"x"})");
    CHECK(reply.common.r == server::notLoggedIn);
    CHECK(reply.body == "{}");

    client = before;
    REQUIRE(client.OpenSession().common.r == 0);
    CHECK(Info().user.introduction == "");
}

TEST_CASE_FIXTURE(Running, "what is no request is refused and does no harm")
{
    const std::string address = server->Address();
    for (const std::string sent : {"", "short", "0123456789012345678901234567890123456789"})
    {
        CAPTURE(sent);
        const auto result = httplib::Client(address).Post("/api/user/info", sent, "text/plain");
        REQUIRE(result);
        CHECK(result->status == 400);
    }
    CHECK(client.Register().common.r == 0);
}

TEST_CASE_FIXTURE(Running, "a restarted server knows its players, their sessions and its key")
{
    LogIn();
    const std::string key = server->PublicKey();
    REQUIRE(client.Post("api/profile/edit/introduction", R"({"introduction":"よろしく"})").common.r == 0);
    Restart();
    CHECK(Info().user.introduction == "よろしく");
    CHECK(server->PublicKey() == key);
}

TEST_CASE_FIXTURE(Running, "a request whose answer was lost is carried out once")
{
    REQUIRE(client.Control("fail", R"({"path":"api/user/register","cut":0})") == 200);
    CHECK(client.Register().status == 0);
    const auto reply = client.PostAgain();
    CHECK(reply.common.r == 0);
    CHECK(client.PostAgain().body == reply.body);
}

TEST_CASE_FIXTURE(Running, "presents wait in the box, arrive once, and change what the answer carries")
{
    LogIn();
    const int before = Items(Info(), coin);
    REQUIRE(client.Control("present", R"({"reward":"4-1001-500|4-1001-999999999"})") == 200);
    const auto presents = client.Post("api/present/list", R"({"sort":2})").As<PresentList>().user_present;
    REQUIRE(presents.size() == 2);
    CHECK(client.Post("api/home/badge").body.starts_with(R"({"presentCount":2,)"));

    const std::string ids =
        fmt::format(R"({{"ids":["{}","{}"]}})", presents[0].userPresentId, presents[1].userPresentId);
    const auto received = client.Post("api/present/receive", ids);
    CHECK(received.common.r == 0);
    CHECK(Items(received.As<PlayerInfo>(), coin) == before + 500);
    CHECK(received.body.contains(R"("not_received_ids":[")" + presents[1].userPresentId + "\"]"));
    CHECK(client.Post("api/present/receive", ids).common.r == server::impossible);
    CHECK(Items(Info(), coin) == before + 500);
}

TEST_CASE_FIXTURE(Running, "impossible requests are refused and change nothing")
{
    LogIn();
    const std::string card = Info().user_card.front().userCardId;
    const std::string before = WriteJson(Info());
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
    };
    for (const auto& [path, body] : cases)
    {
        CAPTURE(path);
        CAPTURE(body);
        CHECK(client.Post(path, body).common.r == server::impossible);
    }
    CHECK(WriteJson(Info()) == before);
}

TEST_CASE_FIXTURE(Running, "tutorial steps are remembered and never go back")
{
    LogIn();
    REQUIRE(client.Post("api/tutorial/step/3", R"({"favoriteMemberId":102})").common.r == 0);
    REQUIRE(client.Post("api/tutorial/step/1").common.r == 0);
    CHECK(Info().user.tutorial == 3);
    CHECK(Info().user.favoriteMemberId == 102);
    REQUIRE(client.Post("api/tutorial/step/15").common.r == 0);
    CHECK(Info().user.tutorialCompletedAt != "");
}

TEST_CASE_FIXTURE(Running, "files are served whole and in part, and only from the content")
{
    Write("resource/9/Android/ab/cdef", "0123456789");
    Write("versions.json", R"({"resourceVersion":"9","masterVersion":"2"})");
    std::ofstream(folder.path + "/secret") << "secret";

    CHECK(client.Get("resource/9/Android/ab/cdef").content == "0123456789");
    const Client::File part = client.Get("resource/9/Android/ab/cdef", "4-6");
    CHECK(part.status == 206);
    CHECK(part.content == "456");
    CHECK(client.Get("resource/9/Android/ab/cdef", "7-").content == "789");
    for (const std::string path :
         {"../secret", "resource/../../secret", "%2e%2e/secret", "resource/%2e%2e%2f..%2fsecret", "resource", "missing",
          "resource/9/Android/ab/cdef%00"})
    {
        CAPTURE(path);
        CHECK(client.Get(path).status == 404);
    }

    CHECK(client.Get("settings/1.0.0/setting.json").content.contains("\"apiServerUrl\":\"" + server->Address() + "\""));
    const std::string versions = client.Post("api/resource/get").body;
    CHECK(versions.contains(R"("resourceVersion":"9")"));
    CHECK(versions.contains(R"("masterVersion":"2")"));
}

TEST_CASE_FIXTURE(Running, "requests fail on command")
{
    const std::string content(100'000, 'x');
    Write("resource/1/Android/file", content);
    const char* file = "resource/1/Android/file";

    SUBCASE("an HTTP status, as often as asked")
    {
        client.Control("fail", R"({"path":"resource/*","times":2,"status":503})");
        CHECK(client.Get(file).status == 503);
        CHECK(client.Get(file).status == 503);
        CHECK(client.Get(file).status == 200);
        CHECK(Count(file) == 3);
    }
    SUBCASE("a result code, without carrying the request out")
    {
        client.Control("fail", R"({"path":"api/user/*","result":700001,"message":"メンテナンス中"})");
        const auto reply = client.Register();
        CHECK(reply.common.r == 700001);
        CHECK(reply.common.ed == "メンテナンス中");
        CHECK(client.Register().common.r == 0);
    }
    SUBCASE("a cut connection")
    {
        client.Control("fail", R"({"path":"*","cut":50000})");
        CHECK(client.Get(file).status == 0);
        CHECK(client.Get(file).content == content);
    }
    SUBCASE("damaged bytes")
    {
        client.Control("fail", R"({"path":"*","damage":true})");
        const Client::File damaged = client.Get(file);
        CHECK(damaged.content.size() == content.size());
        CHECK(damaged.content != content);
    }
    SUBCASE("a server that is gone until it comes back")
    {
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
        while (Count(file) == 0)
            std::this_thread::yield();
        Client(server->Address()).Control("clear");
        waiting.join();
    }
    SUBCASE("a fault that cannot be read is refused")
    {
        CHECK(client.Control("fail", "{") == 400);
    }
}

TEST_CASE_FIXTURE(Running, "the server's time can be moved")
{
    CHECK(client.Control("clock", R"({"now":"2031-02-03 04:05:06"})") == 200);
    // The game adds nine hours to the time that answers carry.
    CHECK(client.Post("api/resource/get").common.t.starts_with("2031-02-02 19:05"));
    CHECK(client.Control("clock", R"({"now":"tomorrow"})") == 400);
}
