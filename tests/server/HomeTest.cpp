#include "api/endpoints/HomeRequests.h"
#include "tests/support/Running.h"

TEST_CASE_FIXTURE(Running, "login bonuses come once a day; the beginner's ends and the daily one begins anew")
{
    Become("beginner");
    const auto visit = [&]
    {
        std::string bonuses;
        for (const auto& bonus : Ask<HomeGetRequest>().user_login_bonus)
            bonuses += fmt::format("{}:{} ", bonus->loginBonusId, bonus->day);
        return bonuses;
    };
    const int gems = Holds("1-101001");
    CHECK(visit() == "1:1 2:1 ");
    CHECK(visit() == "");
    CHECK(Holds("1-101001") == gems + 300);

    for (int day = 2; day <= 7; ++day)
    {
        SetClock(day * 2); // days away cost no stamp
        CHECK(visit() == fmt::format("1:{0} 2:{0} ", day));
    }
    SetClock(15);
    CHECK(visit() == "2:1 ");
}
