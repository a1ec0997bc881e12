// The store of a desktop: it takes no money, and lets the player choose how a payment ends.

#include "api/endpoints/PurchaseReceipt.h"
#include "controls/text/BaseText.h"
#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/Guid.h"
#include "core/corelib/VyxFilePath.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Wait.h"
#include "shell/popup/BasePopup.h"
#include "shop/purchase/PurchaseStore.h"

// Stands in for the payment dialog of a real store. The player picks one of three endings, or
// closes the popup, which counts as a cancelled purchase.
class DesktopStorePopup : public BasePopup
{
public:
    static inline const LayoutOf<DesktopStorePopup> LAYOUT{"misc/prefabs/page/shop/popup/desktopstorepopup_prefab"};

    enum class Payment
    {
        Paid,
        Pending,
        Declined,
    };

    Ptr<BaseText> _product, _price;
    FIELDS(BasePopup, _product, _price)

    void SetData(const StoreProduct& product)
    {
        _product->SetText(product.title);
        _price->SetText(product.priceString);
    }

    Payment GetAnswer() const { return _payment; }

    void OnClickPending() { End(Payment::Pending); }
    void OnClickDecline() { End(Payment::Declined); }

private:
    // Closes with true even for a declined payment: the popup was answered, and the caller needs
    // to learn how. A popup left without an answer gives none instead.
    void End(Payment payment)
    {
        _payment = payment;
        Close(true);
    }

    // Paid from the start, because just the other two endings have a handler here; an ordinary yes
    // leaves this value as it is.
    Payment _payment = Payment::Paid;
};
COMPONENT(DesktopStorePopup, OnClickPending, OnClickDecline)

namespace
{

struct Order : Record
{
    std::string orderId, productId;
    FIELDS(Record, orderId, productId)
};

/// Those that the game has not confirmed. They are not among the game's own records, which go when another player takes
/// the device over.
struct UnfinishedOrders : Record
{
    std::vector<Order> orders;
    FIELDS(Record, orders)

    static UnfinishedOrders Load()
    {
        // A missing file means that no order is open. One that cannot be read is logged, and the
        // store starts all the same.
        UnfinishedOrders kept;
        if (std::filesystem::exists(Path()))
            if (const std::string error = ReadJson(FileUtil::Read(Path()), kept); !error.empty())
                LogError("{}: {}", Path(), error);
        return kept;
    }
    [[nodiscard]] bool Save() const { return FileUtil::WriteSafely(Path(), WriteJson(*this)); }

private:
    static std::string Path() { return VyxFilePath::persistentDataPath + "/store_orders.json"; }
};

// An order is written to disk before the game hears of it, and stays there until the game confirms
// it. Those left over are delivered again after the next start, so a payment is not lost when the
// game stops in between.
class DesktopStore final : public PurchaseStore
{
public:
    // Keeps the address of the listener, which must therefore outlive the store's use of it. When
    // a product id comes twice, the first entry stands. The answer follows in a later frame, so
    // the listener is not called while its owner is still inside this call.
    void Initialize(std::vector<PurchaseItemData> products, StoreListener& listener) override
    {
        _listener = &listener;
        _products.clear();
        for (const PurchaseItemData& item : products)
            if (!std::ranges::count(_products, item.productId, &StoreProduct::id))
                _products.push_back({.id = item.productId,
                                     .storeSpecificId = item.productId,
                                     .title = item.itemName,
                                     .description = item.itemName,
                                     .price = static_cast<double>(item.price),
                                     .priceString = "¥" + StringUtil::ToPriceFormat(item.price),
                                     .currencyCode = "JPY"});
        Answer().Forget();
    }

    void InitiatePurchase(const StoreProduct& product) override { Sell(product).Forget(); }

