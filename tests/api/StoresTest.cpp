/*
 * Checks the stores that hold a player's data: test rows are parsed from JSON, passed to a store's
 * update method, and then read back through its lookups. A fixture supplies small master tables
 * and a game clock that the tests move by hand, and it empties the shared stores before each test.
 * Some tests build a store of their own, while those whose lookups reach across stores use the
 * shared instances from Store<T>(). Where one store's answer depends on another, such as gacha
 * offers on draw counts, the test fills the other one first. Many inputs sit exactly on a limit,
 * so moving the start time changes what they prove.
 */
#include "api/localsave/LocalSaveCardListBadge.h"
#include "api/userdata/StaminaUtil.h"
#include "api/userdata/StoryRelease.h"
#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserBadge.h"
#include "api/userdata/UserBattleMaterialCounter.h"
#include "api/userdata/UserBoyfriend.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserCardStorage.h"
#include "api/userdata/UserChallenge.h"
#include "api/userdata/UserCurrency.h"
#include "api/userdata/UserDeck.h"
#include "api/userdata/UserGacha.h"
#include "api/userdata/UserGachaCount.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserItem.h"
#include "api/userdata/UserLoveRoute.h"
#include "api/userdata/UserQuestStatus.h"
#include "api/userdata/UserRecovery.h"
#include "api/userdata/UserShopExchangeItemCounter.h"
#include "api/userdata/UserSupporter.h"
#include "api/userdata/UserTicket.h"
#include "api/userdata/UserVoice.h"
#include "core/util/Constants.h"
#include "core/util/GameClock.h"
#include "core/util/YarboEnum.h"
#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "engine/base/Wait.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardActiveskill.h"
#include "masterdata/tables/CardPassiveskill.h"
#include "tests/MasterTables.h"
#include "tests/core/SaveFolder.h"

#include <doctest/doctest.h>

