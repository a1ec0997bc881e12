/*
 * Checks the rules that requests share: paying and granting, stamina, daily counts, experience,
 * random draws, rankings and supporters. Many tests call the rule itself inside Act, others send a
 * request and look at the rows in its answer. The clock and the random seed are set by hand, so
 * results can be worked out in advance. A listener records the deeds that the rules report, and
 * the tests read that record from the player's state.
 */
#include "api/endpoints/GachaRequests.h"
#include "api/endpoints/PresentRequests.h"
#include "api/endpoints/SupportRequests.h"
#include "api/endpoints/TipsRequests.h"
#include "masterdata/tables/Item.h"
#include "tests/support/Running.h"
#include "world/server/Handler.h"
#include "world/server/World.h"
#include "world/server/shared/Holdings.h"
#include "world/server/shared/Invented.h"

using namespace server;

namespace
{

// Kept as a record in the player's state, so deeds are noted for the player whose call caused
// them.
struct Heard : Record
{
    static constexpr const char* Name = "heard in tests";
    std::vector<std::string> deeds;
    FIELDS(Record, deeds)
};

// Stands at namespace scope so that it exists before the first test runs. It writes down a deed's
// name and count, such as "GachaDraw 10".
const Subject listener({.onDeed = [](Call& call, const Deed& deed)
                        { call.State<Heard>().deeds.push_back(fmt::format("{} {}", NameOf(deed.what), deed.count)); }});

struct Beginner : Running
{
    Beginner() { Become("beginner"); }

    template<class Function>
    auto Get(Function function)
    {
        // Filled from inside Act, so the function's result type must be default-constructible and
        // mustn't refer to anything that ends with the call.
        std::invoke_result_t<Function, Call&> result{};
        Act([&](Call& call) { result = function(call); });
        return result;
    }

    std::vector<std::string> Deeds()
    {
        // Reading empties the list, so a second call shows only what was reported in between.
        return Get([](Call& call) { return std::exchange(call.State<Heard>().deeds, {}); });
    }

    /// The answer's rewards, as "4-1001-5" or, when converted, "4-1001-5<8-8001".
    std::string Granted(const std::string& goods)
    {
        return Get(
            [&](Call& call)
            {
                // Reads the rewards from the same call that grants them, before the answer is
                // finished.
                Grant(call, goods, Reason::Gift);
                std::string all;
                for (const RewardModel& one : call.changes->reward)
                    all += fmt::format("{}{}-{}-{}", all.empty() ? "" : "|", one.type, one.masterId, one.number) +
                           (one.typeConverted ? fmt::format("<{}-{}", one.typeConverted, one.masterIdConverted) : "");
                return all;
            });
    }
};

// The draws in these tests differ only in the way they're paid and counted.
GachaDrawPostData DrawOf(int way)
{
    return {.gachaId = 1001, .gachaDetailId = way, .consumeRewardTypeId = 1};
}

} // namespace

