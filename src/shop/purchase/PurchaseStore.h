#pragma once

#include <memory>
#include <string>
#include <vector>

// The device's store, in which things are bought for money.

enum class ProductType
{
    Consumable = 0,
    NonConsumable = 1,
    Subscription = 2
};

/// A product to register. A store that has no catalogue of its own takes name and price from here.
struct PurchaseItemData
{
    std::string productId;
    std::string itemName;
    ProductType productType = ProductType::Consumable;
    int price = 0;
};

struct StoreProduct
{
    std::string id, storeSpecificId;
    std::string title, description;
    double price = 0;
    std::string priceString, currencyCode;
    bool availableToPurchase = true;
    std::string transactionId, receipt; // once it is bought
};

enum class StoreReason
{
    PurchasingUnavailable = 0,
    ExistingPurchasePending = 1,
    ProductUnavailable = 2,
    SignatureInvalid = 3,
    UserCancelled = 4,
    PaymentDeclined = 5,
    DuplicateTransaction = 6,
    Unknown = 7,
};

enum class InitializationFailure
{
    PurchasingUnavailable = 0,
    NoProductsAvailable = 1,
    AppNotKnown = 2,
};

/// Is called on the main thread.
class StoreListener
{
public:
    virtual ~StoreListener() = default;
    virtual void OnInitialized(std::vector<StoreProduct> products) = 0;
    virtual void OnInitializeFailed(InitializationFailure code) = 0;
    /// The store keeps the purchase, and delivers it after each initialisation, until it is confirmed.
    virtual void ProcessPurchase(const StoreProduct& product) = 0;
    virtual void OnPurchaseFailed(const StoreProduct& product, StoreReason reason, int storeCode,
                                  const std::string& message) = 0;
};

class PurchaseStore
{
public:
    /// That of this device.
    static PurchaseStore& Current();

    virtual ~PurchaseStore() = default;
    // Both return at once; the listener hears what came of it.
    virtual void Initialize(std::vector<PurchaseItemData> products, StoreListener& listener) = 0;
    virtual void InitiatePurchase(const StoreProduct& product) = 0;

    virtual void ConfirmPendingPurchase(const StoreProduct& product) = 0;
};
