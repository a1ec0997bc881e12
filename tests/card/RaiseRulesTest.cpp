/*
 * Checks the sums and choices behind raising: how many experience items a level-up takes, which
 * accessories are offered to a card and how a price is split between two items. The fixture gives
 * the player nine of each experience item and three accessories, two of them worn. LevelUpChoice
 * corrects earlier counts as later ones are set, so the order of the SetCount calls decides the
 * outcome.
 */
#include "api/userdata/UserItem.h"
#include "card/accessory/AccessoryEntry.h"
#include "card/raise/LevelUpChoice.h"
#include "card/raise/Materials.h"
#include "tests/MasterTables.h"

namespace
{
/// The accessory "a" lacks 1,100 to its last level; card 1 wears it, card 2 wears "b", and "c" is free.
struct Accessories
{
    const MasterTables tables{{
        {"/accessory", R"([{"id": 1, "rarity": 1}, {"id": 2, "rarity": 3}])"},
        {"/accessory/level", R"([{"id": 1}, {"id": 2, "totalExperience": 1100}])"},
        {"/accessory/maxlevel", R"([{"id": 1, "rarity": 1, "value": 2}])"},
        {"/item", R"([{"id": 1, "type": "AccessoryLevelUp", "effect": 100},
                      {"id": 2, "type": "AccessoryLevelUp", "effect": 300},
                      {"id": 3, "type": "AccessoryLevelUp", "effect": 1000},
                      {"id": 4, "type": "AccessoryLevelUp", "effect": 2147483647}])"},
    }};

    Accessories()
    {
        ServerData::Reset();
        // The qualified name fixes which Update runs; an override or a function of the same name
        // in a derived class cannot take its place.
        Store<UserAccessory>().MergedLocalData::Update(
            {MakeRow(UserAccessoryModel{.userAccessoryId = "a", .accessoryId = 1, .level = 1}),
             MakeRow(UserAccessoryModel{.userAccessoryId = "b", .accessoryId = 2, .level = 1}),
             MakeRow(UserAccessoryModel{.userAccessoryId = "c", .accessoryId = 2, .level = 1})},
            true);
        Store<UserCard>().UpdateMap(
            {MakeRow(UserCardModel{.userCardId = "1", .cardId = 1, .userAccessoryIds = {"", "a"}}),
             MakeRow(UserCardModel{.userCardId = "2", .cardId = 2, .userAccessoryIds = {"b", ""}})},
            true);
        for (const int itemId : {1, 2, 3, 4})
            Store<UserItem>().Update({MakeRow(UserItemModel{.itemId = itemId, .number = 9})}, false);
    }
    ~Accessories() { ServerData::Reset(); }
};

std::vector<int> Counts(const LevelUpChoice& choice)
{
    std::vector<int> counts;
    for (const auto& item : choice.Items())
        counts.push_back(item.count);
    return counts;
}
} // namespace

TEST_CASE_FIXTURE(Accessories, "earlier experience items are taken back by the excess that is really left")
{
    LevelUpChoice choice = LevelUpChoice::ForAccessory("a");
    choice.SetCount(0, 5);
    choice.SetCount(1, 1);
    choice.SetCount(2, 1);
    // 500 + 300 + 1000 is 700 too much. Giving back the 300 leaves 400, which is four of the 100s,
    // so one stays and the sum is exactly 1100. Measured against the full 700, all five would have
    // gone.
    CHECK(Counts(choice) == std::vector{1, 0, 1, 0});
    CHECK(choice.ReachesLimit());
}

TEST_CASE_FIXTURE(Accessories, "a huge sum of experience does not wrap")
{
    LevelUpChoice choice = LevelUpChoice::ForAccessory("a");
    choice.SetCount(2, 1);
    choice.SetCount(3, 1);
    // 1000 + 2147483647 does not fit into a 32-bit int; wrapped to a negative sum, it would look
    // as if nothing were in excess. The big item reaches the limit alone, so the 1000 is given
    // back.
    CHECK(Counts(choice) == std::vector{0, 0, 0, 1});
    CHECK(choice.Gain() == 1100);
}

TEST_CASE_FIXTURE(Accessories, "what the card that is being dressed wears comes first, whatever the filter says")
{
    const auto entries =
        AccessoryEntry::SortAndFilter({.filter = {.SelectedRarityIds = {3}, .SlectedEquipmentIds = {0}}, .cardId = 1});
    // "a" has rarity 1 and is worn, so it fails both filters and is listed all the same. "b" has
    // the right rarity but card 2 wears it, and equipment 0 lets through what nobody wears.
    REQUIRE(entries.size() == 2);
    CHECK((entries[0].Id() == "a" && entries[0].isRemove));
    CHECK((entries[1].Id() == "c" && !entries[1].wearer));
}

TEST_CASE("the second rank-up item pays what the first cannot")
{
    std::vector<RaiseMaterial> items{{1, 0, 2}, {2, 0, 1}};
    // The first item gives the 2 it has, and the last takes the whole rest of 3, even though it
    // has 1.
    RaiseMaterial::Spread(items, 5);
    CHECK(items[0].requNum == 2);
    CHECK(items[1].requNum == 3);
}
