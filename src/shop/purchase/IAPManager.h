#pragma once

#include "engine/base/Task.h"
#include "shop/purchase/PurchaseStore.h"

struct BasePurchaseFinishResponse;
struct PurchaseReceipt;

enum class PurchaseFailedReasonType
{
    SERVER_ERROR = 1, // paid, but not granted yet
    STORE_ERROR = 2,
};

enum class BuyFailureReason
{
    None = 0, // the store's dialog is opening
    NotInitialization = 1,
    Initializing = 2,
    UnknownItem = 3,
    NotReceiveMessage = 4,
    NetworkUnavailable = 5,
    NotSupported = 6,
    ApiError = 7,
    AgeError = 8,
    Unknown = 9,
};

/// Leads a purchase from the server's check through the store to the server's grant. Only then is it confirmed to the
/// store, which until then delivers it again: so nothing that was paid for is lost.
class IAPManager final : public StoreListener
{
public:
    explicit IAPManager(PurchaseStore& store) : _store(store) {}

    std::function<void(const std::vector<StoreProduct>&)> onInitializedEvent;
    std::function<void(InitializationFailure)> onInitializeFailedEvent;
    std::function<void(const BasePurchaseFinishResponse&, const StoreProduct&)> onPurchaseSuccessEvent;
    /// A payment that is still pending is told as ExistingPurchasePending.
    std::function<void(const StoreProduct&, PurchaseFailedReasonType, StoreReason)> onPurchaseFailedEvent;

    void Initialize(std::vector<PurchaseItemData> products);
    bool IsInitialized() const { return _isInitialized; }

    /// Cancelled when the check fails in a way that has its own popup.
    Task<BuyFailureReason> BuyProduct(std::string productId);

private:
    void OnInitialized(std::vector<StoreProduct> products) override;
    void OnInitializeFailed(InitializationFailure code) override;
    void ProcessPurchase(const StoreProduct& product) override;
    void OnPurchaseFailed(const StoreProduct& product, StoreReason reason, int storeCode,
                          const std::string& message) override;

    Task<> ProcessServerFinish(StoreProduct product, PurchaseReceipt receipt);
    bool ConfirmPendingPurchase(const StoreProduct& product);
    void Fail(const StoreProduct& product, PurchaseFailedReasonType type, StoreReason reason) const;

    PurchaseStore& _store;
    std::vector<StoreProduct> _products;
    bool _isInitialized = false;
};