namespace
{
/// Rows from their JSON, as answers bring them.
template<class T>
Rows<T> List(std::initializer_list<std::string_view> rows)
{
    // ReadJson returns an error text that is empty on success, so a typing mistake in a test row
    // stops the test here instead of showing up later as a wrong result.
    Rows<T> list;
    for (const std::string_view json : rows)
    {
        T row;
        REQUIRE(ReadJson(json, row) == "");
        list.push_back(MakeRow(std::move(row)));
    }
    return list;
}

// Gives each test the same world: a save folder, master tables keyed by path, and a clock that
// reads the member now. A test moves time by assigning now, and the stores see it at their next
// look at GameClock.
struct StoresFixture
{
    SaveFolder saves;
    // The ids link the tables: card 1 belongs to member 101 and names skills 11 to 13 and 21 to
    // 24, while gacha 4 sells for ticket 5. Gacha 6 is a beginner gacha without a detail table on
    // purpose. The day switches at 4 o'clock, which matters to the draw counts.
    MasterTables tables{{
        {"/user/level", R"([{"id":1,"maxStamina":20}])"},
        {"/stamina", R"([{"id":1,"recoveryPerHour":12}])"},
        {"/constant", R"([{"id":2,"name":"DATE_SWITCH_HOUR_0000","value":"4"},
                           {"id":30,"name":"DECK_DEFAULT_NAME","value":"Deck "},
                           {"id":8},{"id":9},{"id":10},{"id":11}])"},
        {"/member", R"([{"id":101,"name":"Haru"}])"},
        {"/boyfriend/member/101",
         R"([{"id":12,"startAt":"2024-01-01 00:00:00","endAt":"2024-01-31 00:00:00"},
             {"id":13,"startAt":"2024-01-01 00:00:00","endAt":"2024-05-02 12:00:00"}])"},
        {"/card",
         R"([{"id":1,"memberId":101,"activeLevelSkillId":"1-11|20-12","activeEvolveSkillId":"1-13",
              "passiveLevelSkillId":"10-21|30-22","passiveEvolveSkillId":"1-23|2-24",
              "imageLevelId":"1-31|50-32","imageEvolveId":"1-33"},
             {"id":2,"memberId":102,"passiveLevelSkillId":"0"}])"},
        {"/card/activeskill", R"([{"id":11},{"id":12},{"id":13}])"},
        {"/card/passiveskill", R"([{"id":21},{"id":22},{"id":23},{"id":24}])"},
        {"/accessory",
         R"([{"id":7,"rarity":1,"growthType":1,"hpMin":10,"hpMax":20,"attackMin":5,"attackMax":7,"guardMin":1,"guardMax":1}])"},
        {"/accessory/growth", R"([{"id":1,"range1":20,"range2":20,"range3":20,"range4":20,"range5":20}])"},
        {"/accessory/maxlevel", R"([{"id":1,"rarity":1,"value":40}])"},
        {"/gacha", R"([{"id":1,"type":"Common","name":"One"},{"id":2,"type":"Step","name":"Steps"},
                       {"id":3,"type":"Loopstep","name":"Loop"},{"id":4,"type":"Choice","name":"Choice"},
                       {"id":5,"type":"Beginner"},{"id":6,"type":"Beginner"},{"id":7,"type":"Tutorial"}])"},
        {"/gacha/common/1", R"([{"id":11,"times":10,"isPaid":1,"price":100,"numberLimit":1}])"},
        {"/gacha/step/2", R"([{"id":21,"times":10,"isPaid":1,"step":1},{"id":22,"times":10,"isPaid":1,"step":2}])"},
        {"/gacha/loopstep/3", R"([{"id":31,"times":10,"isPaid":1,"step":1},{"id":32,"times":10,"isPaid":1,"step":2}])"},
        {"/gacha/choice/4", R"([{"id":41,"ticketId":5}])"},
        {"/gacha/beginner/5", R"([{"id":51,"numberLimit":1},{"id":52,"numberLimit":2}])"},
        {"/gacha/tutorial/7", R"([{"id":71,"times":10,"isPaid":1},{"id":72,"times":1}])"},
        {"/ticket", R"([{"id":5,"name":"Ticket"}])"},
    }};
    // Noon is the reference for the times in the rows: boyfriend title 13 ends at this very
    // second, and the stamina cases count back from it.
    DateTime now{2024, 5, 2, 12};

    StoresFixture()
    {
        // The function holds a pointer to this fixture, so it must not outlive it; the destructor
        // takes it away again.
        GameClock::source = [this] { return now; };
        // The stores are shared by the whole test program, so rows of an earlier test would
        // otherwise still be there.
        ServerData::Reset();
    }
    ~StoresFixture() { GameClock::source = nullptr; }
};
} // namespace

// Each case starts from items 4 and 1, in that order. Merging keeps a known row at its place and
// appends a new one, so {1:2, 2:5} gives 4, 1, 2. With the flag set, the incoming list is the
// whole truth, and an empty one leaves nothing.
TEST_CASE_FIXTURE(StoresFixture, "Rows are merged, or replaced by a complete list")
{
    const auto oldA = R"({"userId":"u","itemId":1,"number":1})";
    const auto newA = R"({"userId":"u","itemId":1,"number":2})";
    const auto b = R"({"userId":"u","itemId":2,"number":5})";
    const auto d = R"({"userId":"u","itemId":4,"number":9})";
    struct Case
    {
        const char* name;
        Rows<UserItemModel> list;
        bool clear;
        std::vector<std::pair<int, int>> left; // item and number
    };
    for (const Case& one : std::vector<Case>{
             {"merge", List<UserItemModel>({newA, b}), false, {{4, 9}, {1, 2}, {2, 5}}},
             {"complete", List<UserItemModel>({newA}), true, {{1, 2}}},
             {"nothing new", {}, false, {{4, 9}, {1, 1}}},
             {"nothing left", {}, true, {}},
         })
    {
        CAPTURE(one.name);
        UserItem items;
        items.Update(List<UserItemModel>({d, oldA}), false);
        // Taken before the second update to show that a changed row is replaced by a new object
        // and not written into.
        const auto held = items.GetByMasterId(1);
        items.Update(one.list, one.clear);

        std::vector<std::pair<int, int>> left;
        for (const auto& item : items.All())
            left.emplace_back(item->itemId, item->number);
        CHECK(left == one.left);
        CHECK(held->number == 1); // whoever holds a row keeps what it said
    }
}

