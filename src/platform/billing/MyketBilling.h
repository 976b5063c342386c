/*
 * Abstract billing service whose calls return nothing and take no callbacks. The handlers handed
 * over once in Start receive the outcomes, in pairs of success and failure for each kind of
 * request.
 */
#pragma once

#include "platform/billing/SkuDetails.h"

#include <functional>
#include <string>
#include <vector>

namespace platform {

/// The billing service of the Myket store: it answers every call through the events given to `Start`.
class MyketBilling {
public:
    struct PurchaseInfo {
        std::string productId;
        std::string transactionId;
        std::string receipt;
        std::string signature;
        std::string originalJson;
    };

    using Failure = std::function<void(const std::string& error)>;

    // The handlers are shared by all requests of a kind, and a failure brings only a text. Whoever
    // needs to know which product failed must remember what was asked for.
    struct Events {
        std::function<void()> billingSupported;
        Failure billingNotSupported;
        std::function<void(const std::vector<SkuDetails>&)> skuDetailsSucceeded;
        Failure skuDetailsFailed;
        std::function<void(const std::vector<PurchaseInfo>&)> purchasesSucceeded;
        Failure purchasesFailed;
        std::function<void(const PurchaseInfo&)> purchaseSucceeded;
        Failure purchaseFailed;
        std::function<void(const std::string& productId)> consumeSucceeded;
        Failure consumeFailed;
    };

    virtual ~MyketBilling() = default;

    virtual void Start(Events events) = 0;
    virtual void QuerySkuDetails(const std::vector<std::string>& ids) = 0;
    virtual void QueryPurchases() = 0;
    virtual void Purchase(const std::string& productId, const std::string& payload) = 0;
    // Identified by the product id, unlike the Bazaar client, which consumes by transaction id.
    virtual void Consume(const std::string& productId) = 0;
};

} // namespace platform
