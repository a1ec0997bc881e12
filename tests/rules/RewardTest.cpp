/*
 * Checks how reward texts are split into rewards, lots and enemy waves, and how a reward finds its
 * name. Parsed rewards are turned into one compact string, so that a single comparison covers
 * type, id, number and the ids of event, campaign and relation. The last case loads tables,
 * because names are looked up while the text is parsed.
 */
#include "api/userdata/RewardModel.h"
#include "rules/DataConvertUtil.h"
#include "rules/RewardUtil.h"
#include "tests/MasterTables.h"

#include <doctest/doctest.h>

namespace
{
// A template because lists, lots and single conversions yield different reward types that share
// these members.
template<class Reward>
std::string Shown(const std::vector<Reward>& rewards)
{
    std::string shown;
    for (const Reward& one : rewards)
        shown += fmt::format("{}/{} x{} e{} c{} r{};", static_cast<int>(one.rewardType), one.masterId, one.number,
                             one.eventId, one.campaignId, one.relationId);
    return shown;
}
} // namespace

TEST_CASE("reward texts")
{
    struct Case
    {
        const char* text;
        const char* expected;
    };
    // The fourth part depends on the type: type 9 reads it as the event, type 10 as the campaign
    // with a relation after it, and type 4 ignores it. Text after a colon is dropped, a number
    // that cannot be read becomes 0, and an empty entry is skipped. Of several rewards of type 11
    // only the first stays, while type 4 may repeat.
    const Case cases[] = {
        {"4-1001-5|9-3-10-12", "4/1001 x5 e0 c0 r0;9/3 x10 e12 c0 r0;"},
        {"10-3-1-7-8", "10/3 x1 e0 c7 r8;"},
        {"4-1001-5:99", "4/1001 x5 e0 c0 r0;"},
        {"4-1001-many||4-1-1-5", "4/1001 x0 e0 c0 r0;4/1 x1 e0 c0 r0;"},
        {"11-5-1|11-6-1|5-1-1|4-1-1|4-1-2", "11/5 x1 e0 c0 r0;5/1 x1 e0 c0 r0;4/1 x1 e0 c0 r0;4/1 x2 e0 c0 r0;"},
        {"", ""},
    };
    for (const Case& one : cases)
    {
        CAPTURE(one.text);
        CHECK(Shown(DataConvertUtil::RewardList(one.text).rewardList) == one.expected);
    }
    const auto rewards = DataConvertUtil::RewardList("4-1-2|2-7-1|4-1-3").rewardList;
    // Equal rewards are added up at the place of the first: 2 + 3 = 5.
    CHECK(Shown(DataConvertUtil::GetDistinctRewards(rewards)) == "4/1 x5 e0 c0 r0;2/7 x1 e0 c0 r0;");
    CHECK(DataConvertUtil::RewardList("9-3-10-12").rewardList[0].ToRewardModel().eventId == 12);
}

TEST_CASE("draws, enemies and short reward texts")
{
    // A bar separates lots and an ampersand the candidates within one. The odds come fourth here,
    // which moves the event to the fifth part.
    const auto lots = DataConvertUtil::LotRewardList("4-1-1-10&9-2-1-90-12|4-3-1-100").lotRewardList;
    REQUIRE(lots.size() == 2);
    CHECK(Shown(lots[0].lotRewardCandidateList) == "4/1 x1 e0 c0 r0;9/2 x1 e12 c0 r0;");
    CHECK(lots[0].lotRewardCandidateList[1].odds == 90);

    using Waves = std::vector<std::vector<int>>;
    // A wave that cannot be read stays as an empty one, so later waves keep their position. An
    // empty text still gives one wave.
    CHECK(DataConvertUtil::BattleEnemyIdList("101:102|x|103") == Waves{{101, 102}, {}, {103}});
    CHECK(DataConvertUtil::BattleEnemyIdList("") == Waves{{}});

    CHECK(Shown(std::vector{RewardUtil::ConvertReward("9-3-10-12")}) == "9/3 x10 e12 c0 r0;");
    // Too few parts give an empty reward, but an unreadable number throws, unlike in a list, where
    // it becomes 0.
    CHECK(Shown(std::vector{RewardUtil::ConvertReward("9-3")}) == "0/0 x0 e0 c0 r0;");
    CHECK_THROWS(RewardUtil::ConvertReward("9-3-x"));
}

TEST_CASE("a reward's name comes from the table of its kind")
{
    MasterTables({{"/reward/type", R"([{"id": 4, "name": "Item"}, {"id": 99, "name": "Other"}])"},
                  {"/item", R"([{"id": 1, "name": "Tea", "itemEffect": "Warms"}])"},
                  {"/event/item/12", R"([{"id": 3, "name": "Shell", "itemEffect": "Shines"}])"}});
    // The flag asks for names as well. Item 2 has no row and gets an empty name, type 99 falls
    // back to the name of the type itself, and a missing event item throws.
    const auto rewards = DataConvertUtil::RewardList("4-1-2|4-2-1|9-3-1-12|99-1-1", true).rewardList;
    CHECK(rewards[0].name == "Tea");
    CHECK(rewards[0].description == "Warms");
    CHECK(rewards[1].name == "");
    CHECK(rewards[2].name == "Shell");
    CHECK(rewards[3].name == "Other");
    CHECK_THROWS(DataConvertUtil::RewardList("9-4-1-12", true));
}
