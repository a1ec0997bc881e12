#pragma once

#include "engine/base/Json.h"
#include "engine/base/Record.h"

/// What the store gives for a purchase. It proves a payment, so it never goes into a log.
struct PurchaseReceipt : Record
{
    static constexpr const char* GooglePlay = "GooglePlay";

    std::string Store;
    std::string TransactionID;
    std::string Payload;
    FIELDS(Record, Store, TransactionID, Payload)

    bool IsEqualsTransaction(const PurchaseReceipt& other) const { return TransactionID == other.TransactionID; }
};

/// The inside of a receipt's payload. All is empty when it cannot be read.
struct GooglePurchaseData
{
    struct GooglePurchasePayload : Record
    {
        std::string json, signature;
        FIELDS(Record, json, signature)
    };

    struct GooglePurchaseJson : Record
    {
        std::string autoRenewing, orderId, packageName, productId, purchaseTime, purchaseState, developerPayload,
            purchaseToken;
        FIELDS(Record, autoRenewing, orderId, packageName, productId, purchaseTime, purchaseState, developerPayload,
               purchaseToken)
    };

    static constexpr const char* Paid = "0";
    static constexpr const char* PaymentPending = "4";

    explicit GooglePurchaseData(std::string_view payloadText)
    {
        GooglePurchasePayload payload;
        GooglePurchaseJson purchase;
        if (!ReadJson(payloadText, payload).empty() || !ReadJson(payload.json, purchase).empty())
            return;
        inAppPurchaseData = std::move(payload.json);
        inAppDataSignature = std::move(payload.signature);
        json = std::move(purchase);
    }

    std::string inAppPurchaseData;
    std::string inAppDataSignature;
    GooglePurchaseJson json;
};
