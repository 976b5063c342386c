/*
 * Abstract pay client for checking the store, listing products and buying them. Each asynchronous
 * call takes two callbacks, the one for failure before the one for the result.
 */
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace platform {

/// The pay client of the RuStore store. Its purchases are made in one step: there is nothing to consume.
class RuStorePay {
public:
    // The numbers are written out, so reordering the names does not change the values.
    enum class ProductType { NonConsumable = 0, Consumable = 1, Subscription = 2 };

    struct Error {
        std::string name;
        std::string description;
    };

    // An unavailable store can also be reported as a result, with the flag false and perhaps a
    // cause, so the failure callback is not the only bad outcome to handle.
    struct Availability {
        bool available = false;
        std::optional<Error> cause;
    };

    struct Product {
        std::string productId;
        std::string title;
        std::string description;
        std::string amountLabel;
        std::string currencyCode;
        /// In minor units of the currency.
        std::optional<std::int64_t> price;
        ProductType type = ProductType::Consumable;
    };

    // Asks for one item unless told otherwise; the user id may be left out altogether.
    struct PurchaseParams {
        std::string productId;
        int quantity = 1;
        std::optional<std::string> appUserId;
    };

    // Carries three ids of the same type, so assign them by name and not by position.
    struct PurchaseResult {
        std::string productId;
        std::string purchaseId;
        std::string invoiceId;
        bool sandbox = false;
    };

    using Failure = std::function<void(const Error&)>;

    virtual ~RuStorePay() = default;

    virtual bool IsStoreInstalled() const = 0;
    virtual std::string Version() const = 0;
    virtual void GetPurchaseAvailability(Failure failed, std::function<void(const Availability&)> done) = 0;
    virtual void GetUserAuthorizationStatus(Failure failed, std::function<void(bool authorized)> done) = 0;
    virtual void GetProducts(const std::vector<std::string>& ids, Failure failed,
                             std::function<void(const std::vector<Product>&)> done) = 0;
    virtual void Purchase(const PurchaseParams& params, Failure failed,
                          std::function<void(const PurchaseResult&)> done) = 0;
};

} // namespace platform
