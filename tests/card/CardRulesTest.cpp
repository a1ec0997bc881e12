/*
 * Checks the rules behind the card screens: how stored copies are numbered, what a sale posts and
 * pays, which cells of the list are locked, what the detail view says and when an event adds to a
 * card. The fixture serves master rows as JSON and fills the global user stores, and the functions
 * under test look their rows up there instead of being handed them. Listed and Written turn whole
 * results into short strings, so that one comparison covers order, content and length.
 */
#include "api/userdata/EventKrsUserStatus.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserCardStorage.h"
#include "api/userdata/UserMedal.h"
#include "card/list/CardListComponent.h"
#include "card/storage/StoredCards.h"
#include "card/view/CardDetailUnit.h"
#include "tests/MasterTables.h"

namespace
{
/// The player owns the cards 1 (R, rank 1) and 2 (SSR, level 20) of member 7, and 3 (SSR) of member 8.
struct Cards
{
    // In the skill columns a pair gives the condition and then the skill: "20-1|21-2" opens
    // passive skill 1 at level 20 and skill 2 at level 21. Rarities 1 and 3 pay in the same medal,
    // 81, which the sale test needs.
    const MasterTables tables{{
        {"/card", R"([{"id": 1, "rarity": 1, "memberId": 7, "growthType": 1},
                      {"id": 2, "rarity": 3, "memberId": 7, "growthType": 1, "imageLevelId": "1-21",
                       "activeLevelSkillId": "1-1", "activeEvolveSkillId": "1-2",
                       "passiveLevelSkillId": "20-1|21-2", "passiveEvolveSkillId": "1-3"},
                      {"id": 3, "rarity": 3, "memberId": 8, "growthType": 1},
                      {"id": 4, "rarity": 2, "memberId": 8, "growthType": 1}])"},
        {"/card/rarity", R"([{"id": 1, "exchange": "8-81-1"}, {"id": 2, "exchange": "8-82-5"},
                             {"id": 3, "exchange": "8-81-30"}])"},
        {"/card/growth", R"([{"id": 1}])"},
        {"/card/level", R"([{"id": 1}])"},
        {"/card/maxlevel",
         R"([{"id": 1, "rarity": 3, "value": 30}, {"id": 2, "rarity": 3, "exceedStep": 1, "value": 50}])"},
        {"/card/activeskill", R"([{"id": 1}, {"id": 2}])"},
        {"/card/passiveskill", R"([{"id": 1}, {"id": 2}, {"id": 3}])"},
        {"/events", R"([{"id": 5, "type": "krs"}, {"id": 6, "type": "mes"}])"},
        {"/event/krs/5/special/cardparameter", R"([{"id": 1, "memberId": 7, "rarity": 1, "hpUp": 50},
                                                   {"id": 2, "memberId": 7, "rarity": 3, "hpUp": 900, "guardUp": 40},
                                                   {"id": 3, "memberId": 8, "rarity": 3, "hpUp": 700}])"},
    }};

    Cards()
    {
        // The stores outlive a test, so they are emptied both before filling and in the
        // destructor.
        ServerData::Reset();
        Store<UserCard>().UpdateMap(
            {MakeRow(UserCardModel{.userCardId = "a", .cardId = 1, .level = 1, .evolve = 1}),
             MakeRow(UserCardModel{.userCardId = "b", .cardId = 2, .level = 20, .activeSkillIds = {1}}),
             MakeRow(UserCardModel{.userCardId = "c", .cardId = 3, .level = 1})},
            true);
        // Six copies in all, given out of order on purpose of the listing test; card 4 has a row
        // but no copy and must not take an index.
        for (const auto [cardId, number] : {std::pair{1, 4}, {3, 1}, {4, 0}, {2, 1}})
            Store<UserCardStorage>().Update({MakeRow(UserCardStorageModel{.cardId = cardId, .number = number})}, false);
    }
    ~Cards() { ServerData::Reset(); }
};

/// "index:card" of each.
std::string Listed(const StoredCards::View& view)
{
    std::string text;
    for (const auto [index, cardId] : StoredCards::List(view))
        text += fmt::format("{}:{} ", index, cardId);
    return text;
}

/// "-" for an empty slot, else the skill, with "!" for a lock and "?" where it only tells its condition.
std::string Written(const std::vector<CardSkillUnit::CardSkillUnitParam>& rows)
{
    std::string text;
    for (const auto& row : rows)
        text += row.isNoneSetSkill ? "-"
                                   : fmt::format("{}{}", row.skillId,
                                                 !row.isLockSkill      ? ""
                                                 : row.enableLockImage ? "!"
                                                                       : "?");
    return text;
}
} // namespace

