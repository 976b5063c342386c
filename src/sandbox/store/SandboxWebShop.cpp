/*
 * Serves the web shop interface from the till, with prices in roubles. Initialize delivers the
 * products and then the purchases left unfinished, PurchaseProduct runs the till's checkout, and
 * ConsumeProduct finishes a receipt. Handlers get either data or an error, and the missing half is
 * nullopt or an empty list.
 */
#include "sandbox/store/SandboxWebShop.h"

#include "sandbox/store/Till.h"

#include <cmath>

namespace sandbox {
namespace {

using Shop = platform::WebShop;

constexpr double kMillionths = 1'000'000;

Shop::Purchase ToPurchase(const Receipt& receipt) {
    return {receipt.productId, receipt.number, receipt.transactionId, 1, "paid", receipt.ToJson()};
}

Shop::Error ToError(Till::Outcome outcome) {
    const bool cancelled = outcome == Till::Outcome::Cancelled;
    return {cancelled ? Shop::ErrorCode::Cancelled : Shop::ErrorCode::Internal, Till::Describe(outcome)};
}

} // namespace

void SandboxWebShop::Initialize(const std::vector<std::string>& skus, PurchaseHandler restored, ProductsHandler done) {
    // On a failing till this call already answers with the error, so nothing more is sent and no
    // purchase is restored.
    FetchAdditionalProducts(skus, std::move(done));
    if (till->failing) return;
    for (const auto& receipt : till->Unfinished())
        till->Answer(restored, ToPurchase(receipt), std::nullopt);
}

void SandboxWebShop::FetchAdditionalProducts(const std::vector<std::string>& skus, ProductsHandler done) {
    std::vector<Product> products;
    if (till->failing) return till->Answer(done, products, ToError(Till::Outcome::Failed));
    for (const auto& item : till->Find(skus)) {
        const Price price = PriceOf(item, Currency::Rouble);
        // The price in millionths: 450 roubles become 450000000. Amounts above 2147 roubles exceed
        // a 32-bit integer, hence the 64 bits.
        const std::int64_t amount = std::llround(price.amount * kMillionths);
        products.push_back({item.id, item.title, item.description, price.code, amount, amount, price.text, {}});
    }
    till->Answer(done, products, std::nullopt);
}

void SandboxWebShop::PurchaseProduct(const std::string& sku, const std::string&, PurchaseHandler done) {
    till->Checkout(sku, Currency::Rouble, [done](Till::Outcome outcome, const Receipt& receipt) {
        // The receipt is a default one here, so it is kept from the handler.
        if (outcome != Till::Outcome::Confirmed) return done(std::nullopt, ToError(outcome));
        done(ToPurchase(receipt), std::nullopt);
    });
}

void SandboxWebShop::ConsumeProduct(const std::string&, int, const std::string& transactionId,
                                    std::function<void(const std::optional<Error>&)> done) {
    // An unknown transaction, a failing till and a file that cannot be written all end in the same
    // error. The product and the quantity are not looked at, because the transaction id alone
    // picks the receipt.
    if (!till->Finish(transactionId)) return till->Answer(done, ToError(Till::Outcome::Failed));
    till->Answer(done, std::nullopt);
}

} // namespace sandbox
