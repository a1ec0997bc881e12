#include "api/client/AnswerChanges.h"
#include "api/endpoints/UserInfoRequests.h"
#include "engine/base/Engine.h"
#include "tests/MasterTables.h"
#include "tests/api/FakeServer.h"

namespace
{
bool HasPlayerData()
{
    return Store<UserInfo>().user || !Store<UserCard>().All().empty() || !Store<UserItem>().All().empty() ||
           !Store<UserDeck>().All().empty();
}

/// An answer is taken over whole, or not at all: a failure in between ends the program.
void LogIn(FakeServer& server, HttpResponse answer)
{
    ServerData::Reset();
    server.answers = {std::move(answer)};
    try
    {
        std::ignore = UserInfoRequest().Post().operator co_await().await_resume();
    }
    catch (const Cancelled&)
    {
        if (HasPlayerData())
            std::abort();
    }
}
} // namespace

// The answer of the login, which carries nearly every kind of row: as it arrives, and as it stands inside its ciphers,
// which no search would get past.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    SetLogReceiver([](LogLevel, std::string_view) {});
    static const MasterTables tables{{"/constant", R"([{"id":8},{"id":9},{"id":10},{"id":11}])"},
                                     {"/user/level", R"([{"id":1,"maxStamina":10}])"},
                                     {"/stamina", R"([{"id":1,"recoveryPerHour":12}])"},
                                     {"/card", R"([{"id":10111}])"}};
    static FakeServer server; // to make its folder anew each time would take longer than all else
    server.onError = [](const auto& error) { error.answer.Cancel(); };
    server.attempts.clear();
    server.errors.clear();

    const std::string text(reinterpret_cast<const char*>(data), size);
    LogIn(server, {.status = 200, .body = text});
    LogIn(server, FakeServer::Answer(text));
    // What stays of an input makes the search look for leaks, which takes many times as long as the input.
    ServerData::Reset();
    Engine::ShutDown(); // ends the timers of the players that were
    return 0;
}
