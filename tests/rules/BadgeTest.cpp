/*
 * Checks the small badges and labels of the game's menus: whether a card can be improved with what
 * the player holds, which campaign or quest term has a label at a given moment, and how names are
 * put into story texts. All but the last test run on a fixture that supplies the master tables and
 * replaces the clock, so a test sets the time by assigning a member.
 */
#include "api/userdata/UserCard.h"
#include "api/userdata/UserCardStorage.h"
#include "api/userdata/UserItem.h"
#include "core/util/GameClock.h"
#include "rules/BadgeUtil.h"
#include "rules/PeriodLabels.h"
#include "rules/StoryText.h"
#include "tests/MasterTables.h"

#include <doctest/doctest.h>

namespace
{

// The clock's source captures this object, so the destructor must take it out again before the
// object is gone. It also empties the shared player data.
struct Badges
{
    Badges()
    {
        GameClock::source = [this] { return now; };
    }
    ~Badges()
    {
        GameClock::source = nullptr;
        ServerData::Reset();
    }

    DateTime now;
    // Card 7 has a row for each kind of improvement. Card 6 has only a limit that costs coins.
    // Card 8 has a rarity that no other table knows.
    MasterTables tables{
        {"/card", R"([{"id": 7, "rarity": 3, "attribute": 2, "seriesId": 1}, {"id": 8, "rarity": 2},
                     {"id": 6, "rarity": 4}])"},
        {"/card/series", R"([{"id": 1, "ssrEvolveItemId": 41}])"},
        {"/card/rarity", R"([{"id": 3, "evolveItemId": 40}])"},
        {"/card/maxlevel", R"([{"id": 1, "rarity": 3, "exceedStep": 0, "value": 20},
                               {"id": 2, "rarity": 3, "exceedStep": 1, "value": 30},
                               {"id": 3, "rarity": 4, "exceedStep": 0, "value": 20},
                               {"id": 4, "rarity": 4, "exceedStep": 1, "value": 30}])"},
        {"/card/exceed", R"([{"id": 1, "rarity": 3, "attribute": 2, "step": 1, "cost": "4-30-2", "coin": 500},
                             {"id": 2, "rarity": 4, "step": 1, "coin": 500}])"},
        {"/card/evolve", R"([{"id": 1, "rarity": 3, "evolve": 1, "cardNum": 2, "evolveItemNum": 5},
                             {"id": 2, "rarity": 3, "evolve": 2, "cardNum": 3, "evolveItemNum": 0}])"},
        {"/item", R"([{"id": 1, "type": "Coin"}, {"id": 10, "type": "CardLevelUp"},
                      {"id": 11, "type": "CardLevelUp", "attribute": 1}, {"id": 12, "type": "CardLevelUp", "attribute": 2}])"},
        {"/campaign", R"([
            {"id": 1, "type": "hsup", "descsort": 9, "name": "late", "startAt": "2024-03-05 15:00:00", "endAt": "2024-03-07 04:00:00"},
            {"id": 2, "type": "hsup", "descsort": 1, "name": "long", "startAt": "2024-03-01 00:00:00", "endAt": "2024-03-31 00:00:00"},
            {"id": 3, "type": "hsup", "descsort": 5, "name": "bare", "startAt": "2024-03-01 00:00:00", "endAt": "2024-03-31 00:00:00"},
            {"id": 4, "type": "loty", "descsort": 99, "name": "lots", "startAt": "2024-01-01 00:00:00", "endAt": "2025-01-01 00:00:00"}])"},
        {"/campaign/hsup/1/badge", R"([{"id": 1, "badgeDisplay": "1"}])"},
        {"/campaign/hsup/2/badge", R"([{"id": 2, "badgeDisplay": "1|2", "eventId": "901|x"}])"},
        {"/battle/material/term", R"([
            {"id": 1, "name": "usual", "startAt": "2020-01-01 00:00:00", "endAt": "2099-01-01 00:00:00"},
            {"id": 2, "priority": 1, "shortName": "x2", "name": "twice", "startAt": "2024-03-02 00:00:00", "endAt": "2024-03-03 00:00:00"}])"}};
};

} // namespace

