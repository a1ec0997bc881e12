/*
 * Checks the rules around quests without a server: how cards are placed in a deck, how often a
 * stage can be skipped, which stages are open and which rank a score earns. The Quests fixture
 * supplies the master tables and a fixed day, and the tests put the player's own rows into the
 * stores. The rules read both, so a test changes a store or the day and asks again.
 */
#include "api/userdata/UserBattleMaterialCounter.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserItem.h"
#include "api/userdata/UserSupporter.h"
#include "core/util/GameClock.h"
#include "masterdata/tables/BattleMaterialQuestStage.h"
#include "quest/QuestStage.h"
#include "quest/deck/DeckMarks.h"
#include "quest/deck/DeckQuestUtil.h"
#include "quest/map/QuestDataUtil.h"
#include "quest/material/MaterialQuestUtil.h"
#include "tests/MasterTables.h"

namespace
{
struct Quests
{
    // The stores and the clock are global, so the fixture empties them before a test as well as
    // after it.
    Quests()
    {
        ServerData::Reset();
        SetDay("2030-05-04");
    }
    ~Quests()
    {
        ServerData::Reset();
        GameClock::source = nullptr;
    }
    // Sets the clock to noon of the given day; the day is captured by value because the clock
    // calls the function later.
    static void SetDay(const std::string& day)
    {
        GameClock::source = [day] { return DateTime::Parse(day + " 12:00:00").value(); };
    }

    // On 4 May both terms run and the one with priority 2 wins, so the limit is 9; on 6 May only
    // term 1 is left, with a limit of 3. The questId of the stages is the questKind of the quests,
    // 7, and not their id.
    const MasterTables tables{{
        {"/constant", R"([{"id": 29, "name": "DECK_SLOT_MAX_COUNT", "value": "3"},
                          {"id": 30, "name": "DECK_DEFAULT_NAME", "value": "deck"}])"},
        {"/battle/material/term", R"([
            {"id": 1, "startAt": "2030-01-01 00:00:00", "endAt": "2030-12-31 00:00:00", "priority": 1},
            {"id": 2, "startAt": "2030-05-01 00:00:00", "endAt": "2030-05-05 00:00:00", "priority": 2}])"},
        {"/battle/material/quest", R"([{"id": 1, "questKind": 7, "termId": 1, "numberLimit": 3},
                                       {"id": 2, "questKind": 7, "termId": 2, "numberLimit": 9}])"},
        {"/battle/material/quest/stage", R"([
            {"id": 21, "questId": 7, "attribute": 2, "difficulty": 1},
            {"id": 11, "questId": 7, "attribute": 1, "difficulty": 1, "stamina": 15, "skipticketId": 5},
            {"id": 12, "questId": 7, "attribute": 1, "difficulty": 2},
            {"id": 22, "questId": 7, "attribute": 2, "difficulty": 2}])"},
    }};
};
} // namespace

TEST_CASE_FIXTURE(Quests, "a card that is in the deck changes places, and no card stands beside its borrowed twin")
{
    using namespace DeckQuestUtil;
    // With the last argument false, a card already in the deck swaps with the slot it goes to,
    // even an empty one. With true, the own copy of the card is taken out and the card that was in
    // the slot does not move elsewhere: placing a in slot 2 leaves slots 0 and 1 empty. An empty
    // deck is first filled up to the 3 slots of the constant table.
    const UserDeckModel deck{.userCardIds = {"a", "", "c"}};
    CHECK(Place(deck, 1, "x", false) == Slots{"a", "x", "c"});
    CHECK(Place(deck, 0, "c", false) == Slots{"c", "", "a"});
    CHECK(Place(deck, 1, "c", false) == Slots{"a", "c", ""});
    CHECK(Place(deck, 2, "a", true) == Slots{"", "", "a"});
    CHECK(Place(deck, 2, "c", true) == deck.userCardIds);
    CHECK(Place({}, 2, "a", false) == Slots{"", "", "a"});

    Store<UserCard>().UpdateMap({MakeRow(UserCardModel{.userCardId = "a", .cardId = 1}),
                                 MakeRow(UserCardModel{.userCardId = "c", .cardId = 3})},
                                true);
    // Card 1 stands in slot 0 and would remain beside its twin. Card 3 stands in slot 2, the last
    // one, where the borrowed card may replace it.
    CHECK(!CanBorrow(deck, 1));
    CHECK(CanBorrow(deck, 3));
    const SupportersModel support{.support_user_card = {.cardId = 3}};
    CHECK(!CanPlace(0, 3, &support));
    CHECK(CanPlace(2, 3, &support));

    Store<UserDeck>().Update({MakeRow(UserDeckModel{.deckNo = 1, .userCardIds = deck.userCardIds})}, true);
    Node& cover = Node::Create("Cover", Tree::Root());
    auto& buttons = Node::Create("Buttons", Tree::Root()).Add<ActiveDeckButton>();
    buttons._questHideButtons = {&cover};
    // Deck 1 was stored above, so the cover is hidden; deck 2 does not exist and counts as
    // unorganized.
    buttons.ShowUnorganizedButton(0, 1);
    CHECK(!cover.IsActive());
    buttons.ShowUnorganizedButton(0, 2);
    CHECK(cover.IsActive());
    // The fixture does not touch the tree, so the nodes must be removed here.
    Tree::Clear();
}

