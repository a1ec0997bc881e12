/*
 * Checks the shop's line-up: with the vector's tables and purchase counters in force, all products
 * of the table go through GetLineupItemData. The resulting lines and the expected entries are both
 * written as Entry and compared as JSON text, so their order counts too.
 */
#include "api/userdata/UserCurrency.h"
#include "masterdata/Master.h"
#include "masterdata/tables/ShopProduct.h"
#include "shop/product/ProductLineup.h"
#include "tests/vectors/rules/Situation.h"

namespace
{

struct Entry : Record
{
    int shopMasterId = 0;
    bool isLimited = false, isSoldOut = false;
    std::string endAt;
    FIELDS(Record, shopMasterId, isLimited, isSoldOut, endAt)
};

void ShopLineUp(Vector& vector)
{
    const Situation situation(vector);
    // This has to follow the Situation, whose constructor resets the server data and could undo an
    // earlier value.
    Store<UserCurrency>().purchaseBirthdayMasterId = static_cast<int>(vector.Number("birthdayMasterId"));
    std::vector<int> all;
    std::ranges::transform(Master<ShopProductMasterAccessor>().All(), std::back_inserter(all), &DTOShopProduct::id);

    std::string result, expected;
    // IsSoldOut is a method of the line, so its answer is stored in a field here to be compared
    // like the others.
    for (const ShopLine& line : GetLineupItemData(all, {}))
        result += WriteJson(Entry{.shopMasterId = line.shopMasterId,
                                  .isLimited = line.isLimited,
                                  .isSoldOut = line.IsSoldOut(),
                                  .endAt = line.endAt});
    for (const auto& entry : Situation::ReadRows<Entry>(vector.Expected("entries")))
        expected += WriteJson(*entry);
    if (result != expected)
        throw Vector::Mismatch("entries are " + result + ", not " + expected);
}

// Counters go in through UpdateCounter, so Situation::List, which calls Update, does not fit.
const Situation::Takers UNNAMED = {
    {"user_shop_product_counter", [](simdjson::dom::element json)
     { Store<UserCurrency>().UpdateCounter(Situation::ReadRows<UserShopProductCounterModel>(json), true); }}};
const Vector::Kinds UNNAMED = {{"shopLineUp", ShopLineUp}};

} // namespace