TEST_CASE_FIXTURE(StoresFixture, "Removed rows are gone for every lookup")
{
    // Ids are joined with #, and here the last three parts are stage, spot and deck number, as in
    // 0#10#2#1. The first part is 0 for these rows, which give no value for it. Two rows share
    // stage 10 and spot 2 and differ only in the deck.
    UserQuestStatus quests;
    quests.Update(List<UserQuestStatusModel>({R"({"stageId":10,"spotId":2,"deckNo":1})",
                                              R"({"stageId":10,"spotId":2,"deckNo":2,"status":1})",
                                              R"({"stageId":11,"spotId":2,"deckNo":3})"}),
                  true);
    // Two rows match spot 2 and stage 10, and the earlier one is returned. After its removal the
    // other still has status 1, so the stage goes on counting as being played.
    CHECK(quests.GetQuestStatus(2, 10)->deckNo == 1);
    CHECK(quests.GetPlayingQuestStatus()->deckNo == 2);
    // An id that the store does not hold is passed over, and the known one beside it is still
    // removed.
    quests.RemoveByIds(std::vector<std::string>{"0#10#2#1", "unknown"});
    CHECK(quests.GetById("0#10#2#1") == nullptr);
    CHECK(quests.GetById("0#11#2#3")->deckNo == 3);
    CHECK(quests.All().size() == 2);
    CHECK(quests.IsPlaying(2, 10));
}

TEST_CASE_FIXTURE(StoresFixture, "What a complete list removes differs between stores")
{
    // For tickets the flag does not drop what the list leaves out: ticket 5 keeps its count
    // although the second list names only ticket 6.
    UserTicket tickets;
    tickets.Update(List<UserTicketModel>({R"({"ticketId":5,"number":1})"}), true);
    tickets.Update(List<UserTicketModel>({R"({"ticketId":6,"number":1})"}), true);
    CHECK(tickets.GetUserTicketCount(5) == 1);

    UserShopExchangeItemCounter exchanges;
    exchanges.Update(List<UserExchangeCounterModel>({R"({"exchangeId":3,"exchangeItemId":7,"exchangeCount":2})"}),
                     true);
    // The rows go, but the count per exchange and item stays, so GetTimes and All disagree from
    // here on.
    exchanges.Update({}, true);
    CHECK(exchanges.GetTimes(3, 7) == 2);
    CHECK(exchanges.All().empty());

    UserRecovery recoveries;
    recoveries.Update(List<UserRecoveryModel>({R"({"recoveryId":1,"number":4})"}), false);
    recoveries.Update({}, false);
    CHECK(recoveries.GetCount(1) == 4);
    recoveries.Update({}, true);
    CHECK(recoveries.GetCount(1) == 0);

    UserCard cards;
    cards.Update(List<UserCardModel>({R"({"userCardId":"a","cardId":1})"}), false);
    // An empty list with the flag set does not take the cards away; TopInitCardList is the call
    // that does replace them.
    cards.Update({}, true);
    CHECK(cards.All().size() == 1);
    cards.TopInitCardList({});
    CHECK(cards.All().empty());

    StoryRelease stories;
    stories.Update(List<StoryReleaseModel>({R"({"storyPartId":1})"}), false);
    // Here an empty list means no change, yet a list with rows puts its own part at the front even
    // though the flag is false both times.
    stories.Update({}, false);
    CHECK(stories.All().size() == 1);
    stories.Update(List<StoryReleaseModel>({R"({"storyPartId":2})"}), false);
    CHECK(stories.All().front()->storyPartId == 2);
}

