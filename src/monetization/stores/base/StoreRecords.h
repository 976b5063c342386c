#pragma once

#include "foundation/Prelude.h"

// What passes between the store controller and a store's adapter.
namespace monetization {

ENUM(ProductType, Consumable = 0, NonConsumable = 1, Subscription = 2)
ENUM(ConnectionState, Disconnected = 0, Connecting = 1, Connected = 2)
ENUM(InitializationFailureReason, PurchasingUnavailable = 0, NoProductsAvailable = 1)
ENUM(PurchaseFailureReason, PurchasingUnavailable = 0, ProductUnavailable = 1, UserCancelled = 2, PaymentDeclined = 3,
     Unknown = 4)

/// A product as the game registers it.
struct ProductDefinition {
    std::string id;
    std::string storeSpecificId = {};
    ProductType type = ProductType::Consumable;
    FIELDS(id, storeSpecificId, type)

    const std::string& GetStoreSpecificId() const { return storeSpecificId.empty() ? id : storeSpecificId; }
};

using ProductDefinitions = std::vector<ProductDefinition>;
using Cart = std::vector<ProductDefinition>;

struct ProductMetadata {
    std::string priceText;
    std::string title;
    std::string description;
    std::string currencyCode;
    double localizedPrice = 0;
};

/// A product as a store lists it.
struct ProductDescription {
    std::string storeSpecificId;
    ProductMetadata metadata;
    ProductType type = ProductType::Consumable;
};

/// A registered product that the store has listed.
struct Product {
    ProductDefinition definition;
    ProductMetadata metadata;
};

struct StoreOrderInfo {
    std::string Receipt;
    std::string TransactionID;
    std::string Signature = {};
    std::string PurchaseToken = {};
    /// How many pieces of the product were bought at once.
    int quantity = 1;

    /// The name of the order in the game's list of purchases. In some stores the transaction's id is also the token
    /// that consumes the purchase, so it is only the start of a digest.
    std::string OrderId() const;
    /// Each piece is listed by a name of its own, the first by that of the order.
    std::vector<std::string> PieceIds() const;
};

/// What a store says that the player owns. Only a subscription is still listed once it is finished.
struct OwnedPurchase {
    std::string productId;
    StoreOrderInfo info;
    bool isFinished = false;
};

/// Paid for, and not finished yet.
struct PendingOrder {
    Cart cart;
    StoreOrderInfo info;
};

struct FailedOrder {
    Cart cart;
    PurchaseFailureReason reason = PurchaseFailureReason::Unknown;
    std::string message;
};

/// The payment gateway's and the Iranian stores' description of a product.
struct SkuInfo {
    std::string Title;
    std::string Price;
    std::string Type;
    std::string Description;
    std::string ProductId;
    std::string PriceCurrencyCode;
    FIELDS(Named("title", Title), Named("price", Price), Named("type", Type), Named("description", Description),
           Named("productId", ProductId), Named("price_currency_code", PriceCurrencyCode))

    static SkuInfo fromJson(const Json& json);
    static std::vector<SkuInfo> fromJsonArray(const Json& json);
    std::string ToString() const;
};

std::vector<std::string> PlainIdsOf(const ProductDefinitions& definitions);
std::vector<std::string> StoreSpecificIdsOf(const ProductDefinitions& definitions);

} // namespace monetization
