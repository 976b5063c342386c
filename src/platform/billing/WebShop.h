/*
 * Abstract client of a web shop, which is configured, then initialised with the products to load,
 * and then used to buy and consume them. Results and errors reach the caller through callbacks, as
 * a value beside an optional error.
 */
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace platform {

/// The store client of the web shop.
class WebShop {
public:
    enum class LogLevel { Debug, Warning, Error, None };
    enum class ErrorCode { None = 0, Internal = 1, Unknown = 2, Unauthorized = 3, Cancelled = 4, Aborted = 5 };

    struct Configuration {
        int projectId = 0;
        std::string loginId;
        bool sandbox = false;
        LogLevel logLevel = LogLevel::Error;
    };

    // Handlers receive this inside an optional, so whether there is an error is told first by its
    // presence and then by the code.
    struct Error {
        ErrorCode code = ErrorCode::None;
        std::string message;
    };

    /// Amounts are in millionths of the currency's unit.
    struct Product {
        std::string sku;
        std::string title;
        std::string description;
        std::string currencyCode;
        // A price of 4.99 is held as 4990000, which a whole number keeps exactly; divide by
        // 1000000 to get units.
        std::int64_t price = 0;
        std::int64_t discountedPrice = 0;
        std::string formattedPrice;
        std::string formattedDiscountedPrice;
    };

    // Holds the sku, quantity and transaction id that ConsumeProduct asks for, so keep it until
    // the purchase has been consumed.
    struct Purchase {
        std::string sku;
        int orderId = 0;
        std::string transactionId;
        int quantity = 0;
        std::string status;
        std::string receiptJson;
    };

    using ProductsHandler = std::function<void(const std::vector<Product>&, const std::optional<Error>&)>;
    using PurchaseHandler = std::function<void(const std::optional<Purchase>&, const std::optional<Error>&)>;

    virtual ~WebShop() = default;

    /// Throws when the configuration cannot be used.
    virtual void Configure(const Configuration& configuration) = 0;
    /// Loads the products; purchases that were never consumed are then handed to `restored`.
    virtual void Initialize(const std::vector<std::string>& skus, PurchaseHandler restored, ProductsHandler done) = 0;
    virtual void FetchAdditionalProducts(const std::vector<std::string>& skus, ProductsHandler done) = 0;
    // The handler gets both parts as optionals, so test the purchase before reading it.
    virtual void PurchaseProduct(const std::string& sku, const std::string& payload, PurchaseHandler done) = 0;
    virtual void ConsumeProduct(const std::string& sku, int quantity, const std::string& transactionId,
                                std::function<void(const std::optional<Error>&)> done) = 0;
};

} // namespace platform