TEST_CASE_FIXTURE(StoresFixture, "Reset forgets the player everywhere and keeps references good")
{
    // The reference is taken before the reset and used after it, so ServerData::Reset has to clear
    // the stores in place and must not create new ones.
    auto& boyfriends = Store<UserBoyfriend>();
    boyfriends.Update({.boyfriendMembers = {"12-101"}});
    Store<UserItem>().Update(List<UserItemModel>({R"({"itemId":1,"number":2})"}), false);
    Store<UserCurrency>().UpdateCurrency(List<UserCurrencyModel>({R"({"currencyId":101001,"paid":1,"free":2})"}));
    ServerData::Reset();
    CHECK(boyfriends.GetList(101).empty());
    CHECK(Store<UserItem>().All().empty());
    CHECK(Store<UserCurrency>().GetTotalCurrency() == 3); // shown until the next answer
}

TEST_CASE_FIXTURE(StoresFixture, "A card can be compared with what it was before the last answer")
{
    auto& cards = Store<UserCard>();
    cards.Update(List<UserCardModel>({R"({"userCardId":"a","cardId":1,"level":3})"}), false);
    // The first answer has nothing before it, so there is no former card to compare with.
    CHECK(cards.GetPrevCardByCardId(1) == nullptr);
    cards.Update(List<UserCardModel>({R"({"userCardId":"a","cardId":1,"level":5})"}), false);
    CHECK(cards.GetPrevCardByCardId(1)->level == 3);
    // This answer brings only card 2, yet the former level of card 1 moves from 3 to 5. The former
    // state is that of the whole store before the last answer, not of the rows that the answer
    // changed.
    cards.Update(List<UserCardModel>({R"({"userCardId":"b","cardId":2})"}), false);
    CHECK(cards.GetPrevCardByCardId(1)->level == 5);
}

TEST_CASE_FIXTURE(StoresFixture, "Cards that are no longer new need not be remembered as seen")
{
    // The badge record is not one of the stores that the fixture resets, so the test clears it
    // before and after its own use.
    LocalSaveCardListBadge::Reset();
    auto& badge = LocalSaveCardListBadge::Instance();
    badge.readCardIds = {1, 2, 3};
    // The limit is 24 hours and includes its end: at noon on 2 May, card 1 is exactly a day old
    // and is forgotten, while card 2 is one second younger and stays. Id 3 stays too, as no card
    // row came for it.
    Store<UserCard>().Update(
        List<UserCardModel>({R"({"userCardId":"a","cardId":1,"createdAt":"2024-05-01 12:00:00"})",
                             R"({"userCardId":"b","cardId":2,"createdAt":"2024-05-01 12:00:01"})"}),
        false);
    CHECK(badge.readCardIds == std::vector{2, 3});
    LocalSaveCardListBadge::Reset();
}

TEST_CASE_FIXTURE(StoresFixture, "A card's skills, images and accessories follow its level and rank")
{
    auto& cards = Store<UserCard>();
    Store<UserAccessory>().Update(List<UserAccessoryModel>({R"({"userAccessoryId":"x","accessoryId":7,"level":9})"}));
    cards.Update(List<UserCardModel>({R"({"userCardId":"a","cardId":1,"level":20,"evolve":1,"activeSkillIds":[13,99,11],
                                          "userAccessoryIds":["x",""]})",
                                      R"({"userCardId":"b","cardId":2,"userAccessoryIds":["x"]})"}),
                 false);
    // Skill lists are written as threshold-id pairs. At level 20, "10-21|30-22" releases 21 but
    // not 22, and at rank 1, "1-23|2-24" releases 23 but not 24. Card 2 has "0", which names no
    // skill.
    std::vector<int> passive;
    for (const auto& skill : cards.GetPassiveSkill(1))
        passive.push_back(skill.skill->id);
    CHECK(passive == std::vector{21, 23});
    CHECK(cards.GetPassiveSkill(2).empty());

    // Active skills follow the ids in the player's row, in that order. Id 99 has no master row but
    // keeps its slot with a null skill, so callers must check for null and positions stay aligned.
    const auto active = cards.GetActiveSkill(1);
    REQUIRE(active.size() == 3);
    CHECK(active[0].skill->id == 13);
    CHECK(active[1].skill == nullptr);
    CHECK(active[2].skill->id == 11);

    // Images use the same pairs: level 20 reaches "1-31" but not "50-32", and rank 1 reaches
    // "1-33".
    CHECK(cards.GetReleasedImage(1) == std::vector{31, 33});
    CHECK(cards.GetUserCardAccessoryId(1, 0) == "x");
    // Card 2 lists one accessory, so asking for its second slot gives an empty id instead of
    // reading past the end.
    CHECK(cards.GetUserCardAccessoryId(2, 1) == "");
    // Level 9 of at most 40 is 22.5%, since the five growth ranges have equal shares. Health is 10
    // + 2.25, given as 12, and attack is 5 + 0.45, given as 5. The empty second slot adds nothing,
    // and a card the player does not hold has a status of zero.
    CHECK(cards.GetCardAccessoryStatus(1).hp == 12); // 22.5% of 10 more
    CHECK(cards.GetCardAccessoryStatus(1).attack == 5);
    CHECK(cards.GetCardAccessoryStatus(3).hp == 0);
    CHECK(cards.FindAllByMemberId(101).size() == 1);

    auto& decks = Store<UserDeck>();
    // A card id that the player no longer holds keeps its place in the deck with a null userCard,
    // so the later cards do not move up.
    decks.Update(List<UserDeckModel>({R"({"deckNo":1,"userCardIds":["a","gone"]})"}), true);
    CHECK(decks.GetCardDataList(1)[0].card->id == 1);
    CHECK(decks.GetCardDataList(1)[1].userCard == nullptr);
    CHECK(decks.GetByDeckNo(4)->name == "Deck 4");
    CHECK(decks.GetById(4) == nullptr);
}