TEST_CASE_FIXTURE(Running, "free gems are spent first, and who lacks any of a price pays none of it")
{
    Become("beginner");
    // Empties the purse first. Gems(0) only names the kind to count; the amount taken is what Held
    // returns.
    Act([](Call& call) { Take(call, Gems(Held(call, Gems(0)))); });
    Prepare("give 1-101001-100\npaid 50");
    const std::string before = Everything();
    // The ten gems could be paid, but not the items. Neither may be taken.
    CHECK_THROWS_AS(Act([](Call& call) { Take(call, std::vector{Gems(10), Item(1017, 99999)}); }), Refusal);
    // With the second argument only paid gems count: 50 are there, so 51 are refused although he
    // holds 150 altogether.
    CHECK_THROWS_AS(Act([](Call& call) { Take(call, Gems(51, true)); }), Refusal);
    CHECK_THROWS_AS(Act([](Call& call) { Take(call, Gems(-1)); }), Refusal);
    CHECK(Everything() == before);

    // 100 free gems go first and 20 paid ones make up the rest, which leaves 50 - 20 = 30.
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
            // Tops the item up to its limit plus 3: the holding stops at the limit and only the
            // surplus goes into the box.
            Grant(call, Item(1017, most - Held(call, Item(1017, 0)) + 3), Reason::Gift);
            CHECK(Held(call, Item(1017, 0)) == most);
            CHECK(call.State<Presents>().all.size() == presents + 1);
            CHECK(call.State<Presents>().all.back().rewardNumber == 3);

            Grant(call, "2-10631-3|9-90102-4-901", Reason::Gift);
            CHECK(OwnCard(call, 10631).level == 1);
            // Of three copies one becomes the card itself, so two are left to count as held.
            CHECK(Held(call, Good(RewardType::CARD, 10631, 0)) == 2);
            // The fourth part of the text is the event that the item belongs to, and it's needed
            // to find the holding again.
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
    // At a point in five minutes, 31 minutes give 6 and 61 give 12. The extra minute keeps both
    // readings clear of the boundary.
    const int soon = stamina(1, "10:31");
    CHECK(soon > 0);
    CHECK(stamina(1, "11:01") == 2 * soon);
    const int full = stamina(3, "10:00");
    // A further day adds nothing once the maximum is reached.
    CHECK(stamina(4, "10:00") == full);
    CHECK_THROWS_AS(Act([&](Call& call) { SpendStamina(call, full + 1); }), Refusal);
}

TEST_CASE_FIXTURE(Running, "a daily count ends at its limit, and begins anew with the day")
{
    LogIn();
    // Count and reset time belong to the test and are changed through the counter, so they carry
    // over from one Act to the next as a stored row would.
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

    // The machine's clock was ahead for a while.
    CHECK(add(60, "12:00") == 1);
    CHECK(add(2, "00:00") == 1);
    // It is corrected by a minute, around midnight.
    CHECK(add(3, "00:00") == 1);
    // Only a minute back across midnight: the count of day 3 goes on and becomes 2, so a small
    // correction doesn't grant a second daily allowance.
    CHECK(add(2, "23:59") == 2);
}

TEST_CASE_FIXTURE(Running, "a daily draw that was made on a later day, by a wrong clock, can be made today")
{
    Become(
        "veteran",
        R"(set user_gacha_count [{"gachaId": 1001, "gachaDetailId": 1, "drawCount": 1, "resetAt": "2026-07-20 00:00:00"}])");
    // The stored draw is dated weeks after the game's present day, so it must not use up today's.
    CHECK(Ask<GachaInfoRequest>().user_gacha_count.front()->drawCount == 0);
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
    // Place 0 stands for no place: without points he isn't ranked.
    CHECK(place(2, 0) == 0);
    const int early = place(2, 3000);
    CHECK(place(2, 100000) == 1);
    const int late = place(6, 3000);
    // The same 3000 points fall behind by day 6, since the rivals' scores have risen. A larger
    // number is a worse place.
    CHECK(late > early);
    CHECK(place(6, 30000) < late);
}

TEST_CASE_FIXTURE(Beginner, "what is granted can be taken again, and no more")
{
    for (const std::string good :
         {"1-101001", "2-10111", "3-3002", "4-1017", "7-7002", "8-8001", "9-90102", "10-95101"})
    {
        CAPTURE(good);
        // Event and campaign items need their owner as a fourth part; the other kinds go without.
        const std::string owner = good.starts_with("9") ? "-901" : good.starts_with("10") ? "-951" : "";
        const int before = Holds(good);
        CHECK(Granted(good + "-3" + owner) == good + "-3");
        CHECK(Holds(good) == before + 3);
        // He holds 3 more than before, so asking for 4 more is one too many and must take nothing.
        CHECK_THROWS_AS(Act([&](Call& call) { Take(call, fmt::format("{}-{}{}", good, before + 4, owner)); }), Refusal);
        Act([&](Call& call) { Take(call, good + "-3" + owner); });
        CHECK(Holds(good) == before);
    }
    CHECK_THROWS_AS(Act([](Call& call) { Take(call, Coins(-1)); }), Refusal);
    // 300 times 14,316,558 is 4,294,967,400, which is 104 more than 2 to the 32nd power. A product
    // cut to 32 bits would look affordable.
    CHECK_THROWS_AS(Act([](Call& call) { Take(call, Goods(Gems(300)) * 14'316'558); }), Refusal); // 104 in 32 bits
}

