#pragma once

#include "engine/core/Enum.h"

#include <string>

namespace monetization {

ENUM(eResult, FAILED = 0, SUCCEEDED = 1, RESTORED = 2)

/// The outcome of one purchase. A failure has only its transaction id and its error.
struct PurchaseResult {
    eResult Result = eResult::FAILED;
    /// The game's own id of the purchase; the store's is the receipt.
    std::string TransactionID;
    std::string ProductID;
    std::string FullProductID;
    std::string Receipt;
    std::string Signature;
    std::string ErrorDomain;
    int ErrorCode = 0;
    std::string Market;
    std::string CurrencyCode;
    double Price = 0;
};

} // namespace monetization