TEST_CASE_FIXTURE(Cards, "a stored copy keeps its index whatever is hidden, so a selection never moves to another card")
{
    CHECK(Listed({}) == "1:2 2:3 3:1 4:1 5:1 6:1 ");
    // Card 3 is alone in the list now and still has index 2.
    CHECK(Listed({.refine = {.memberList = {8}}}) == "2:3 ");
    // Copies that a card can still use to evolve are hidden. Card 1 stands at evolve 1 of 3, so
    // two of its four copies go and 5 and 6 remain; cards 2 and 3 stand at 0 and lose their single
    // copies.
    CHECK(Listed({.excludeEvolve = true}) == "5:1 6:1 ");
    // Unlike hiding, sorting does renumber: card 1 has the most copies and now starts at 1.
    CHECK(Listed({.sortType = CardSortType::NUM}) == "1:1 2:1 3:1 4:1 5:2 6:3 ");
}

TEST_CASE_FIXTURE(Cards, "a sale counts the copies of each card, and rarities that share a medal add up")
{
    // The picks are counted as given and not checked against the stock, which holds one copy of
    // card 2.
    const auto posted = StoredCards::ToSell({2, 1, 2});
    REQUIRE(posted.size() == 2);
    CHECK((posted[0].cardId == 2 && posted[0].quantity == 2 && posted[1].cardId == 1 && posted[1].quantity == 1));

    Store<UserMedal>().Update({MakeRow(UserMedalModel{.medalId = 81, .number = 100})}, false);
    const auto [r, sr, ssr] = StoredCards::MedalsFor({2, 1, 2});
    CHECK(std::tuple(r.before, r.gain, sr.before, sr.gain) == std::tuple(100, 1, 0, 0));
    // Card 1 pays 1 of medal 81 first, so the SSR sum starts from 101, not 100; two copies at 30
    // each make 60.
    CHECK(std::tuple(ssr.before, ssr.gain) == std::tuple(101, 60));
}

TEST_CASE_FIXTURE(Cards, "only other cards of a member in the deck are locked")
{
    const auto locked = [](std::vector<int> deck)
    {
        std::vector<int> ids{1, 2, 3};
        std::vector<int> result;
        for (const auto& cell :
             CardListComponent::SetItemList(ids, {.lockMemberIdList = {7}, .organizedCardList = deck}))
            if (cell.lockMember)
                result.push_back(cell.cardId);
        return result;
    };
    // Card 1 shares member 7 with card 2 of the deck. Card 2 itself stays free so that it can be
    // taken out again, and card 3 belongs to member 8.
    CHECK(locked({2, 0}) == std::vector{1});
    // Being in lockMemberIdList is not enough: without a card of that member in the deck nothing
    // is locked.
    CHECK(locked({}).empty());
}

TEST_CASE_FIXTURE(Cards, "a card's description depends on how it is looked at")
{
    using enum DisplayStatusType;
    const auto lent = MakeRow(SupportersModel{
        .support_user_card = {.cardId = 2, .level = 40, .evolve = 1, .exceed = 1, .activeSkillIds = {2, 1}}});
    // At level 20 passive skill 1 is open, while 2 lacks a level and 3 lacks an evolve step. The
    // lent card has level 40 and evolve 1, so all three are open, and its exceed step raises the
    // limit from 30 to 50. Card 3 names no skills: its active slots are still listed as empty, but
    // it has no passive rows.
    const struct
    {
        CardDescription::Request request;
        int level, maxLevel, evolve;
        const char *active, *passive;
    } cases[] = {
        {{2, 0, USER}, 20, 30, 0, "1--", "12!3!"},
        {{2, 0, MIN_STATUS}, 1, 30, 0, "1--", "1!2!3!"},
        {{2, 0, MAX_STATUS}, 50, 50, 3, "1?2?", "1?2?3?"},
        {{3, 0, OTHER, lent}, 40, 50, 1, "12-", "123"},
        {{3, 0, USER}, 1, 30, 0, "---", ""},
    };
    for (const auto& one : cases)
    {
        CAPTURE(&one - cases);
        const CardDescription card = CardDescription::Of(one.request);
        CHECK(std::tuple(card.level, card.maxLevel, card.evolve) == std::tuple(one.level, one.maxLevel, one.evolve));
        CHECK(Written(card.activeRows) == one.active);
        CHECK(Written(card.passiveRows) == one.passive);
    }
}

TEST_CASE_FIXTURE(Cards, "only the courted member's cards show what their event adds")
{
    Store<EventKrsUserStatus>().Update(EventKrsUserStatusModel{.favoriteMemberId = 7});
    const auto bonus = [](int cardId, int eventId)
    {
        const auto gain = CardDescription::Of({cardId, eventId}).status.favorite;
        return std::tuple(gain.hp, gain.attack, gain.defense);
    };
    // The row must match both member and rarity: the 50 of the member's R row is not added to the
    // 900.
    CHECK(bonus(2, 5) == std::tuple(900, 0, 40));
    // Card 3 has a row of its own but its member is not the favorite; event 6 is of another type,
    // and 0 is no event.
    for (const auto& [cardId, eventId] : {std::pair(3, 5), {2, 6}, {2, 0}})
        CHECK(bonus(cardId, eventId) == std::tuple(0, 0, 0));
}
