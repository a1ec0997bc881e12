#pragma once

#include "core/corelib/Singleton.h"
#include "engine/base/Event.h"
#include "shop/purchase/IAPManager.h"

/// Ties the store to the game's products and to the player's data.
class YarboIAPManager : public Singleton<YarboIAPManager>
{
public:
    using Failure = std::function<void(PurchaseFailedReasonType, StoreReason)>;

    YarboIAPManager();

    /// Registers all products; the store then delivers what is unfinished.
    void Initialize();
    bool IsInitialized() const { return _iapInstance.IsInitialized(); }

    /// The rows that are on sale now and known to the store, one for each of its products.
    std::vector<int> availableProducts() const;

    /// One of the callbacks is called once, for this product alone, after the result None.
    Task<BuyFailureReason> BuyProduct(std::string productId, std::function<void()> callBackFinish,
                                      Failure callbackfailure);

private:
    struct Buyer
    {
        std::string productId;
        std::function<void()> finish;
        Failure failure;
    };

    Buyer TakeBuyerOf(const StoreProduct& product);
    void OnPurchaseSuccess(const BasePurchaseFinishResponse& answer, const StoreProduct& product);

    IAPManager _iapInstance{PurchaseStore::Current()};
    std::vector<StoreProduct> storeProducts;
    std::vector<int> _serverProducts;
    Buyer _buyer;
    Subscription _serverNotice;
};

/// For my page, at each visit.
inline void StoreProductInitialTask()
{
    YarboIAPManager::Instance().Initialize();
}