// Two kinds of day are at work. Support and battle material counts change at midnight, while gacha
// draws change at the switch hour of 4.
TEST_CASE_FIXTURE(StoresFixture, "Daily counts start again on another day")
{
    UserSupporter supporters;
    // The first time lies before 4 o'clock on the same date and still counts as today. The second
    // has the same day of the month but another month, so comparing day numbers alone would fail.
    // An empty time counts as another day.
    for (const auto& [resetAt, left] : {std::pair("2024-05-02 00:00:00", 1), {"2024-04-02 00:00:00", 0}, {"", 0}})
    {
        supporters.UpdateUserBattleSupportCounter({.userId = "u", .supportUserIds = {"friend"}, .resetAt = resetAt});
        CHECK(supporters.userBattleSupportCounter.supportUserIds.size() == left);
    }

    UserBattleMaterialCounter quests;
    quests.UpdateAndResetCountIfDayHasChanged(
        List<UserBattleMaterialCounterModel>({R"({"questId":1,"clearCount":3,"resetAt":"2024-05-02 01:00:00"})"}));
    CHECK(quests.GetByMasterId(1)->clearCount == 3);
    // Midnight is enough here, four hours before the switch hour. The row remains and only its
    // count goes to 0.
    now = DateTime(2024, 5, 3);
    quests.UpdateAndResetCountIfDayHasChanged();
    CHECK(quests.GetByMasterId(1)->clearCount == 0);
    CHECK(quests.All().size() == 1);

    UserGachaCount draws;
    draws.Update(List<UserGachaCountModel>(
                     {R"({"gachaId":1,"gachaDetailId":11,"drawCount":1,"resetAt":"2024-05-01 04:00:00"})"}),
                 false);
    // The draw was counted from 4:00 on 1 May, so 3:59:59 on the next date still belongs to the
    // same game day, and one second later the daily count is 0. With false as the last argument
    // the day is ignored and the draw still counts.
    now = DateTime(2024, 5, 2, 3, 59, 59);
    CHECK(draws.GetUserGachaDrawCount(1, 11, true) == 1);
    now = DateTime(2024, 5, 2, 4);
    CHECK(draws.GetUserGachaDrawCount(1, 11, true) == 0);
    CHECK(draws.GetUserGachaDrawCount(1, 11, false) == 1);
}