TEST_CASE_FIXTURE(Quests, "skips are bounded by missions, stamina, tickets and the clears that the term leaves")
{
    const BattleInfo stage{.stageType = BattleStageType::Material, .battleId = 11};
    Store<UserItem>().Update({MakeRow(UserItemModel{.itemId = 5, .number = 4})}, true);
    Store<UserBattleMaterial>().Update(MakeRow(UserBattleMaterialModel{{}, "", 11, 1, 1, 0, 1}));
    // This row differs from the next one in a single 0, which alone forbids skipping.
    CHECK(QuestStage(stage).GetMaxSkipCount(50) == 0);

    Store<UserBattleMaterial>().Update(MakeRow(UserBattleMaterialModel{{}, "", 11, 1, 1, 1, 1}));
    // Stamina is the bound: 50 / 15 gives 3. With 500 it would allow 33, so the 4 tickets decide,
    // and after 7 of 9 clears only 2 remain.
    CHECK(QuestStage(stage).GetMaxSkipCount(50) == 3);
    CHECK(QuestStage(stage).GetMaxSkipCount(500) == 4);
    Store<UserBattleMaterialCounter>().Update({MakeRow(UserBattleMaterialCounterModel{.questId = 7, .clearCount = 7})},
                                              true);
    CHECK(QuestStage(stage).GetMaxSkipCount(500) == 2);

    SetDay("2030-05-06"); // the limit falls below what was cleared
    // The limit of 3 less 7 clears would be -4, so the count must stop at 0.
    CHECK(QuestStage(stage).GetRemainChallengeCount() == 0);
    CHECK(QuestStage(stage).GetMaxSkipCount(500) == 0);
    SetDay("2031-01-01");
    CHECK(MaterialQuestUtil::GetQuests().empty());
    CHECK(QuestStage(stage).GetMaxSkipCount(500) == 0);
}

TEST_CASE_FIXTURE(Quests, "stages stand hardest first, and open by the easier one of their own attribute")
{
    Store<UserBattleMaterial>().Update(MakeRow(UserBattleMaterialModel{.battleId = 11, .isFirstCleared = 1}));
    Store<UserBattleMaterial>().Update(MakeRow(UserBattleMaterialModel{.battleId = 21}));
    std::vector<std::pair<int, bool>> stages;
    for (const auto* stage : MaterialQuestUtil::GetStages(7))
        stages.emplace_back(stage->id, MaterialQuestUtil::IsReleasedBattle(stage->id));
    // The attributes stay together in rising order although the table mixes them. Stage 12 is open
    // because 11 has its first clear; 22 is shut because 21 was played but has none.
    CHECK(stages == std::vector<std::pair<int, bool>>{{12, true}, {11, true}, {22, false}, {21, true}});
}

TEST_CASE("a score that just reaches a rank has it")
{
    // The first element names std::pair because the type of the list cannot be deduced from bare
    // braces. A score of 999 reaches goodPt but not greatPt, hence rank 1.
    for (const auto [score, rank] : {std::pair(299, 0), {300, 1}, {999, 1}, {1000, 2}})
        CHECK(QuestDataUtil::GetClearRank({.goodPt = 300, .greatPt = 1000}, score) == rank);
}
