/*
 * Translates between the till and the Bazaar billing interface. Queries gather their data from the
 * till at the call and pass it on with a status. A purchase goes through the till's checkout,
 * whose outcome and receipt become the Bazaar answer. A confirmed purchase stays in GetPurchases
 * until Consume finishes it at the till.
 */
#include "sandbox/store/SandboxBazaar.h"

#include "sandbox/store/Till.h"

namespace sandbox {
namespace {

using Billing = platform::BazaarBilling;

Billing::PurchaseInfo ToPurchase(const Receipt& receipt) {
    return {receipt.productId, receipt.transactionId, receipt.ToJson(), Till::kSignature};
}

Billing::Status ToStatus(Till::Outcome outcome) {
    // Whatever is neither confirmed nor cancelled counts as a failure.
    if (outcome == Till::Outcome::Confirmed) return Billing::Status::Success;
    return outcome == Till::Outcome::Cancelled ? Billing::Status::Cancelled : Billing::Status::Failure;
}

} // namespace

Billing::Status SandboxBazaar::QueryStatus() const {
    // Evaluated when a query is made, so the status is settled before its answer is given.
    return till->failing ? Status::Failure : Status::Success;
}

void SandboxBazaar::Connect(std::function<void(Status)> done) {
    till->Answer(done, QueryStatus());
}

void SandboxBazaar::GetSkuDetails(const std::vector<std::string>& ids,
                                  std::function<void(const Answer<std::vector<platform::SkuDetails>>&)> done) {
    Answer<std::vector<platform::SkuDetails>> answer{QueryStatus(), {}, {}};
    // Find skips unknown ids, so the answer can be shorter than the request. The list is filled
    // even when the status is Failure, so the status has to be read first.
    for (const auto& item : till->Find(ids)) {
        answer.data.push_back({item.id, item.title, PriceOf(item, Currency::Rial).text, item.description, "inApp"});
    }
    till->Answer(done, answer);
}

void SandboxBazaar::GetPurchases(std::function<void(const Answer<std::vector<PurchaseInfo>>&)> done) {
    Answer<std::vector<PurchaseInfo>> answer{QueryStatus(), {}, {}};
    for (const auto& receipt : till->Unfinished())
        answer.data.push_back(ToPurchase(receipt));
    till->Answer(done, answer);
}

void SandboxBazaar::Purchase(const std::string& productId, const std::string&,
                             std::function<void(const Answer<PurchaseInfo>&)> done) {
    till->Checkout(productId, Currency::Rial, [done](Till::Outcome outcome, const Receipt& receipt) {
        // Unless the outcome is Confirmed, the till passes a default receipt, and the purchase
        // built from it stands for no sale.
        done({ToStatus(outcome), Till::Describe(outcome), ToPurchase(receipt)});
    });
}

void SandboxBazaar::Consume(const std::string& transactionId) {
    // Nothing is reported back; a purchase that could not be finished simply stays listed by
    // GetPurchases.
    till->Finish(transactionId);
}

} // namespace sandbox
