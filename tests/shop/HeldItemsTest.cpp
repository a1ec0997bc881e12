/*
 * Checks which held items HeldItems::List gives for the item tab and the key tab, and in what
 * order. The test fills the master tables with items and recoveries, puts a stock of them into the
 * stores and compares only ids. Stores and clock are global, so it sets both at the start and
 * resets them at the end.
 */
#include "shop/item/HeldItems.h"

#include "api/userdata/Store.h"
#include "api/userdata/UserItem.h"
#include "api/userdata/UserRecovery.h"
#include "core/util/GameClock.h"
#include "tests/MasterTables.h"

TEST_CASE("the item list shows recovery items first, keys apart, and nothing that is used up or over")
{
    const auto item = [](int id, const char* type, int shows = 1, const char* end = "2030-05-01 12:00:00")
    {
        return fmt::format(R"({{"id": {}, "type": "{}", "showInItemList": {}, "displayEndAt": "{}"}})", id, type, shows,
                           end);
    };
    // Item 8 ended one second before the fixed noon; the others end at that very second and still
    // count.
    const std::string items[] = {item(1, "Exp"),           item(2, "Exp"),
                                 item(3, "Coin"),          item(4, "Exp", 0),
                                 item(5, "LoveKeyMember"), item(6, "KareshiKeyMember"),
                                 item(7, "Exp"),           item(8, "Exp", 1, "2030-05-01 11:59:59")};
    const MasterTables tables({{"/item", fmt::format("[{}]", fmt::join(items, ","))},
                               {"/recovery", R"([{"id": 90, "staminaId": 1}, {"id": 91, "staminaId": 2}])"}});
    ServerData::Reset();
    GameClock::source = [] { return DateTime::Parse("2030-05-01 12:00:00").value(); };
    // Stored from the highest id down, so 1 before 2 in the result is not the order of storing.
    // Item 99 has no master row.
    for (const int id : {8, 7, 6, 5, 4, 3, 2, 1, 99})
        Store<UserItem>().Update({MakeRow(UserItemModel{.itemId = id, .number = id == 7 ? 0 : 1})}, false);
    for (const int id : {90, 91})
        Store<UserRecovery>().Update({MakeRow(UserRecoveryModel{.recoveryId = id, .number = 2})}, false);

    const auto ids = [](HeldItems::ContentType tab)
    {
        std::vector<int> ids;
        for (const HeldItems::Entry& entry : HeldItems::List(tab))
            ids.push_back(entry.id);
        return ids;
    };
    CHECK(ids(HeldItems::ContentType::ITEM) == std::vector{90, 1, 2});
    CHECK(ids(HeldItems::ContentType::KEY) == std::vector{6, 5});
    ServerData::Reset();
    GameClock::source = nullptr;
}
