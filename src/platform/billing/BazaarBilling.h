/*
 * Abstract payment client in which queries and purchases each take a callback, and an Answer
 * carries the status, a message and the data together.
 */
#pragma once

#include "platform/billing/SkuDetails.h"

#include <functional>
#include <string>
#include <vector>

namespace platform {

/// The payment client of the Bazaar store: every call has its own answer.
class BazaarBilling {
public:
    enum class Status { Success, Cancelled, Failure, Disconnected };

    template <class Data>
    struct Answer {
        // Starts as Failure, so an answer that nobody filled in does not pass for a success.
        Status status = Status::Failure;
        std::string message;
        // Value-initialised, so it is there even after a failure; check the status before using
        // it.
        Data data{};
    };

    struct PurchaseInfo {
        std::string productId;
        std::string transactionId;
        std::string receipt;
        std::string dataSignature;
    };

    virtual ~BazaarBilling() = default;

    virtual void Connect(std::function<void(Status)> done) = 0;
    virtual void Disconnect() = 0;
    virtual void GetSkuDetails(const std::vector<std::string>& ids,
                               std::function<void(const Answer<std::vector<SkuDetails>>&)> done) = 0;
    virtual void GetPurchases(std::function<void(const Answer<std::vector<PurchaseInfo>>&)> done) = 0;
    virtual void Purchase(const std::string& productId, const std::string& payload,
                          std::function<void(const Answer<PurchaseInfo>&)> done) = 0;
    // Takes the transaction id, not the product id, and has no callback.
    virtual void Consume(const std::string& transactionId) = 0;
};

} // namespace platform
