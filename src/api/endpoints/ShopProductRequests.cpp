/*
 * Takes in the purchase data of the player and announces which products are on sale, judged by the
 * local master table and not by the answer.
 */
#include "api/endpoints/ShopProductRequests.h"

#include "api/endpoints/Notices.h"
#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/ShopProduct.h"

void UserShopProductInfoRequest::OnYarboReceiveData()
{
    const UserShopProductInfoResponse& body = GetResultBody();
    Store<UserCurrency>().purchaseBirthdayMasterId = body.birthdayMasterId;
    // The list is complete, so counters missing in it are dropped.
    Store<UserCurrency>().UpdateCounter(body.user_shop_product_counter, true);
    // The time is read once and captured, so that all products are judged at the same moment.
    Messages<ServerProductNotice>().Publish(
        {AllWhere(Master<ShopProductMasterAccessor>().All(), [now = GameClock::Now()](const DTOShopProduct& product)
                  { return DateTimeUtil::IsBetween(product.startAt, product.endAt, now); })});
}

void UserPurchaseAgeRegisterRequest::OnYarboReceiveData()
{
    Store<UserBirthday>().Update(GetResultBody().user_birthday);
}