TEST_CASE_FIXTURE(Beginner, "the history tells what came out of free and of paid gems")
{
    Prepare("paid 500");
    Act([](Call& call) { Take(call, Gems(3100), Reason::Shop); });
    const auto line = Get([](Call& call) { return call.State<CurrencyHistory>().lines.back(); });
    // 3100 gems use up the 3000 free ones and 100 of the 500 paid, and a single line holds both
    // changes with the balances after them.
    CHECK(std::array{line.freeTransaction, line.paidTransaction, line.freeBalance, line.paidBalance} ==
          std::array{-3000, -100, 0, 400});
}

TEST_CASE_FIXTURE(Beginner, "what does not fit waits in the present box or is converted")
{
    // The reward names all 1000 although only 999 are held; the last one waits in the box and is
    // counted further down.
    CHECK(Granted("7-7002-1000") == "7-7002-1000");
    CHECK(Holds("7-7002") == 999);
    // 99999 fit, and the 2 beyond them become 100 coins each.
    CHECK(Granted("8-8001-100001") == "8-8001-99999|4-1001-200<8-8001");
    CHECK(Granted("11-101001-1") == "11-101001-1");
    // This kind can be owned once, so the second is turned into 10 gems.
    CHECK(Granted("11-101001-1") == "1-101001-10<11-101001");
    Prepare("present 9-90102-2-901|10-95101-4-951");

    UserPresentReceivePostData all;
    for (const auto& present : Ask<UserPresentListRequest>({.sort = 2}).user_present)
        all.ids.push_back(present->userPresentId);
    // The leftover 7002 and the two presents just prepared.
    REQUIRE(all.ids.size() == 3);
    const auto received = Ask<UserPresentReceiveRequest>(all);
    // The holding of 7002 is still full, so that present stays while the others are received.
    CHECK(received.extra.not_received_ids == std::vector{all.ids[0]});
    CHECK(received.changes->event_user_item.at(0)->eventId == 901);
    CHECK(received.changes->campaign_user_item.at(0)->number == 4);
}

TEST_CASE_FIXTURE(Beginner, "a draw pays, gives, reports, and answers with the rows that changed")
{
    // A fixed seed makes the draw repeatable, which the comparison at the end relies on.
    REQUIRE(client.Control("seed", R"({"seed":5})") == 200);
    const auto answer = Ask<GachaDrawRequest>(DrawOf(2));
    CHECK(answer.changes->reward.size() == 11); // with the bonus
    CHECK(answer.changes->user_currency.at(0)->free == 0);
    CHECK(answer.changes->user_item.size() == 1);
    CHECK(answer.user_gacha_count.at(0)->userId == client.playerId);
    // The six cards that he had before aren't in the answer, only the new ones.
    CHECK(answer.changes->user_card.size() == Info().changes->user_card.size() - 6);
    CHECK(Deeds() == std::vector<std::string>{"GachaDraw 10"});

    Become("beginner");
    REQUIRE(client.Control("seed", R"({"seed":5})") == 200);
    // The refused draw comes between the seed and the real one, so it must not use up random
    // numbers, or the rewards would differ.
    CHECK(Try<GachaDrawRequest>(DrawOf(3)) == Code::Lacking);
    CHECK(std::ranges::equal(Ask<GachaDrawRequest>(DrawOf(2)).changes->reward, answer.changes->reward, {},
                             &RewardModel::masterId, &RewardModel::masterId));
}