    void ConfirmPendingPurchase(const StoreProduct& product) override
    {
        // Deliver puts the order id into `transactionId`, and by that the order is found again
        // here.
        std::erase_if(_unfinished.orders, [&](const Order& order) { return order.orderId == product.transactionId; });
        std::ignore = _unfinished.Save(); // when that fails the order comes again, and is not granted again
    }

private:
    Task<> Answer()
    {
        co_await NextFrame();
        if (_products.empty())
            co_return _listener->OnInitializeFailed(InitializationFailure::NoProductsAvailable);
        _listener->OnInitialized(_products);
        // Goes through a copy: the listener may confirm an order while it is being delivered, and
        // that erases it from the very list.
        for (const Order& order : std::vector(_unfinished.orders))
            Deliver(order);
    }

    // Takes the product by value, since the task goes on after InitiatePurchase has returned and
    // its reference may be gone.
    Task<> Sell(StoreProduct product)
    {
        using Payment = DesktopStorePopup::Payment;
        const auto fail = [&](StoreReason reason, const char* message)
        { _listener->OnPurchaseFailed(product, reason, std::to_underlying(reason), message); };
        // One open order to a product. A pending payment blocks a second purchase of the same
        // product until the first is confirmed.
        if (std::ranges::count(_unfinished.orders, product.id, &Order::productId))
            co_return fail(StoreReason::ExistingPurchasePending, "the last order is unfinished");

        const auto payment = co_await Ask<DesktopStorePopup>(product);
        if (!payment)
            co_return fail(StoreReason::UserCancelled, "cancelled");
        if (payment == Payment::Declined)
            co_return fail(StoreReason::PaymentDeclined, "declined");

        const Order order{.orderId = Guid::Create(), .productId = product.id};
        _unfinished.orders.push_back(order);
        // An order that could not be written is taken back and not delivered, so memory and file
        // agree. Nothing is awaited between push and pop, so the last entry is still this one.
        if (!_unfinished.Save())
        {
            _unfinished.orders.pop_back();
            co_return fail(StoreReason::PurchasingUnavailable, "the order cannot be kept");
        }
        // Noted before the delivery, because Deliver looks here to choose the state of the
        // purchase.
        if (payment == Payment::Pending)
            _unpaid.push_back(order.orderId);
        Deliver(order);
    }

    void Deliver(const Order& order)
    {
        // An order for a product that is not offered now is passed over but stays on file, and
        // comes again at a start where the product is back.
        const auto known = std::ranges::find(_products, order.productId, &StoreProduct::id);
        if (known == _products.end())
            return;
        // Builds a receipt in the form of Google Play's. The purchase is made into text once,
        // because the digest below must be taken over exactly the text that is sent along with it.
        const std::string purchase = WriteJson(GooglePurchaseData::GooglePurchaseJson{
            .autoRenewing = "false",
            .orderId = order.orderId,
            .productId = order.productId,
            .purchaseState = std::ranges::count(_unpaid, order.orderId) ? GooglePurchaseData::PaymentPending
                                                                        : GooglePurchaseData::Paid,
            .purchaseToken = order.orderId});
        const GooglePurchaseData::GooglePurchasePayload payload{.json = purchase,
                                                                .signature = CryptoUtil::Sha256(purchase)};
        // A copy, so that transaction and receipt belong to this delivery and the product in the
        // list stays without them.
        StoreProduct product = *known;
        product.transactionId = order.orderId;
        // JSON within JSON: the payload goes in as a string, and holds the purchase as a string in
        // its turn. A reader has to parse three times.
        product.receipt = WriteJson(PurchaseReceipt{
            .Store = PurchaseReceipt::GooglePlay, .TransactionID = order.orderId, .Payload = WriteJson(payload)});
        _listener->ProcessPurchase(product);
    }

    StoreListener* _listener = nullptr;
    std::vector<StoreProduct> _products;
    UnfinishedOrders _unfinished = UnfinishedOrders::Load();
    std::vector<std::string> _unpaid; // a pending payment has arrived by the next start
};

} // namespace

PurchaseStore& PurchaseStore::Current()
{
    // Made at the first call and kept until the program ends. The open orders are read from disk
    // at that moment and not again.
    static DesktopStore store;
    return store;
}
