/*
 * Covers a purchase from the question whether it is allowed to the handing in of the receipt or
 * the report of a failure. The check comes before the store's dialog; after it, either a finish
 * request carries the receipt or the error request tells what went wrong. The check and the error
 * use the plain base types, while the finish uses the Yarbo ones and so can carry the changes to
 * the player's data.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/UserCurrency.h"

struct BaseYarboPurchaseCheckPost : BasePostBody
{
    std::string store, transactionId, payload; // empty in the check
    std::string productId, itemName;
    // The amount as a number; `priceString` holds the price as text, and `currencyCode` says which
    // currency is meant.
    double price = 0;
    std::string priceString, currencyCode, description;
    FIELDS(BasePostBody, store, transactionId, payload, productId, itemName, price, priceString, currencyCode,
           description)
};

/// Asks whether the player may buy a product, before the store's dialog opens.
class BasePurchaseCheckRequest
    : public BaseStandardRequest<"api/shop/product/check", BaseYarboPurchaseCheckPost, BaseResponseBody>
{
};

// Repeats the fields of the check on another base type, so a field added to one must be added to
// the other by hand. Here the first three are filled, from the receipt.
struct BaseYarboPurchaseFinishPost : BaseYarboPostBody
{
    std::string store, transactionId, payload;
    std::string productId, itemName;
    double price = 0;
    std::string priceString, currencyCode, description;
    FIELDS(BaseYarboPostBody, store, transactionId, payload, productId, itemName, price, priceString, currencyCode,
           description)
};

struct BasePurchaseFinishResponse : BaseYarboResponse
{
    // How often products were bought. Nothing here writes these rows to a store, so whoever
    // finishes the purchase must see to it.
    Rows<UserShopProductCounterModel> user_shop_product_counter;
    FIELDS(BaseYarboResponse, user_shop_product_counter)
};

/// Hands in a receipt. The server grants its order once, however often it comes.
template<ApiPath path>
using PurchaseFinishRequest = BaseYarboStandardRequest<path, BaseYarboPurchaseFinishPost, BasePurchaseFinishResponse>;
using BasePurchaseFinishRequest = PurchaseFinishRequest<"api/shop/product/purchase">;
using GooglePurchaseFinishRequest = PurchaseFinishRequest<"api/shop/product/purchase/google">;
using ApplePurchaseFinishRequest = PurchaseFinishRequest<"api/shop/product/purchase/apple">;
using BasePurchaseDebugRequest = PurchaseFinishRequest<"api/shop/product/purchase/stub">;

// Carries no receipt, as the purchase did not go through; the product and the store's error
// identify the case.
struct BaseYarboPurchaseErrorPost : BasePostBody
{
    std::string productId;
    // Kept apart from `storeErrorCode`, so that the outcome and the store's own code can both be
    // reported.
    int resultCode = 0;
    int storeErrorCode = 0;
    std::string storeErrorDescription;
    FIELDS(BasePostBody, productId, resultCode, storeErrorCode, storeErrorDescription)
};

struct BasePurchaseErrorResponse : BaseResponseBody
{
    int before = 0;
    int after = 0;
    FIELDS(BaseResponseBody, before, after)
};

/// Tells of a purchase that failed in the store.
class BasePurchaseErrorRequest
    : public BaseStandardRequest<"api/shop/product/error", BaseYarboPurchaseErrorPost, BasePurchaseErrorResponse>
{
    // Reports itself as a background call, since the player does not wait for anything from this
    // answer.
    bool IsBackgroundApi() const override { return true; }
};
