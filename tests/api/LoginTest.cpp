/*
 * Runs the client's registration, session and first data request against a real server object on
 * this machine instead of scripted answers. The fixture gives both sides the same tables, points
 * the client at the server's address and public key, and starts from a device without a player.
 * Tests drive the client's coroutines through Finish, which keeps the engine turning until a task
 * is done. A session has to be created after registering and before user data is asked for.
 */
#include "api/client/HttpManager.h"
#include "api/client/Notices.h"
#include "api/client/YarboUserManager.h"
#include "api/endpoints/UserInfoRequests.h"
#include "api/localsave/LocalSaveDeviceInfo.h"
#include "api/localsave/LocalSavePlayerInfo.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserInfo.h"
#include "core/corelib/FileUtil.h"
#include "core/util/GameClock.h"
#include "engine/base/Engine.h"
#include "engine/base/Worker.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/MasterDataFile.h"
#include "tests/core/SaveFolder.h"
#include "tests/support/SourcePath.h"
#include "world/server/Server.h"

#include <doctest/doctest.h>

namespace
{
const std::string tables = SourcePath("world/tables");

/// A new device and the local server.
struct LoginFixture
{
    SaveFolder saves;
    // Declared after saves because its folders lie inside that one. It is also destroyed first,
    // while the folder still exists.
    server::Server server{{.data = saves.path + "/players", .content = saves.path + "/content", .tables = tables}};
    VyxServiceErrorDelegate::ApiErrorObject refusal;

    LoginFixture()
    {
        std::string content;
        for (const std::string table : {"/constant", "/user/level", "/stamina", "/card", "/member"})
            MasterDataFile::Append(content, table, FileUtil::Read(tables + table + ".json"));
        MasterDataCache::Use(std::move(content));
        LocalSavePlayerInfo::Forget();
        LocalSaveDeviceInfo::Forget();
        LocalSaveDeviceInfo::Instance().CreateDeviceIdIfNotExists();
        ServerData::Reset();
        HttpManager::Init(server.Address(), server.PublicKey());
        HttpManager::sessionKey.clear();
        VyxServiceErrorDelegate::SetApiErrorDelegate(
            [this](const auto& error)
            {
                // Keeps the refusal for the test and closes the question at once. Without an
                // answer the request would wait for a player's choice until Finish gives up.
                refusal = error;
                error.answer.Cancel();
            });
    }
    ~LoginFixture()
    {
        VyxServiceErrorDelegate::SetApiErrorDelegate(nullptr);
        HttpManager::sessionKey.clear();
        GameClock::source = nullptr;
        LocalSavePlayerInfo::Forget();
    }

    template<class T>
    static T Finish(Task<T> task)
    {
        const auto giveUp = std::chrono::steady_clock::now() + std::chrono::seconds(30);
        while (!task.IsDone() && std::chrono::steady_clock::now() < giveUp)
        {
            WaitForPost(0.001);
            Engine::Step(1 / 60.f);
        }
        REQUIRE(task.IsDone());
        // Calling await_resume by hand is possible because the task is known to be done. It hands
        // out the result or throws what the task threw, which the tests for Cancelled and
        // LocalSaveError rely on.
        return std::move(task).operator co_await().await_resume();
    }
};
} // namespace

TEST_CASE_FIXTURE(LoginFixture, "A new player registers, logs in and gets the first cards")
{
    std::string event;
    const auto subscription =
        Messages<AttributionEvent>().Subscribe([&event](const AttributionEvent& one) { event = one.eventName; });

    CHECK_FALSE(YarboUserManager::IsRegistered());
    CHECK(Finish(YarboUserManager::Register("みなみ", "星名", "みなみん")));
    CHECK(YarboUserManager::IsRegistered());
    CHECK_FALSE(event.empty());

    LocalSavePlayerInfo::Load(); // as the next start of the game reads it
    CHECK(Finish(YarboUserManager::CrateSession()));
    const auto info = Finish(UserInfoRequest().Post());
    CHECK(info.ok);
    CHECK(Store<UserInfo>().user->id == LocalSavePlayerInfo::Instance().playerId);
    CHECK(Store<UserInfo>().user->nickName == "みなみん");
    CHECK_FALSE(Store<UserCard>().All().empty());
    CHECK_FALSE(Store<UserDeck>().GetCardIds(1).empty());
}

TEST_CASE_FIXTURE(LoginFixture, "The server takes nothing that is signed with another key")
{
    REQUIRE(Finish(YarboUserManager::Register("みなみ", "星名", "みなみん")));
    REQUIRE(Finish(YarboUserManager::CrateSession()));
    // The session is valid, but from here on the client signs with a key the server doesn't share.
    // The refusal reaches the fixture's handler, which cancels, and so the call ends with
    // Cancelled and no cards are stored.
    HttpManager::sessionKey += "x";
    CHECK_THROWS_AS((void)Finish(UserInfoRequest().Post()), Cancelled);
    CHECK(refusal.resultCode > 0);
    CHECK(Store<UserCard>().All().empty());
}

TEST_CASE_FIXTURE(LoginFixture,
                  "A player whose identity cannot be written goes no further, and is not registered twice")
{
    const std::string folder = VyxFilePath::GetLocalSaveDataDir();
    const auto enrol = [] { return Finish(YarboUserManager::Register("みなみ", "星名", "みなみん")); };
    // Without its folder the local save can't be written, while the server can still be reached.
    std::filesystem::remove_all(folder);
    CHECK_THROWS_AS(enrol(), LocalSaveError);
    // The id of the first attempt stays in memory although it could not be saved. It is compared
    // at the end to show that the later attempts went on with the same player.
    const std::string playerId = LocalSavePlayerInfo::Instance().playerId;
    CHECK_THROWS_AS(enrol(), LocalSaveError);
    CHECK_THROWS_AS(Finish(YarboUserManager::CrateSession()), LocalSaveError);

    std::filesystem::create_directory(folder);
    CHECK(enrol());
    // Reads both saves back from disk, so the checks below rest on what was written and not on
    // what was still in memory.
    LocalSavePlayerInfo::Load();
    LocalSaveDeviceInfo::Load();
    CHECK(LocalSavePlayerInfo::Instance().playerId == playerId);
    CHECK(Finish(YarboUserManager::CrateSession()));
}
