/*
 * Declares the requests around buying with money: the counters and age group, the registering of a
 * birthday, and the history of the currency. The first two write to the stores on arrival, and the
 * first also triggers the notice of products on sale. The history has no hook and keeps nothing by
 * itself.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/UserBirthday.h"
#include "api/userdata/UserCurrency.h"
#include "api/userdata/UserHistoryCurrencyModel.h"

struct UserShopProductInfoResponse : BaseYarboResponse
{
    Rows<UserShopProductCounterModel> user_shop_product_counter;
    // Stored on UserCurrency by the hook, apart from the counters.
    int birthdayMasterId = 0; // the age group that limits purchases
    FIELDS(BaseYarboResponse, user_shop_product_counter, birthdayMasterId)
};

/// What the player has bought with money.
class UserShopProductInfoRequest
    : public BaseYarboStandardRequest<"api/shop/product/info", BaseYarboPostBody, UserShopProductInfoResponse>
{
    void OnYarboReceiveData() override;
};

// Has the same field as ProfileEditBirthdayPost but goes to another path, and its answer brings
// the birthday back.
struct UserPurchaseAgeRegisterPostData : BaseYarboPostBody
{
    std::string birthday;
    FIELDS(BaseYarboPostBody, birthday)
};

struct UserPurchaseAgeRegisterResponse : BaseYarboResponse
{
    // One object and not rows, as a player has a single birthday.
    UserBirthdayModel user_birthday;
    FIELDS(BaseYarboResponse, user_birthday)
};

/// The birthday that limits purchases.
class UserPurchaseAgeRegisterRequest
    : public BaseYarboStandardRequest<"api/birthday/register", UserPurchaseAgeRegisterPostData,
                                      UserPurchaseAgeRegisterResponse>
{
    void OnYarboReceiveData() override;
};

struct UserHistoryCurrencyPost : BaseYarboPostBody
{
    // The start of the period asked for; 64 bits keep it valid past 2038. Left at 0 it means 1970.
    std::int64_t sinceRegistrationUnixTime = 0; // seconds since 1970
    FIELDS(BaseYarboPostBody, sinceRegistrationUnixTime)
};

struct UserHistoryCurrencyResponse : BaseYarboResponse
{
    // A plain vector of history entries, in the order in which the server sent them.
    std::vector<UserHistoryCurrencyModel> user_history_currency;
    FIELDS(BaseYarboResponse, user_history_currency)
};

/// What came in and went out of the premium currency.
class UserHistoryCurrencyRequest
    : public BaseYarboStandardRequest<"api/history/currency", UserHistoryCurrencyPost, UserHistoryCurrencyResponse>
{
};
