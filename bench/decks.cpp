// An automatic deck from 3,000 cards, each with an accessory.
// Stands on: quest

#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "core/corelib/VyxFilePath.h"
#include "quest/deck/DeckQuestUtil.h"
#include "tests/MasterTables.h"
#include "tests/TemporaryFolder.h"

#include <ctime>

// Builds the tables and the stores first, then times 101 decks one by one, so that none of the
// set-up is in the median.
int main()
{
    const TemporaryFolder folder;
    VyxFilePath::persistentDataPath = folder.path;

    constexpr int count = 3000;
    std::vector<std::string> rows;
    Rows<UserCardModel> cards;
    Rows<UserAccessoryModel> accessories;
    for (int id = 1; id <= count; id++)
    {
        // The remainder is taken before 500 is added, which scatters hpMax between 500 and 1499
        // without a random generator: id 1 gives 1419 and id 2 gives 1338. Members run from 0 to 5
        // and attributes from 0 to 4.
        rows.push_back(fmt::format(R"({{"id": {}, "rarity": 1, "memberId": {}, "attribute": {}, "growthType": 1,
                                       "hpMin": 100, "hpMax": {}, "attackMax": 300, "guardMax": 200}})",
                                   id, id % 6, id % 5, 500 + id * 7919 % 1000));
        const std::string own = std::to_string(id);
        accessories.push_back(MakeRow(UserAccessoryModel{.userAccessoryId = own, .accessoryId = 1, .level = 5}));
        // Levels run from 1 to 50, which is the limit in the table below: id 49 gets 50 and id 50
        // begins again at 1. The second accessory place stays empty.
        cards.push_back(MakeRow(
            UserCardModel{.userCardId = own, .cardId = id, .level = 1 + id % 50, .userAccessoryIds = {own, ""}}));
    }
    const char* growth = R"([{"id": 1, "range1": 20, "range2": 20, "range3": 20, "range4": 20, "range5": 20}])";
    const MasterTables tables({
        {"/constant", R"([{"id": 29, "name": "DECK_SLOT_MAX_COUNT", "value": "5"}])"},
        {"/card", fmt::format("[{}]", fmt::join(rows, ","))},
        {"/card/growth", growth},
        {"/card/maxlevel", R"([{"id": 1, "rarity": 1, "exceedStep": 0, "value": 50}])"},
        {"/accessory", R"([{"id": 1, "rarity": 1, "growthType": 1, "hpMin": 10, "hpMax": 100}])"},
        {"/accessory/growth", growth},
        {"/accessory/maxlevel", R"([{"id": 1, "rarity": 1, "value": 40}])"},
    });
    Store<UserCard>().UpdateMap(cards, true);
    Store<UserAccessory>().Update(accessories);

    std::vector<double> milliseconds;
    while (milliseconds.size() < 101)
    {
        // Processor time of the whole process, so waiting for other programs does not count.
        const std::clock_t start = std::clock();
        // Five is the slot count given in the constants above. Any other size ends the program
        // with 1, so an incomplete deck never enters the times.
        if (DeckQuestUtil::AutoDeck().GetAutoDeckList({1, 2}, {3}).size() != 5)
            return 1;
        milliseconds.push_back(1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC);
    }
    // Of 101 sorted times, index 50 has 50 on either side and is the median.
    std::ranges::sort(milliseconds);
    fmt::print("an automatic deck from {} cards: {:.2f} ms (under 5)\n", count, milliseconds[50]);
}
