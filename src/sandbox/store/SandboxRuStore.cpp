/*
 * Answers the RuStore payment interface from the till, with prices in roubles. A failing till
 * sends the queries down the failed callback instead of done. No separate consume step exists
 * here: a purchase marks its own receipt as finished once done has been told.
 */
#include "sandbox/store/SandboxRuStore.h"

#include "sandbox/store/Till.h"

#include <cmath>

namespace sandbox {
namespace {

constexpr double kMinorUnits = 100;

platform::RuStorePay::Error ToError(Till::Outcome outcome) {
    // Takes the outcomes other than Confirmed, for which the description would be empty.
    return {outcome == Till::Outcome::Cancelled ? "PurchaseCancelled" : "StoreError", Till::Describe(outcome)};
}

} // namespace

void SandboxRuStore::GetPurchaseAvailability(Failure failed, std::function<void(const Availability&)> done) {
    if (till->failing) return till->Answer(failed, ToError(Till::Outcome::Failed));
    till->Answer(done, Availability{true, std::nullopt});
}

void SandboxRuStore::GetUserAuthorizationStatus(Failure failed, std::function<void(bool)> done) {
    if (till->failing) return till->Answer(failed, ToError(Till::Outcome::Failed));
    till->Answer(done, true);
}

void SandboxRuStore::GetProducts(const std::vector<std::string>& ids, Failure failed,
                                 std::function<void(const std::vector<Product>&)> done) {
    if (till->failing) return till->Answer(failed, ToError(Till::Outcome::Failed));
    std::vector<Product> products;
    for (const auto& item : till->Find(ids)) {
        const Price price = PriceOf(item, Currency::Rouble);
        const ProductType type = item.subscriptionDays > 0 ? ProductType::Subscription : ProductType::Consumable;
        // The price as a whole number of hundredths: an item of 4.99 dollars is 5 * 90 = 450
        // roubles, thus 45000.
        const std::int64_t minorUnits = std::llround(price.amount * kMinorUnits);
        products.push_back({item.id, item.title, item.description, price.text, price.code, minorUnits, type});
    }
    till->Answer(done, products);
}

void SandboxRuStore::Purchase(const PurchaseParams& params, Failure failed,
                              std::function<void(const PurchaseResult&)> done) {
    // The till runs this itself, so it is alive whenever this is called.
    const auto answer = [&till = *till, failed, done](Till::Outcome outcome, const Receipt& receipt) {
        if (outcome != Till::Outcome::Confirmed) return failed(ToError(outcome));
        done({receipt.productId, receipt.transactionId, std::to_string(receipt.number), true});
        // Comes after done on purpose: if done throws, or the run ends before it, the receipt
        // stays unfinished and can answer the next purchase of the product.
        till.Finish(receipt.transactionId);
    };
    for (const auto& receipt : till->Unfinished()) {
        // The kept receipt goes through the same answer as a new one, so it is finished too, and
        // neither a sheet nor a second receipt is made.
        if (receipt.productId == params.productId) return till->Answer(answer, Till::Outcome::Confirmed, receipt);
    }
    till->Checkout(params.productId, Currency::Rouble, answer);
}

} // namespace sandbox