TEST_CASE_FIXTURE(StoresFixture, "A gacha offers the player's next step and hides what is sold out")
{
    auto& gachas = Store<UserGacha>();
    // Gacha 99 has no master row and is left out, which is why five listed ids give four gachas.
    const auto listed =
        List<UserGachaModel>({R"({"id":1})", R"({"id":2})", R"({"id":3})", R"({"id":4})", R"({"id":99})"});
    // Counts go in before the gachas, because the list of offers is worked out from them. They are
    // merged, so each call adds to the draws of the calls before it.
    const auto draw = [&](std::initializer_list<std::string_view> counts)
    {
        Store<UserGachaCount>().Update(List<UserGachaCountModel>(counts), false);
        gachas.Update(listed, true);
    };
    // Finds the id of the draw behind the paid button for several draws at once; in the step
    // gachas this shows which step the player is on.
    const auto offered = [&](int gachaId)
    { return gachas.GetGachaDetail(gachaId, GachaButtonType::MULTI_PAID)->detailId; };

    draw({});
    CHECK(gachas.UserGachaModels().size() == 4);
    CHECK(offered(2) == 21);
    CHECK(gachas.GetGachaDetail(4, 41)->name == "Ticket");
    CHECK(gachas.GetGachaDetail(4, 41)->ConsumeRewardTypeId() == 7);

    draw({R"({"gachaId":1,"gachaDetailId":11,"drawCount":1})", R"({"gachaId":2,"gachaDetailId":21,"drawCount":1})",
          R"({"gachaId":3,"gachaDetailId":31,"drawCount":1})"});
    // Gacha 1 has a single draw with a limit of 1, and that has been used, so the whole gacha
    // disappears from the list.
    CHECK(gachas.UserGachaModels().size() == 3);
    CHECK(offered(2) == 22);
    CHECK(offered(3) == 32);

    draw({R"({"gachaId":2,"gachaDetailId":22,"drawCount":1})", R"({"gachaId":3,"gachaDetailId":32,"drawCount":1})"});
    CHECK(offered(2) == 22); // the last step repeats
    CHECK(offered(3) == 31); // the loop begins again
}

TEST_CASE_FIXTURE(StoresFixture, "Draws that are only for beginners get used up")
{
    // A beginner gacha is done when each of its draws has reached its own limit: 51 needs one draw
    // and 52 needs two. One draw of each is therefore not enough. Gacha 1 is of another type and
    // is never done in this sense.
    auto& counts = Store<UserGachaCount>();
    const auto draw = [&counts](std::string_view count) { counts.Update(List<UserGachaCountModel>({count}), false); };
    draw(R"({"gachaId":5,"gachaDetailId":51,"drawCount":1})");
    CHECK_FALSE(counts.IsBeginnerGachaDone(5));
    draw(R"({"gachaId":5,"gachaDetailId":52,"drawCount":1})");
    CHECK_FALSE(counts.IsBeginnerGachaDone(5));
    draw(R"({"gachaId":5,"gachaDetailId":52,"drawCount":2})");
    CHECK(counts.IsBeginnerGachaDone(5));
    CHECK(counts.IsBeginnerGachaDone(6)); // has nothing to draw
    CHECK_FALSE(counts.IsBeginnerGachaDone(1));

    draw(R"({"gachaId":7,"gachaDetailId":71,"drawCount":1})");
    Store<UserGacha>().Update(List<UserGachaModel>({R"({"id":7})"}), true);
    // Draw 71 has been used once and is no longer offered, which leaves 72 alone. The size is
    // required first because front() on an empty list is not allowed.
    REQUIRE(Store<UserGacha>().GetGachaDetails(7)->size() == 1);
    CHECK(Store<UserGacha>().GetGachaDetails(7)->front().detailId == 72);
}