TEST_CASE_FIXTURE(Beginner, "stamina comes back a point in five minutes, and none is saved up while it is full")
{
    const auto staminaAt = [&](const char* time)
    {
        SetClock(1, time);
        return Info().changes->user.stamina;
    };
    SetClock(1, "12:04");
    Act([](Call& call) { SpendStamina(call, 10); });
    // Points are counted from the moment of spending, 12:04: four minutes give none, 12:10 is past
    // the first five, and 12:15 is past ten.
    CHECK(staminaAt("12:08") == 40);
    CHECK(staminaAt("12:10") == 41);
    CHECK(staminaAt("12:15") == 42);
    CHECK(staminaAt("20:00") == 50);
    CHECK(Info().changes->user_card.size() == 6); // though the login changed the player
    CHECK_THROWS_AS(Act([](Call& call) { SpendStamina(call, 51); }), Refusal);
    // 50 and 950 would make 1000, which is refused rather than cut to what fits.
    CHECK_THROWS_AS(Act([](Call& call) { AddStamina(call, 950); }), Refusal);
}

TEST_CASE_FIXTURE(Beginner, "experience brings levels up to the limit")
{
    Act(
        [](Call& call)
        {
            AddExperience(call, 60);
            UserCardModel& card = OwnCard(call, 10111);
            // The result is the number of levels gained, here 19. The amount needs 64 bits and is
            // far more than the limit lets in.
            CHECK(AddExperience(card, 1LL << 40) == 19);
            card.exceed = 1;
            // With the limit raised, stored surplus would bring levels at once; a gain of 0 shows
            // that it wasn't kept.
            CHECK(AddExperience(card, 1) == 0); // what was too much is gone
        });
    // The new level adds 52 points on top of a full 50, so a level gain may go beyond the maximum.
    CHECK(Info().changes->user.stamina == 50 + 52);
    CHECK(Deeds() == std::vector<std::string>{"PlayerLevel 2"});
}

TEST_CASE("a draw goes by the weights")
{
    Chance chance(1);
    const std::vector<int> weights{0, 1, 3, 0};
    std::map<int, int> drawn;
    for (int i = 0; i < 4000; ++i)
        ++drawn[chance.Draw(weights, std::identity())];
    // Draw returns the element itself, not its position, and here an element is also its own
    // weight. Key 0 therefore covers both zero weights.
    CHECK(drawn[0] == 0);
    // The weight of 3 out of 4 predicts 3000 of 4000 draws. The usual spread is about 27, so 120
    // leaves ample room.
    CHECK(std::abs(drawn[3] - 3000) < 120);
    // When all weights are zero there's nothing to choose from, and that counts as a mistake in
    // the program, not as a refusal.
    CHECK_THROWS_AS(chance.Draw(std::vector{0}, std::identity()), std::logic_error);
}

TEST_CASE_FIXTURE(Beginner, "seen tips are remembered")
{
    Ask<UserTipsRequest>({.tipsIds = {202201, 202201}});
    // The id sent twice is kept once, and new ones go behind those already seen.
    CHECK(Ask<UserTipsRequest>({.tipsIds = {202131}}).user_tips.tipsIds == std::vector{202201, 202131});
    CHECK(Info().user_tips.tipsIds.size() == 2);
}

TEST_CASE_FIXTURE(Beginner, "the listed supporters lend their cards and show their profiles")
{
    const auto supporters = Ask<UserSupportRequest>().supporters;
    REQUIRE(supporters.size() == 12);
    // Refers into the list above, which therefore has to live until the end of the test.
    const SupportersModel& first = *supporters.front();
    const auto profile =
        client.Post("api/profile/info", fmt::format(R"({{"playerId":"{}"}})", first.support_user.userId));
    CHECK(profile.As<BaseYarboResponse>().changes->user.nickName == first.support_user.nickName);
    Act(
        [&](Call& call)
        {
            const int cardId = first.support_user_card.cardId;
            CHECK(Supporter(call, first.support_user.userId, cardId).card.level == first.support_user_card.level);
            // A supporter lends only the card that was listed, and a player can't be his own
            // supporter.
            CHECK_THROWS_AS(Supporter(call, first.support_user.userId, cardId + 1), Refusal);
            CHECK_THROWS_AS(Supporter(call, call.PlayerId(), 10111), Refusal);
        });
}