TEST_CASE_FIXTURE(Badges, "a card's badges say what the player can pay for now")
{
    // A case lists the owned card, the items held, the spare copies in storage and the one badge
    // expected, with an empty text for none. Opening card 7's limit takes two of item 30 and 500
    // of item 1, the coins. Its first rank takes two copies, or five items when copies are short,
    // where items 40 and 41 count together: 2 + 3 = 5. The second rank has an item count of 0,
    // which means that items cannot pay for it, so even 99 do not help.
    const struct
    {
        const char* name;
        UserCardModel card;
        std::map<int, int> items;
        int copies;
        const char* due;
    } cases[] = {
        {"nothing held", {.cardId = 7, .level = 1}, {}, 0, ""},
        {"ink for all", {.cardId = 7, .level = 1}, {{10, 1}}, 0, "level"},
        {"ink of its attribute", {.cardId = 7, .level = 1}, {{12, 1}}, 0, "level"},
        {"ink of another one", {.cardId = 7, .level = 1}, {{11, 9}, {12, 0}}, 0, ""},
        {"ink at the limit", {.cardId = 7, .level = 20}, {{10, 1}}, 0, ""},
        {"the whole price of a limit", {.cardId = 7}, {{30, 2}, {1, 500}}, 0, "limit"},
        {"a coin short", {.cardId = 7}, {{30, 2}, {1, 499}}, 0, ""},
        {"an item short", {.cardId = 7}, {{30, 1}, {1, 500}}, 0, ""},
        {"a limit that costs only coins", {.cardId = 6}, {{1, 500}}, 0, "limit"},
        {"all limits open", {.cardId = 7, .exceed = 1}, {{30, 2}, {1, 500}}, 0, ""},
        {"copies enough", {.cardId = 7}, {}, 2, "rank"},
        {"items of series and rarity together", {.cardId = 7}, {{40, 2}, {41, 3}}, 1, "rank"},
        {"a rank that takes no items", {.cardId = 7, .evolve = 1}, {{40, 99}}, 2, ""},
        {"the highest rank", {.cardId = 7, .evolve = 2}, {}, 9, ""},
        {"rows that the tables lack", {.cardId = 8}, {{10, 1}, {1, 500}}, 9, ""},
        {"a card that the tables lack", {.cardId = 9}, {{10, 1}, {1, 500}}, 9, ""},
    };
    for (const auto& [name, card, items, copies, due] : cases)
    {
        INFO(std::string(name));
        // The store is shared, so without this a case would still hold the items of the one
        // before.
        ServerData::Reset();
        const int id = card.cardId;
        CHECK_FALSE(BadgeUtil::CanLevelUp(id)); // not owned yet
        Store<UserCard>().UpdateMap({MakeRow(card)}, true);
        Store<UserCardStorage>().UpdateMap({MakeRow(UserCardStorageModel{.cardId = id, .number = copies})}, true);
        // Items go in one by one, and a limit needs the coins and item 30 held together, so an
        // update must not drop the earlier ones.
        for (const auto& [itemId, number] : items)
            Store<UserItem>().Update({MakeRow(UserItemModel{.itemId = itemId, .number = number})}, false);
        // Joins all three answers, so a badge that should not be there fails the case just as a
        // missing one does.
        CHECK(fmt::format("{}{}{}", BadgeUtil::CanLevelUp(id) ? "level" : "",
                          BadgeUtil::CanLevelLimitOpen(id) ? "limit" : "",
                          BadgeUtil::CanRankupEvolution(id) ? "rank" : "") == due);
    }
}

TEST_CASE_FIXTURE(Badges, "a campaign's badge follows its period to the second, also when the clock goes back")
{
    // Both ends of a period belong to it: "late" starts at 15:00:00 sharp and still holds at
    // 04:00:00, but not a second later. While periods overlap, the higher descsort wins, 9 over 1.
    // "bare" has 5 but never shows, as it has no badge row, and "lots" is of another type. The
    // last moment lies before the one above it, so an answer remembered from later must not be
    // reused.
    const std::pair<DateTime, const char*> moments[] = {
        {{2024, 2, 1}, "-"},           {{2024, 3, 4, 16}, "long"}, {{2024, 3, 5, 14, 59, 59}, "long"},
        {{2024, 3, 5, 15}, "late"},    {{2024, 3, 7, 4}, "late"},  {{2024, 3, 7, 4, 0, 1}, "long"},
        {{2024, 3, 31, 0, 0, 1}, "-"}, {{2024, 3, 6}, "late"},
    };
    for (const auto& [moment, label] : moments)
    {
        now = moment;
        CHECK_MESSAGE(PeriodLabels::Campaign(1, 901).value_or("-") == label, now.Format());
    }
    // The clock still stands at March 6, when display 1 gives "late". Only "long" lists display 2,
    // and its badge is bound to event 901, so 902 gets nothing.
    CHECK(PeriodLabels::Campaign(2, 901) == "long");
    CHECK_FALSE(PeriodLabels::Campaign(2, 902));
}

TEST_CASE_FIXTURE(Badges, "a special term of the material quests has one label while it lasts")
{
    // Only the usual term runs on this day; it has no priority and therefore no label.
    now = {2024, 3, 1};
    CHECK_FALSE(PeriodLabels::MaterialTerm(false));
    now = {2024, 3, 2, 12};
    // The label is the short name, not the name "twice", and it is the same for both values of the
    // flag.
    CHECK(PeriodLabels::MaterialTerm(true) == "x2");
    CHECK(PeriodLabels::MaterialTerm(false) == "x2");
    now = {2024, 3, 3, 0, 0, 1};
    CHECK_FALSE(PeriodLabels::MaterialTerm(true));
}

TEST_CASE("the player's names go into a text once")
{
    // The full name given here is itself a placeholder, and it must stay as it is: inserted text
    // is not searched again. An unknown placeholder such as [:x] is kept as well.
    CHECK(StoryUtil::ReplaceUserName("[:fullName]さん、[:nickName] [:x]", "[:nickName]", "空", "ゆう") ==
          "空[:nickName]さん、ゆう [:x]");
    // With no player data in the store, the call without names falls back on default ones.
    ServerData::Reset();
    CHECK(StoryUtil::ReplaceUserName("[:fullName]、[:nickName]") == "ほしのひかり、ひかり"); // before the login
}