// With 12 points an hour, one point takes 300 seconds, and level 1 allows 20 points. An update
// credits what has fallen due since staminaRecoveredAt and moves that time forward to match.
TEST_CASE_FIXTURE(StoresFixture, "Stamina recovers with the game clock")
{
    struct Case
    {
        const char* name;
        int stamina;
        const char* recoveredAt;
        int now;
        const char* nowRecoveredAt;
    };
    for (const Case& one : {
             // 1000 seconds have passed: 900 of them give 3 points, and the time moves on by just
             // those 900, so the other 100 count towards the next point.
             Case{"the rest counts for the next point", 10, "2024-05-02 11:43:20", 13, "2024-05-02 11:58:20"},
             Case{"it stops at the most", 19, "2024-05-02 11:43:20", 20, "2024-05-02 12:00:00"},
             Case{"nothing due", 10, "2024-05-02 11:56:00", 10, "2024-05-02 11:56:00"},
             Case{"more than the most stays", 25, "2024-05-02 01:00:00", 25, "2024-05-02 01:00:00"},
         })
    {
        CAPTURE(one.name);
        UserModel user;
        user.id = "u";
        user.level = 1;
        user.stamina = one.stamina;
        user.staminaRecoveredAt = one.recoveredAt;
        Store<UserInfo>().Update(user);
        CHECK(Store<UserInfo>().StaminaCount.Get() == one.now);
        CHECK(Store<UserInfo>().user->staminaRecoveredAt == one.nowRecoveredAt);
    }
    // The game clock goes to 12:05 and then 12:09, exactly 300 seconds after the recovery time in
    // the row. No new answer arrives: advancing the engine clock by just over a second and
    // resuming the waiting tasks makes the store count the point itself.
    now = now.AddSeconds(300);
    Store<UserInfo>().Update({.id = "u", .level = 1, .stamina = 3, .staminaRecoveredAt = "2024-05-02 12:04:00"});
    now = now.AddSeconds(240);
    Clock::Advance(1.01f);
    FrameWait::ResumeReady();
    CHECK(Store<UserInfo>().StaminaCount.Get() == 4);

    // With 299.6 seconds to go, the remaining time is given as 299 whole seconds. Reaching 20 from
    // 4 takes 16 points: 15 full waits of 300 seconds and the one already running.
    now = StaminaUtil::GetLastStaminaRecoveryTime() + std::chrono::milliseconds(400);
    CHECK(StaminaUtil::GetStaminaRecoveryRemainingTime() == 299);
    CHECK(StaminaUtil::GetStaminaAllRecoveryRemainingTime() == 15 * 300 + 299);
}

TEST_CASE_FIXTURE(StoresFixture, "The former record of the player is that of the last answer")
{
    auto& info = Store<UserInfo>();
    // Experience serves as a mark for telling the records apart, and -1 stands for no former
    // record.
    const auto update = [&info](int level)
    {
        info.Update({.id = "u", .level = 1, .experience = level, .stamina = 20});
        return info.prevUser ? info.prevUser->experience : -1;
    };
    // A record without an id is not taken as a player.
    info.Update({});
    CHECK(info.user == nullptr);
    CHECK(update(1) == -1);
    Clock::Advance(2);
    CHECK(update(2) == 1);
    // Updates 0.3 seconds apart count as one answer, so the former record stays at 1 and does not
    // become 2. After two more seconds the next update is a new answer, and its former record is
    // 3. This goes by the engine clock, not by now.
    Clock::Advance(0.3f);
    CHECK(update(3) == 1);
    Clock::Advance(2);
    CHECK(update(4) == 3);
}

TEST_CASE_FIXTURE(StoresFixture, "How many the player holds of a reward")
{
    // The number of a card reward is the stored count plus the card itself if held: card 1 gives 3
    // + 1, card 2 only the one held, card 3 only the three stored, and card 4 gives 0.
    Store<UserCardStorage>().Update(
        List<UserCardStorageModel>({R"({"cardId":1,"number":3})", R"({"cardId":3,"number":3})"}), false);
    Store<UserCard>().Update(
        List<UserCardModel>({R"({"userCardId":"a","cardId":1})", R"({"userCardId":"b","cardId":2})"}), false);
    const auto card = static_cast<int>(Constants::RewardType::CARD);
    CHECK(UserInfo::GetUserRewardNumber(card, 1) == 4);
    CHECK(UserInfo::GetUserRewardNumber(card, 2) == 1);
    CHECK(UserInfo::GetUserRewardNumber(card, 3) == 3);
    CHECK(UserInfo::GetUserRewardNumber(card, 4) == 0);
}

