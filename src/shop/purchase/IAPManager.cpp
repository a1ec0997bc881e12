/*
 * Carries a purchase from a product id to a grant by the server, passing between the store and the
 * server. BuyProduct has the server check the purchase and then asks the store to start it; the
 * outcome comes later, through ProcessPurchase or OnPurchaseFailed. ProcessPurchase reads the
 * receipt and ProcessServerFinish posts it, confirming to the store only after the server has
 * accepted it. _isInitialized gates both buying and confirming.
 */
#include "shop/purchase/IAPManager.h"

#include "api/endpoints/LogRequests.h"
#include "api/endpoints/PurchaseReceipt.h"
#include "api/endpoints/PurchaseRequests.h"
#include "engine/base/Http.h"
#include "engine/base/Log.h"

namespace
{

// Fills the fields that the check and finish posts share. Designated initialisers must follow the
// order of declaration, so a post type needs these fields in this order.
template<class Post>
Post Describing(const StoreProduct& product)
{
    return {.productId = product.storeSpecificId,
            .itemName = product.title,
            .price = product.price,
            .priceString = product.priceString,
            .currencyCode = product.currencyCode,
            .description = product.description};
}

Task<> SendPurchaseErrorAPI(BaseYarboPurchaseErrorPost post)
{
    std::ignore = co_await BasePurchaseErrorRequest().Post(std::move(post));
}

} // namespace

void IAPManager::Initialize(std::vector<PurchaseItemData> products)
{
    _isInitialized = false;
    _store.Initialize(std::move(products), *this);
}

void IAPManager::OnInitialized(std::vector<StoreProduct> products)
{
    _isInitialized = true;
    _products = std::move(products);
    if (onInitializedEvent)
        onInitializedEvent(_products);
}

void IAPManager::OnInitializeFailed(InitializationFailure code)
{
    _isInitialized = false;
    if (onInitializeFailedEvent)
        onInitializeFailedEvent(code);
}

Task<BuyFailureReason> IAPManager::BuyProduct(std::string productId)
try
{
    if (!_isInitialized)
        co_return BuyFailureReason::NotInitialization;
    const auto known = std::ranges::find(_products, productId, &StoreProduct::id);
    if (known == _products.end() || !known->availableToPurchase)
        co_return BuyFailureReason::UnknownItem;
    if (!Http::IsReachable())
        co_return BuyFailureReason::NetworkUnavailable;

    // A copy, because OnInitialized can replace _products while the check is awaited, which would
    // leave the iterator dangling.
    const StoreProduct product = *known;
    const auto check = co_await BasePurchaseCheckRequest().Post(Describing<BaseYarboPurchaseCheckPost>(product));
    // A failed check with r = 1 gives AgeError, with r = 0 ApiError.
    if (!check.ok)
        co_return check.common.r > 0 ? BuyFailureReason::AgeError : BuyFailureReason::ApiError;
    _store.InitiatePurchase(product);
    co_return BuyFailureReason::None;
}
catch (const std::runtime_error& failure)
{
    LogError("{} cannot be bought: {}", productId, failure.what());
    co_return BuyFailureReason::Unknown;
}

void IAPManager::ProcessPurchase(const StoreProduct& product)
{
    if (product.storeSpecificId.empty())
        return Fail(product, PurchaseFailedReasonType::STORE_ERROR, StoreReason::ProductUnavailable);
    PurchaseReceipt receipt;
    if (!ReadJson(product.receipt, receipt).empty())
        return Fail(product, PurchaseFailedReasonType::STORE_ERROR, StoreReason::Unknown);

    // The payload is read as Google data only for that store. A pending payment is neither posted
    // nor confirmed.
    if (receipt.Store == PurchaseReceipt::GooglePlay &&
        GooglePurchaseData(receipt.Payload).json.purchaseState == GooglePurchaseData::PaymentPending)
    {
        LogBehaviorRequestFactory::PostLog("android_iap_pending");
        return Fail(product, PurchaseFailedReasonType::STORE_ERROR, StoreReason::ExistingPurchasePending);
    }
    // The coroutine can run on after this call returns, so it takes product and receipt by value.
    ProcessServerFinish(product, std::move(receipt)).Forget();
}

Task<> IAPManager::ProcessServerFinish(StoreProduct product, PurchaseReceipt receipt)
{
    auto post = Describing<BaseYarboPurchaseFinishPost>(product);
    post.store = receipt.Store;
    post.transactionId = receipt.TransactionID;
    post.payload = receipt.Payload;
    try
    {
        const auto answer = co_await GooglePurchaseFinishRequest().Post(std::move(post));
        // Confirmation must come second: confirmed first, a purchase that the server then refused
        // would not be delivered again. A refusal, a failed confirmation and Cancelled all end in
        // the Fail below.
        if (answer.ok && ConfirmPendingPurchase(product))
        {
            if (onPurchaseSuccessEvent)
                onPurchaseSuccessEvent(*answer, product);
            co_return;
        }
    }
    catch (const Cancelled&) // the request was given up, but the player has paid and has to hear of it
    {
    }
    Fail(product, PurchaseFailedReasonType::SERVER_ERROR, StoreReason::Unknown);
}

bool IAPManager::ConfirmPendingPurchase(const StoreProduct& product)
{
    if (!_isInitialized || !Http::IsReachable())
        return false;
    _store.ConfirmPendingPurchase(product);
    return true;
}

void IAPManager::OnPurchaseFailed(const StoreProduct& product, StoreReason reason, int storeCode,
                                  const std::string& message)
{
    // Failures told by the store are also posted to the server, without waiting for the answer.
    // UserCancelled gives resultCode 4; id "a" with message "b" gives the description "a:b".
    SendPurchaseErrorAPI({.productId = product.storeSpecificId,
                          .resultCode = std::to_underlying(reason),
                          .storeErrorCode = storeCode,
                          .storeErrorDescription = message.empty() ? "" : product.id + ":" + message})
        .Forget();
    Fail(product, PurchaseFailedReasonType::STORE_ERROR, reason);
}

void IAPManager::Fail(const StoreProduct& product, PurchaseFailedReasonType type, StoreReason reason) const
{
    if (onPurchaseFailedEvent)
        onPurchaseFailedEvent(product, type, reason);
}
