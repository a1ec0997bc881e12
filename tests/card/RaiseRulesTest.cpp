#include "card/raise/RaiseRules.h"

using namespace RaiseRules;

TEST_CASE("earlier experience items are taken back by the excess that is really left")
{
    std::vector<ExpItem> items{{100, 9, 5}, {300, 9, 1}, {1000, 9, 1}};
    Trim(items, 1, 1100);
    Trim(items, 0, 1100);
    CHECK(items[0].count == 1);
    CHECK(items[1].count == 0);
    CHECK(Gain(items, 5000) == 1100);
}

TEST_CASE("the last experience item may be partly wasted, and a huge sum does not wrap")
{
    CHECK(Limit({100, 9, 2}, 101) == 4);
    CHECK(Limit({100, 3, 2}, 101) == 3);
    CHECK(Gain({{1 << 30, 4, 4}}, 700) == 700);
}

TEST_CASE("the second rank-up item pays what the first cannot")
{
    std::vector<Material> items{{1, 0, 2}, {2, 0, 1}};
    Spread(items, 5);
    CHECK(items[0].requNum == 2);
    CHECK(items[1].requNum == 3);
}
