/*
 * Checks the figures with which a battle begins, what is reported about it and which assets it
 * asks for. A test lays down the tables, then the party, then builds BattleByRules, which reads
 * both while it is constructed; anything that should count must be in place before that. The last
 * test needs no tables, since it calls the parsers for table cells directly.
 */
#include "api/userdata/EventKrsUserStatus.h"
#include "battle/BattleAssets.h"
#include "battle/QuestInGameUtil.h"
#include "battle/log/QuestAnalyticsUtil.h"
#include "core/util/CollectionExtensions.h"
#include "tests/battle/SmallWorld.h"

TEST_CASE("a gap in the deck stays, and a borrowed card takes the last slot with its own level and accessories")
{
    UseSmallWorld();
    UseParty({{.cardId = 1}, {}, {.cardId = 1, .level = 50, .accessories = {{{}, 7, 3}}, .supporter = true}});
    const BattleByRules battle(smallStage);

    // The empty slot yields no card, but the borrowed one keeps index 2 rather than moving up to
    // 1.
    REQUIRE(battle.model.cardDataList.size() == 2);
    const CardData& lent = *battle.model.cardDataList[1];
    CHECK(lent.isSupporter());
    CHECK(lent.groupIndex == 2);
    CHECK(lent.targetId == 2);
    // Level 50 is the highest for rarity 1, so the card has its hpMax of 2000, and the accessory
    // adds 100. Attack is 1500 + 20 in the same way.
    CHECK(lent.hp() == 2100);
    CHECK(lent.baseAttack == 1520);
    // Enemies are numbered after the three slots of the deck, the gap included.
    CHECK(battle.model.enemyList[0]->targetId == 3);
}

TEST_CASE("an event's stage has the event's enemies, and the courted member's cards are stronger there")
{
    // Skill 4 exists just in the event's own skill table, so the enemy could not be built from the
    // ordinary one. Of the two bonus rows the first is for rarity 2 and must not apply to card 1,
    // which has rarity 1.
    UseSmallWorld({
        {"/events", R"([{"id": 5, "type": "krs"}])"},
        {"/event/krs/5/date/1", R"([{"id": 1, "enemyId": "1:1"}])"},
        {"/event/krs/5/battle/enemy", R"([{"id": 1, "action": 1, "enemyHp": 77, "activeskillId": "4"}])"},
        {"/event/krs/5/battle/enemyactiveskill", R"([{"id": 4}])"},
        {"/event/krs/5/special/cardparameter", R"([{"id": 1, "memberId": 1, "rarity": 2, "hpUp": 900},
                                                   {"id": 2, "memberId": 1, "rarity": 1, "hpUp": 50, "attackUp": 5}])"},
    });
    // Courting member 1 adds the hpUp of 50 to 1000; courting member 2 leaves the card as it is.
    for (const auto& [courted, hp] : {std::pair(1, 1050), {2, 1000}})
    {
        UseParty({{.cardId = 1}});
        EventKrsUserStatusModel status;
        status.favoriteMemberId = courted;
        Store<EventKrsUserStatus>().Update(status);
        const BattleByRules battle({BattleStageType::Event, 1, 5, std::to_underlying(KrsEventStageType::Date), 1});

        // Twice the 77 HP in the event's table.
        CHECK(battle.model.enemyList.at(0)->hp() == 154);
        CHECK(battle.model.cardDataList[0]->hp() == hp);
        // The report leaves the event's bonus out, so it is 1000 in both rounds.
        CHECK(QuestAnalyticsUtil::GetAnalyticsBattleParamsForEnd(1, battle.model)[0].cardHp1 == 1000);
    }
}

TEST_CASE("no battle is set up from tables that lack something")
{
    // Tables may lack a row, or have one that cannot be used: in "1|x" the first enemy is fine,
    // and the unreadable second one still stops the set-up.
    const std::pair<std::string, std::string> faults[] = {
        {"/battle/love/member/1", "[]"},
        {"/battle/love/member/1", R"([{"id": 1, "enemyId": "1|x"}])"},
        {"/battle/enemy", "[]"},
        {"/battle/enemyactiveskill", "[]"},
        {"/battle/ingamemember", "[]"},
        {"/card/ingamemember", "[]"},
        {"/card/activeskill", "[]"},
        {"/card/activeskill", R"([{"id": 1, "skillType1": 9901, "skillEffectSubSize1": "30|0"}])"},
    };
    for (const auto& fault : faults)
    {
        CAPTURE(fault.first);
        // Lays down the full set again, so a round has its own fault and not those of earlier
        // rounds.
        UseSmallWorld({fault});
        UseParty({{.cardId = 1}});
        CHECK_THROWS_AS(BattleByRules{smallStage}, std::runtime_error);
    }
}

