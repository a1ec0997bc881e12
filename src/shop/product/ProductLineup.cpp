/*
 * Turns the ids of the products on sale into the lines this player is shown. It drops what his age
 * group may not buy and what is no longer for a beginner, then marks the rest and puts them in
 * order.
 */
#include "shop/product/ProductLineup.h"

#include "api/userdata/UserCurrency.h"
#include "api/userdata/UserInfo.h"
#include "core/util/GameClock.h"
#include "masterdata/Constant.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Birthday.h"
#include "masterdata/tables/ShopProduct.h"

std::vector<ShopLine> GetLineupItemData(const std::vector<int>& availableProducts, DateTime lastShown)
{
    const DTOBirthday* ageGroup = Master<BirthdayMasterAccessor>().Find(Store<UserCurrency>().purchaseBirthdayMasterId);
    const int limit = ageGroup ? ageGroup->limit : 0; // the server checks it in any case
    const UserInfo& info = Store<UserInfo>();
    const DateTime beginnerEnd =
        info.IsCompleteTutorial()
            ? DateUtil::StringToDateTime(info.user->tutorialCompletedAt).AddDays(Constant::BEGINNER_DAY())
            : DateTime();

    std::vector<ShopLine> lines;
    for (const int id : availableProducts)
    {
        const DTOShopProduct& row = Master<ShopProductMasterAccessor>().Require(id);
        // A limit of 0 filters nothing. With a limit of 5000, a pack at 5000 stays and one at 5001
        // goes.
        if ((limit > 0 && row.price > limit) || row.platform == "App_Pay" ||
            (row.beginner == 1 && GameClock::Now() >= beginnerEnd))
            continue;
        ShopLine& line = lines.emplace_back(ShopLine::Of(ShopType::PRODUCT, 0, id));
        // Holds for all lines or for none, and makes the shop ask about the age before a purchase.
        line.isLimited = limit > 0;
        // A product without a start date does not count as new.
        line.isNew = !row.startAt.empty() && lastShown < DateUtil::StringToDateTime(row.startAt);
        if (row.beginner == 1)
            line.endAt = beginnerEnd.Format();
    }
    ShopLine::Order(lines);
    return lines;
}
