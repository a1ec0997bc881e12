// How long the local server takes to answer a player who has very many cards.

#include "world/server/Server.h"
#include "tests/TemporaryFolder.h"
#include "tests/support/Client.h"
#include "tests/support/SourcePath.h"
#include "world/server/Handler.h"
#include "world/server/Memory.h"
#include "world/server/shared/Holdings.h"

namespace
{

/// The processor time of all threads but this one, which is the client.
double ServerMilliseconds()
{
    // Server and client share this process, so the client's thread is subtracted from the whole.
    // The nanoseconds may come out negative, which is fine in the sum: 5.1 s less 2.6 s is 3000 -
    // 500 = 2500 ms.
    timespec all, own;
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &all);
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &own);
    return (all.tv_sec - own.tv_sec) * 1e3 + (all.tv_nsec - own.tv_nsec) / 1e6;
}

} // namespace

int main()
{
    server::ShareAndKeepMemory();
    const TemporaryFolder folder;
    server::Server server(
        {.data = folder.path, .content = SourcePath("build/content"), .sources = SourcePath("world"), .control = true});
    Client client(server.Address());
    client.Register();
    client.OpenSession();
    // Comes before the cards are multiplied, since the copies below need a first card to start
    // from.
    server.TheGame().Act(client.playerId, [](server::Call& call) { server::Subject::Prepare(call, "like beginner"); });
    server.TheGame().Act(client.playerId,
                         [](server::Call& call)
                         {
                             auto& cards = call.State<server::Cards>().user_card;
                             // Each new card is a copy of the first with an id of its own. The
                             // copy is made as a separate object before the list grows, because
                             // growing may move the card it is taken from.
                             while (cards.size() < 3000)
                                 cards.emplace_back(UserCardModel(cards.front())).userCardId = call.NewId();
                             // Pays for the draws below, which are repeated in every round.
                             server::Grant(call, server::Gems(900000), server::Reason::Gift);
                         });

    const std::pair<const char*, const char*> requests[] = {
        {"api/home/get", "{}"},
        {"api/deck/update", R"({"deckNo": 2, "name": "two"})"},
        {"api/gacha/draw", R"({"gachaId": 1001, "gachaDetailId": 1, "consumeRewardTypeId": 1})"},
        {"api/user/info", "{}"},
    };
    for (const auto& [path, body] : requests)
    {
        // Times are kept for each request apart, so a slow one is not hidden among the quick ones.
        std::vector<double> times;
        for (int i = 0; i < 21; ++i)
        {
            // A second login within one second would change nothing, and so write nothing.
            if (client.Control("clock", R"({"forward": 1})") != 200)
                return fmt::print("the clock was not moved\n"), 1;
            // Taken after the clock was moved, so the server's work on that control request does
            // not count.
            const double start = ServerMilliseconds();
            const Client::Reply reply = client.Post(path, body);
            // Noted before the reply is looked at, but a refusal ends the program with 1, so no
            // median is ever printed from refused requests.
            times.push_back(ServerMilliseconds() - start);
            if (reply.common.r != 0)
                return fmt::print("{} was refused: {}\n", path, reply.common.ed), 1;
        }
        // Of 21 sorted times, index 10 is the middle one, with ten on either side.
        std::ranges::sort(times);
        fmt::print("{} with 3,000 cards: {:.1f} ms of the server's processor time (at most 10)\n", path,
                   times[times.size() / 2]);
    }
}