TEST_CASE("the server is told the deck's filled slots, and how often each skill was used")
{
    UseSmallWorld({{"/card/activeskill", R"([
        {"id": 1, "skillType1": 101, "skillMainTarget1": 1, "skillEffectSize1": 100},
        {"id": 2, "sp": 50, "skillType1": 102, "skillMainTarget1": 1},
        {"id": 3, "sp": 2, "skillType1": 102, "skillMainTarget1": 1}])"}});
    // The gap comes first on purpose: the report counts filled slots, so the card in the second
    // slot becomes number 1 and the borrowed one number 2.
    UseParty({{},
              {.cardId = 1, .activeSkillIds = {2, 3}, .accessories = {{{}, 7, 1}, {{}, 7, 12}}},
              {.cardId = 1, .supporter = true}});
    BattleByRules battle(smallStage);
    battle.PlayOnAuto();

    const AnalyticsBattleParams end = QuestAnalyticsUtil::GetAnalyticsBattleParamsForEnd(1, battle.model).at(0);
    CHECK(end.autoFlg);
    // Two accessories add 100 HP and 20 attack each: 1000 + 200 and 1000 + 40. The third place has
    // no card and reports 0.
    CHECK(std::vector{end.cardHp1, end.cardAtk1, end.cardDef1, end.cardHp2, end.cardHp3} ==
          std::vector{1200, 1040, 400, 1000, 0});
    CHECK(end.accesoryInfo1 == "7-1,7-12");
    // Counts follow the order of the card's skills: the one for 50 SP went unused, the one for 2
    // SP was used once.
    CHECK(end.cardSkillUsage1 == "0,1");
    CHECK(end.cardSkillUsage2 == "");
    const AnalyticsBattleParams skip = QuestAnalyticsUtil::GetAnalyticsBattleParamsForSkip(1).at(0);
    CHECK(!skip.autoFlg);
    // A skipped battle was not fought, so the skills are listed with zero uses.
    CHECK(skip.cardSkillUsage1 == "0,0");
}

TEST_CASE("the tutorial's battle fetches fewer movies than others")
{
    UseSmallWorld({
        {"/card/image", R"([{"id": 0, "image": "c"}])"},
        {"/battle/enemy",
         R"([{"id": 1, "memberId": 9, "action": 1, "enemyHp": 1, "costume": "a", "stopperMovie": "0"}])"},
        {"/battle/ingamemember",
         R"([{"id": 1, "missCostume": "m", "criticalCostume": "m", "weakCriticalCostume": "w"}])"},
    });
    UseParty({{.cardId = 1}}, true);
    // Of the cut-ins "21|22" just the first is fetched, and the costume m for a miss or a critical
    // hit is left out.
    CHECK(BattleAssets::Of(BattleByRules(smallStage).model).movies ==
          std::set<std::string>{"raw/movie/9/s/a_mp4", "raw/movie/9/s/w_mp4", "raw/movie/ingame/skillcutin/21_mp4"});

    UseParty({{.cardId = 1}});
    const BattleAssets assets = BattleAssets::Of(BattleByRules(smallStage).model);
    // Both cut-ins, and two movies for each of the costumes a, m and w. The costume m is named
    // twice in the table but counts once, as movies is a set.
    CHECK(assets.movies.size() == 2 + 3 * 2);
    CHECK(CollectionExtensions::Contains(assets.bundles, "misc/textures/101_bg/ingame/7_jpg"));
    CHECK(CollectionExtensions::Contains(assets.bundles, "misc/textures/02_card/m/c_jpg"));
}

TEST_CASE("cells are read as far as they make sense")
{
    using Util = QuestInGameUtil;
    // Text, empty parts and numbers too large for an int are dropped; spaces around a number do no
    // harm.
    CHECK(Util::CreateIntListFromString("3|x|| -5 |99999999999", false) == std::vector{3, -5});
    // The second argument tells whether zeros are dropped too.
    CHECK(Util::CreateIntListFromString("0", true).empty());
    CHECK(Util::CreateIntListFromString("0", false) == std::vector{0});
    // An unreadable part leaves an empty list in its place, so the parts after it keep their
    // positions.
    CHECK(Util::CreateSkillListFromString("1-2|x|3") == std::vector<std::vector<int>>{{1, 2}, {}, {3}});
    CHECK(Util::CreateSkillListFromString("").empty());
    CHECK(Util::StrToPercentage("150", 1) == 1.5f);
    // Zero counts as not given and yields the fallback, here 1, instead of 0%.
    CHECK(Util::StrToPercentage("0", 1) == 1);
}
