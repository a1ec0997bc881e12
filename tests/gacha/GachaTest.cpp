/*
 * Checks gacha draws on two levels. Some cases send draw requests as a prepared player or call the
 * server's draw directly, and look at the answer codes, the player's holdings and the spread of
 * the cards. The others call the pure rules for payment, letters, movies and the text of a rate.
 */
#include "world/server/subjects/Gacha.h"
#include "api/endpoints/GachaRequests.h"
#include "gacha/rules/GachaOdds.h"
#include "gacha/rules/GachaRules.h"
#include "tests/support/Running.h"

using server::Code;

namespace
{
constexpr int currency = 1;
constexpr int ticket = 7;

struct Veteran : Running
{
    Veteran() { Become("veteran"); }

    // Returns the answer's code, where Code{} means that the draw went through. A group or reward
    // of 0 means that none was chosen.
    Code Draw(int gachaId, int detailId, int payment = currency, int groupId = 0, int rewardId = 0)
    {
        return Try<GachaDrawRequest>({.gachaId = gachaId,
                                      .gachaDetailId = detailId,
                                      .consumeRewardTypeId = payment,
                                      .groupId = groupId,
                                      .gachaOddsRewardId = rewardId});
    }
};
} // namespace

TEST_CASE_FIXTURE(Veteran, "100,000 draws fit the odds that the player is shown")
{
    struct Case
    {
        int bundleId;
        std::optional<int> groupId;
    };
    // The allowed distance is five times the root of the expected count, about five standard
    // deviations for a rare card. At 1 percent that is 1000 draws, give or take 158.
    constexpr int draws = 100'000;
    for (const auto& [bundleId, groupId] : {Case{10021, {}}, Case{10042, 104}})
        Act(
            [&](server::Call& call)
            {
                std::map<int, int> drawn;
                for (int i = 0; i < draws; ++i)
                    ++drawn[server::gacha::DrawOne(call, bundleId, groupId.value_or(0)).list.at(0).masterId];
                for (const auto& row :
                     GachaOdds::CteateGachaOddsScrollerData(0, bundleId, groupId, false) | std::views::drop(1))
                {
                    const double expected = draws * row.oddsRate / 100;
                    const int cardId = GachaOdds::MasterIdOf(row.reward);
                    CAPTURE(cardId);
                    CHECK(std::abs(drawn[cardId] - expected) < 5 * std::sqrt(expected));
                    // Each card shown is taken out after its check, so whatever is left at the end
                    // was drawn without being shown.
                    drawn.erase(cardId);
                }
                CHECK(drawn.empty());
            });
}

TEST_CASE_FIXTURE(Veteran, "steps are drawn in their order; a loop begins anew and the others end")
{
    for (const int gachaId : {1002, 1003})
    {
        // Step 2 is refused before step 1, and a step just drawn cannot be drawn again. After step
        // 3 only 1003 accepts step 1 once more.
        CHECK(Draw(gachaId, 2) != Code{});
        CHECK(Draw(gachaId, 1) == Code{});
        CHECK(Draw(gachaId, 1) != Code{});
        CHECK(Draw(gachaId, 2) == Code{});
        CHECK(Draw(gachaId, 3) == Code{});
        CHECK(Draw(gachaId, 3) != Code{});
        CHECK((Draw(gachaId, 1) == Code{}) == (gachaId == 1003));
    }
}

TEST_CASE_FIXTURE(Veteran, "a draw that its rows do not allow costs nothing")
{
    const int gems = Holds("1-101001");
    CHECK(Draw(1007, 1) != Code{});                  // a premium draw has no price
    CHECK(Draw(1008, 1, currency, 0, 1) != Code{});  // nor has a choice
    CHECK(Draw(1008, 1, ticket, 0, 9999) != Code{}); // no such card
    CHECK(Draw(1004, 1) != Code{});                  // no member chosen
    CHECK(Draw(1004, 1, ticket, 101) != Code{});     // takes no ticket
    CHECK(Draw(10001, 1) != Code{});                 // the tutorial's, which is free
    SetClock(9);
    CHECK(Draw(1006, 1) == Code::Closed); // no beginner any more
    // Compared once after all the refusals, so a charge by any one of them would show.
    CHECK(Holds("1-101001") == gems);
    CHECK(Holds("7-7004") == 1);
}

TEST_CASE("free currency pays first, and not at all for a paid draw")
{
    const auto left = [](bool isPaid, int price, int paid, int free)
    {
        const auto payment = GachaRules::Pay({.isPaid = isPaid, .price = price}, paid, free);
        return std::tuple(payment.total, payment.paid, payment.free, payment.IsEnough());
    };
    // The free 300 go first and the paid part covers the remaining 200. What is missing shows as a
    // negative paid amount.
    CHECK(left(false, 500, 1000, 300) == std::tuple(800, 800, 0, true));
    CHECK(left(false, 500, 200, 300) == std::tuple(0, 0, 0, true));
    CHECK(left(false, 500, 100, 0) == std::tuple(-400, -400, 0, false));
    // The total is well above zero, yet the payment fails, because a paid draw looks at the paid
    // part alone and leaves the free one untouched.
    CHECK(left(true, 300, 0, 10000) == std::tuple(9700, -300, 10000, false));
}

TEST_CASE("how often a letter looks plainer than its card, and which movie comes before it")
{
    // Goes through 100 successive chances instead of rolling dice, so the counts are exact
    // percentages. The letters count from 0, the movies from 1. Comparing whole maps also proves
    // that an outcome not listed never comes.
    const auto shares = [](int first, auto outcome)
    {
        std::map<int, int> counts;
        for (int chance = first; chance < first + 100; ++chance)
            ++counts[outcome(chance)];
        return counts;
    };
    const auto looks = [&](int rarity, int index)
    { return shares(0, std::bind_front(GachaRules::FakeRarity, rarity, index)); };
    const auto movies = [&](bool ssr, bool sr)
    { return shares(1, std::bind_front(GachaRules::IntroductionMovie, ssr, sr)); };
    using Shares = std::map<int, int>;
    // A card of rarity 3 can look like rarity 1 at index 8 but not at index 9, and one of rarity 2
    // is never lowered there.
    CHECK(looks(3, 8) == Shares{{1, 10}, {2, 20}, {3, 70}});
    CHECK(looks(3, 9) == Shares{{2, 30}, {3, 70}});
    CHECK(looks(2, 0) == Shares{{1, 30}, {2, 70}});
    CHECK(looks(2, 9) == Shares{{2, 100}});
    CHECK(looks(1, 9) == Shares{{1, 100}});
    CHECK(movies(true, false) == Shares{{0, 4}, {1, 10}, {2, 40}, {3, 10}, {4, 25}, {5, 11}});
    CHECK(movies(false, true) == Shares{{0, 9}, {1, 70}, {3, 21}});
    CHECK(movies(false, false) == Shares{{0, 100}});
}

TEST_CASE("half a thousandth of a percent is rounded up")
{
    // 0.0625 is exact in binary and so a true tie at three decimals. Rounding half to even, as
    // plain formatting does, would give 0.062.
    CHECK(GachaOdds::RateText(0.0625f) == "0.063%");
    CHECK(GachaOdds::RateText(3) == "3.000%");
}
