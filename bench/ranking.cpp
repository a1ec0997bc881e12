// What a ranking of 1,000 players costs beside its request: building the page, reading the answer, showing the rows.
// Stands on: app

#include "api/endpoints/EventRankingRequests.h"
#include "bench/Measure.h"
#include "engine/base/Engine.h"
#include "engine/base/Json.h"
#include "event/ranking/BaseRankupComponent.h"
#include "tests/journeys/run/Journey.h"

namespace
{

constexpr int players = 1000;

/// Of the game's own thread.
template<class Work>
double Milliseconds(Work work)
{
    const double before = ThreadMilliseconds();
    work();
    return ThreadMilliseconds() - before;
}

/// The local server tells a hundred at a time; this is an answer with ten times as many, the last of them first.
std::string LongAnswer()
{
    const Rows<EventRankingUserModel>& known = Store<EventRankingUser>().All();
    EventRankingResponse answer;
    for (int rank = players; rank > 0; --rank)
    {
        EventRankingUserModel user = *known.at(rank % known.size());
        user.userId = std::to_string(rank);
        user.nickName = fmt::format("{}番目の人", rank);
        user.ranking = rank;
        answer.event_ranking_user.push_back(MakeRow(user));
    }
    return WriteJson(answer);
}

void MeasureRanking(Player& player)
{
    Engine::draw = nullptr;
    const double page = Milliseconds(
        [&]
        {
            player.Do(R"(open EventRankupSceneContext {"eventId": 902})");
            player.WaitFor({"Rival"});
        });

    const std::string json = LongAnswer();
    const double rows = Milliseconds(
        [&]
        {
            EventRankingResponse answer;
            std::ignore = ReadJson(json, answer);
            Store<EventRankingUser>().Update(answer.event_ranking_user, true);
            Tree::FindFirst<BaseRankupComponent>()->ShowRanking(answer.event_ranking_user);
            player.Do(R"(wait "1番目の人")");
        });
    fmt::print("the page with its first answer: {:.1f} ms\n{} rows read and shown: {:.1f} ms\n", page, players, rows);
    fmt::print("together: {:.1f} ms (at most 100)\n", page + rows);
}

} // namespace

int main()
{
    setenv("SDL_AUDIODRIVER", "dummy", true);
    Journey journey("bench-ranking", {.takesPictures = false});
    return journey.Play({.start = Step::Read("start as veteran")}, MeasureRanking) ? 0 : 1;
}
