#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace platform {

/// The billing service of the platform's own store. Like every store here, it answers on the main thread.
class StoreBilling {
public:
    struct Product {
        std::string id;
        std::string title;
        std::string description;
        std::string priceText;
        std::string currencyCode;
        double price = 0;
    };

    struct Purchase {
        std::string productId;
        std::string transactionId;
        std::string receipt;
        /// Only a subscription is still listed once it is finished.
        bool finished = false;
    };

    enum class Status { Success, Cancelled, Unavailable, Failed };

    struct PurchaseAnswer {
        Status status = Status::Failed;
        std::string message;
        Purchase purchase;
    };

    struct Subscription {
        bool isSubscribed = false;
        std::int64_t expiryUnixSeconds = 0;
    };

    virtual ~StoreBilling() = default;

    virtual std::string Name() const = 0;
    virtual void Connect(std::function<void(bool connected)> done) = 0;
    /// Answers with nothing when the query failed.
    virtual void QueryProducts(const std::vector<std::string>& ids,
                               std::function<void(const std::optional<std::vector<Product>>&)> done) = 0;
    /// The purchases that were never finished, and the subscriptions that still run. Nothing when the query failed.
    virtual void QueryPurchases(std::function<void(const std::optional<std::vector<Purchase>>&)> done) = 0;
    virtual void Buy(const std::string& productId, std::function<void(const PurchaseAnswer&)> done) = 0;
    /// Consumes a product, or acknowledges a subscription.
    virtual void Finish(const std::string& transactionId) = 0;
    virtual void RestoreTransactions(std::function<void(bool succeeded, const std::string& message)> done) = 0;
    /// Nothing for a receipt that is not one of this store's subscriptions.
    virtual std::optional<Subscription> ReadSubscription(const std::string& receipt,
                                                         const std::string& productId) const = 0;
};

} // namespace platform
