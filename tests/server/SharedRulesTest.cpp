#include "api/endpoints/GachaRequests.h"
#include "masterdata/tables/Item.h"
#include "tests/server/Running.h"
#include "world/server/Handler.h"
#include "world/server/World.h"
#include "world/server/shared/Holdings.h"
#include "world/server/shared/Invented.h"

using namespace server;

TEST_CASE_FIXTURE(Running, "free gems are spent first, and who lacks any of a price pays none of it")
{
    Become("beginner");
    Act([](Call& call) { Take(call, Gems(Held(call, Gems(0)))); });
    Prepare("give 1-101001-100\npaid 50");
    const std::string before = Everything();
    CHECK_THROWS_AS(Act([](Call& call) { Take(call, std::vector{Gems(10), Item(1017, 99999)}); }), Refusal);
    CHECK_THROWS_AS(Act([](Call& call) { Take(call, Gems(51, true)); }), Refusal);
    CHECK_THROWS_AS(Act([](Call& call) { Take(call, Gems(-1)); }), Refusal);
    CHECK(Everything() == before);

    Act([](Call& call) { Take(call, Gems(120)); });
    const auto gems = Info().changes->user_currency.front();
    CHECK(gems->free == 0);
    CHECK(gems->paid == 30);
}

TEST_CASE_FIXTURE(Running, "what does not fit goes into the present box, a second card into the storage")
{
    Become("beginner");
    Act(
        [](Call& call)
        {
            const std::size_t presents = call.State<Presents>().all.size();
            const int most = Master<ItemMasterAccessor>().Require(1017).upperLimit;
            Grant(call, Item(1017, most - Held(call, Item(1017, 0)) + 3), Reason::Gift);
            CHECK(Held(call, Item(1017, 0)) == most);
            CHECK(call.State<Presents>().all.size() == presents + 1);
            CHECK(call.State<Presents>().all.back().rewardNumber == 3);

            Grant(call, "2-10631-3|9-90102-4-901", Reason::Gift);
            CHECK(OwnCard(call, 10631).level == 1);
            CHECK(Held(call, Good(RewardType::CARD, 10631, 0)) == 2);
            CHECK(Held(call, Good(RewardType::EVENTITEM, 90102, 0, 901)) == 4);
        });
}

TEST_CASE_FIXTURE(Running, "stamina comes back with time, up to its maximum")
{
    SetClock(1, "10:00");
    Become("beginner", "stamina 0");
    const auto stamina = [&](int day, const char* time)
    {
        SetClock(day, time);
        int points = 0;
        Act([&](Call& call) { points = Stamina(call); });
        return points;
    };
    const int soon = stamina(1, "10:31");
    CHECK(soon > 0);
    CHECK(stamina(1, "11:01") == 2 * soon);
    const int full = stamina(3, "10:00");
    CHECK(stamina(4, "10:00") == full);
    CHECK_THROWS_AS(Act([&](Call& call) { SpendStamina(call, full + 1); }), Refusal);
}

TEST_CASE_FIXTURE(Running, "a daily count ends at its limit, and begins anew with the day")
{
    LogIn();
    int count = 0;
    std::string resetAt;
    const auto add = [&](int day, const char* time)
    {
        SetClock(day, time);
        Act([&](Call& call) { Counter(call, count, resetAt, Reset::AtResetHour).Add(1, 2); });
        return count;
    };
    CHECK(add(1, "00:00") == 1);
    CHECK(add(1, "23:57") == 2);
    CHECK_THROWS_AS(add(1, "23:58"), Refusal);
    CHECK(add(2, "00:00") == 1);
}

TEST_CASE_FIXTURE(Running, "the limited gacha goes with the calendar")
{
    Become("veteran");
    const auto isOffered = [&](int day)
    {
        SetClock(day);
        return std::ranges::any_of(Ask<GachaInfoRequest>().gacha, [](const auto& gacha) { return gacha->id == 1002; });
    };
    CHECK(isOffered(14));
    CHECK(!isOffered(15));
}

TEST_CASE_FIXTURE(Running, "rivals grow as the days pass, and more points are a better place")
{
    LogIn();
    const auto place = [&](int day, std::int64_t points)
    {
        SetClock(day);
        int place = 0;
        Act([&](Call& call)
            { place = Ranking(call, {1, World::BeginOfDay(1), World::BeginOfDay(7), 100000}, points).OwnPlace(); });
        return place;
    };
    CHECK(place(2, 0) == 0);
    const int early = place(2, 3000);
    CHECK(place(2, 100000) == 1);
    const int late = place(6, 3000);
    CHECK(late > early);
    CHECK(place(6, 30000) < late);
}
