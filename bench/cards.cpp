// What it costs to refine and sort 3,000 cards and the 3,000 accessories that they wear.
// Stands on: card

#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "bench/Measure.h"
#include "card/accessory/AccessoryEntry.h"
#include "card/list/CardListComponent.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/MasterDataFile.h"

#include <random>

namespace
{

constexpr int count = 3000;

// Fills the master tables and the stores with `count` cards, each wearing the accessory of the
// same name. Both sides use the ids 1 to 3000, so any card that refining loses shows in the number
// of results.
void MakePlayer()
{
    // A fixed seed, so that each run of the program sorts the same cards.
    std::mt19937 chance(1);
    // From 1 to `most`, both included: upTo(3) takes a remainder of 0, 1 or 2 and adds 1.
    const auto upTo = [&](int most) { return static_cast<int>(chance() % most) + 1; };
    std::vector<std::string> rows;
    Rows<UserCardModel> cards;
    Rows<UserAccessoryModel> accessories;
    for (int id = 1; id <= count; ++id)
    {
        // Rarity and member stay within 1 to 3 and 1 to 6, the very values that main selects in
        // its filters. A wider range here would let cards drop out and make Measure throw.
        rows.push_back(fmt::format(
            R"({{"id": {}, "rarity": {}, "memberId": {}, "attribute": {}, "growthType": 1, "attackMax": {}}})", id,
            upTo(3), upTo(6), upTo(5), upTo(2000)));
        const std::string name = std::to_string(id);
        accessories.push_back(
            MakeRow(UserAccessoryModel{.userAccessoryId = name,
                                       .accessoryId = 1,
                                       .level = upTo(20),
                                       .createdAt = fmt::format("2026-05-{:02} 10:00:00", upTo(28))}));
        cards.push_back(MakeRow(UserCardModel{.userCardId = name,
                                              .cardId = id,
                                              .level = upTo(50),
                                              .userAccessoryIds = {name},
                                              .createdAt = fmt::format("2026-05-{:02} 10:00:00", upTo(28))}));
    }

    std::string content;
    // Wraps the rows in an object with a `data` list and appends that to `content`, which
    // therefore has to be complete before it is moved into the cache.
    const auto table = [&](const char* path, const std::string& json)
    { MasterDataFile::Append(content, path, fmt::format(R"({{"data": [{}]}})", json)); };
    const std::string growth = R"({"id": 1, "range1": 20, "range2": 20, "range3": 20, "range4": 20, "range5": 20})";
    // One text serves cards and accessories. Its 50 covers the highest level made above, 50 for
    // cards and 20 for accessories.
    const std::string limits = R"({"id": 1, "rarity": 1, "value": 50}, {"id": 2, "rarity": 2, "value": 50},
                                  {"id": 3, "rarity": 3, "value": 50})";
    table("/card", fmt::format("{}", fmt::join(rows, ",")));
    table("/card/growth", growth);
    table("/card/maxlevel", limits);
    table("/accessory", R"({"id": 1, "rarity": 1, "growthType": 1, "attackMax": 100})");
    table("/accessory/growth", growth);
    table("/accessory/maxlevel", limits);
    MasterDataCache::Use(std::move(content));
    Store<UserCard>().UpdateMap(cards, true);
    // The qualified name picks the Update of MergedLocalData itself, even if the store's own class
    // declares another or overrides it.
    Store<UserAccessory>().MergedLocalData::Update(accessories, true);
}

/// Milliseconds of this thread, in the best of several runs.
double Measure(const std::function<std::size_t()>& work)
{
    // Starts above any real time, so the first run always sets it.
    double best = 1e9;
    for (int run = 0; run < 20; ++run)
    {
        const double start = ThreadMilliseconds();
        // `work` returns how many rows came out. A result that lost some would look faster than it
        // is, so it ends the program instead of being counted.
        if (work() != count)
            throw std::logic_error("cards are missing");
        best = std::min(best, ThreadMilliseconds() - start);
    }
    return best;
}

} // namespace

int main()
{
    MakePlayer();
    using enum CardSortType;
    for (const auto [key, name] : {std::pair{RARITY, "rarity"}, {GET, "date"}, {ATTACK, "attack"}})
    {
        CardListComponent::Data data{.cardSortType = key};
        data.rarityList = {1, 2, 3}; // every card is tested, and none drops out
        data.memberList = {1, 2, 3, 4, 5, 6};
        // Filled by the sorting and read by the making of cells, so the two measurements must keep
        // this order. The cells are made from the ids of the last sorting run.
        std::vector<int> ids;
        // The assignment is inside the measured work, and its size is what Measure checks.
        const double sorting = Measure([&] { return (ids = CardListComponent::SetCardList(data)).size(); });
        const double cells = Measure([&] { return CardListComponent::SetItemList(ids, data).size(); });
        fmt::print("by {}: refined and sorted in {:.2f} ms (at most 5); the cells' records in {:.2f} ms more\n", name,
                   sorting, cells);
    }
    for (const auto [key, name] : {std::pair{AccessorySortType::Rarity, "rarity"},
                                   {AccessorySortType::Get, "date"},
                                   {AccessorySortType::Attack, "attack"}})
    {
        // Every accessory made above has accessoryId 1, whose row has rarity 1, so this filter
        // tests all 3,000 and keeps them all, as Measure demands.
        const AccessoryEntry::View view{.filter = {.SelectedRarityIds = {1}, .SlectedEquipmentIds = {1}},
                                        .sortType = key};
        fmt::print("accessories by {}: {:.2f} ms (at most 5)\n", name,
                   Measure([&] { return AccessoryEntry::SortAndFilter(view).size(); }));
    }
}