TEST_CASE_FIXTURE(StoresFixture, "A boyfriend title counts while its period holds")
{
    UserBoyfriend boyfriends;
    // Entries are written as title-member. Title 99 is not in the table of member 101, "12-555"
    // belongs to another member, and text that does not fit the form is skipped without harm to
    // the others.
    boyfriends.Update({.boyfriendMembers = {"12-101", "13-101", "99-101", "12-555", "nonsense"}});
    CHECK(boyfriends.GetList(101) == std::vector{12, 13});
    // GetList also names title 12, which ended in January, but only a title within its period is
    // valid. Title 13 ends at noon and still holds in that second; one second later the answer is
    // 0.
    CHECK(boyfriends.GetBoyfriendMemberIdIfValidTerm(101) == 13);
    now = now.AddSeconds(1);
    CHECK(boyfriends.GetBoyfriendMemberIdIfValidTerm(101) == 0);
    // The new list replaces the old one, so title 12 is gone.
    boyfriends.Update({.boyfriendMembers = {"13-101"}});
    CHECK(boyfriends.GetList(101) == std::vector{13});
}

TEST_CASE_FIXTURE(StoresFixture, "Key talks of earlier routes are read")
{
    UserLoveRoute routes;
    routes.Update(List<UserLoveRouteModel>({R"({"memberId":101,"releasedLoveRouteId":4,"readKeytalkIds":[8]})"}));
    // Route 3 lies before the released route 4, so its talks count as read whatever their id. On
    // route 4 itself the id must be in readKeytalkIds, and a member without a row has read
    // nothing.
    CHECK(routes.IsKeyTalkRead(101, 3, 1));
    CHECK(routes.IsKeyTalkRead(101, 4, 8));
    CHECK_FALSE(routes.IsKeyTalkRead(101, 4, 9));
    CHECK_FALSE(routes.IsKeyTalkRead(102, 1, 1));
}

TEST_CASE_FIXTURE(StoresFixture, "Challenge progress is merged by challenge, and missing counts read as none")
{
    UserChallenge challenges;
    // Both questions are asked before any answer has arrived, and must give zero and false then.
    CHECK(challenges.GetReceivableChallengeNum(ChallengeType::BEGINNER) == 0);
    CHECK_FALSE(challenges.IsReceivedCompleteReward(ChallengeType::DAILY));

    // A second UserChallenge serves as the carrier of the answer; its rows are merged into the
    // first by challenge id. Challenge 4 is absent from the second answer and keeps its place and
    // progress.
    UserChallenge answer;
    answer.user_challenge_achieve_daily = List<UserChallengeAchieveModel>(
        {R"({"challengeDailyId":4,"currentStep":1})", R"({"challengeDailyId":5,"currentStep":1})"});
    challenges.UpdateAchieve(answer);
    answer.user_challenge_achieve_daily =
        List<UserChallengeAchieveModel>({R"({"challengeDailyId":5,"currentStep":2})"});
    challenges.UpdateAchieve(answer);
    REQUIRE(challenges.user_challenge_achieve_daily.size() == 2);
    CHECK(challenges.user_challenge_achieve_daily[0]->GetChallengeId() == 4);
    CHECK(challenges.user_challenge_achieve_daily[1]->currentStep == 2);

    challenges.UpdateReceivable({.beginner = 2, .beginner_complete = 1});
    // The number includes the rewards for completing the whole set: 2 + 1.
    CHECK(challenges.GetReceivableChallengeNum(ChallengeType::BEGINNER) == 3);
}

TEST_CASE_FIXTURE(StoresFixture, "Badges are told of even when their count is the same")
{
    int notices = 0;
    const auto subscription =
        ServerObverver::UserBadge::ChallengeReceivable.SubscribeToChanges([&notices](const auto&) { notices++; });
    auto& badge = Store<UserBadge>();
    // Setting 0 twice notifies twice, so listeners may not assume that the value has changed. The
    // event challenge does not raise this notice, which keeps the count at 2.
    badge.SetChallengeReceivable(ChallengeType::DAILY, 0);
    badge.SetChallengeReceivable(ChallengeType::DAILY, 0);
    badge.SetChallengeReceivable(ChallengeType::EVENT_DAILY, 3);
    CHECK(notices == 2);
}
