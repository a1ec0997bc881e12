/*
 * Matches the game's products with those of the store and the server, and brings a purchase's
 * outcome back to whoever asked for it. BuyProduct puts the callbacks into _buyer, and the success
 * or failure event for that product takes them out again. A purchase that the store delivers
 * without a buyer still updates the counters.
 */
#include "shop/purchase/YarboIAPManager.h"

#include "api/endpoints/Notices.h"
#include "api/endpoints/PurchaseRequests.h"
#include "masterdata/Constant.h"
#include "masterdata/Master.h"
#include "masterdata/SalePeriod.h"
#include "masterdata/tables/ShopProduct.h"
#include "shell/services/AppBackendManager.h"

YarboIAPManager::YarboIAPManager()
{
    _iapInstance.onInitializedEvent = [this](const auto& products) { storeProducts = products; };
    _iapInstance.onPurchaseSuccessEvent = std::bind_front(&YarboIAPManager::OnPurchaseSuccess, this);
    _iapInstance.onPurchaseFailedEvent =
        [this](const StoreProduct& product, PurchaseFailedReasonType type, StoreReason reason)
    {
        if (const Buyer buyer = TakeBuyerOf(product); buyer.failure)
            buyer.failure(type, reason);
    };
    _serverNotice = Messages<ServerProductNotice>().Subscribe(
        [this](const ServerProductNotice& notice)
        {
            _serverProducts.clear();
            for (const DTOShopProduct* row : notice.products)
                _serverProducts.push_back(row->id);
        });
}

void YarboIAPManager::Initialize()
{
    std::vector<PurchaseItemData> products;
    for (const DTOShopProduct& row : Master<ShopProductMasterAccessor>().All())
        products.push_back({.productId = row.productId, .itemName = row.name, .price = row.price});
    // Dropped before registering, since the store may now deliver older purchases, which must not
    // call an earlier request's callbacks.
    _buyer = {};
    _iapInstance.Initialize(std::move(products));
}

std::vector<int> YarboIAPManager::availableProducts() const
{
    std::vector<int> available;
    if (!IsInitialized())
        return available;
    // The break keeps one row for each store product. If ids 7 and 3 both fit product "a" and the
    // server named 7 first, only 7 is returned.
    for (const StoreProduct& product : storeProducts)
        for (const int id : _serverProducts)
            if (const DTOShopProduct* row = Master<ShopProductMasterAccessor>().Find(id);
                row && row->productId == product.id && IsOnSale(row->startAt, row->endAt))
            {
                available.push_back(id);
                break;
            }
    return available;
}

Task<BuyFailureReason> YarboIAPManager::BuyProduct(std::string productId, std::function<void()> callBackFinish,
                                                   Failure callbackfailure)
{
    _buyer = {productId, std::move(callBackFinish), std::move(callbackfailure)};
    return _iapInstance.BuyProduct(std::move(productId));
}

YarboIAPManager::Buyer YarboIAPManager::TakeBuyerOf(const StoreProduct& product)
{
    // The exchange empties _buyer before the callback runs, so a callback runs once at most and
    // may itself start another purchase. Another product's result gets an empty Buyer and leaves
    // _buyer alone.
    return _buyer.productId == product.id ? std::exchange(_buyer, {}) : Buyer();
}

void YarboIAPManager::OnPurchaseSuccess(const BasePurchaseFinishResponse& answer, const StoreProduct& product)
{
    // Comes before the buyer is looked up, so that it also happens for a purchase nobody is
    // waiting for; the attribution event needs a buyer.
    Store<UserCurrency>().UpdateCounter(answer.user_shop_product_counter, false);
    const Buyer buyer = TakeBuyerOf(product);
    if (!buyer.finish)
        return;
    AttributionUtil::LogEvent(Constant::ATTRIBUTION_TOKEN_PURCHASE(), product.price, product.currencyCode,
                              product.transactionId);
    buyer.finish();
}
