/*
 * Derives order names from purchase records, collects product ids from definitions, and converts
 * `SkuInfo` from JSON and to text.
 */
#include "monetization/stores/base/StoreRecords.h"

#include "foundation/encoding/Digest.h"

namespace monetization {
namespace {

constexpr size_t kOrderIdLength = 16;

} // namespace

// Hashes the transaction's id, or the receipt when that id is empty, and keeps the first 16 hex
// digits, which are 8 of the digest's 32 bytes.
std::string StoreOrderInfo::OrderId() const {
    const std::string& source = TransactionID.empty() ? Receipt : TransactionID;
    return foundation::Digest::ToHex(foundation::Digest::Sha256(source)).substr(0, kOrderIdLength);
}

std::vector<std::string> StoreOrderInfo::PieceIds() const {
    std::vector<std::string> ids{OrderId()};
    // Numbering starts at 2 because the order's own id stands for the first piece: with quantity 3
    // the ids are X, X-2 and X-3. With 1 or less, X is the sole id.
    for (int piece = 2; piece <= quantity; ++piece)
        ids.push_back(fmt::format("{}-{}", ids.front(), piece));
    return ids;
}

SkuInfo SkuInfo::fromJson(const Json& json) {
    SkuInfo sku;
    ReadJson(sku, json);
    return sku;
}

std::vector<SkuInfo> SkuInfo::fromJsonArray(const Json& json) {
    std::vector<SkuInfo> skus;
    ReadJson(skus, json);
    return skus;
}

std::string SkuInfo::ToString() const {
    return fmt::format(
        "<BazaarSkuInfo> title: {}, price: {}, type: {}, description: {}, productId: {}  , priceCurrencyCode : {}",
        Title, Price, Type, Description, ProductId, PriceCurrencyCode);
}

std::vector<std::string> PlainIdsOf(const ProductDefinitions& definitions) {
    std::vector<std::string> ids;
    for (const auto& definition : definitions)
        ids.push_back(definition.id);
    return ids;
}

// A definition without a store id gives its plain id instead.
std::vector<std::string> StoreSpecificIdsOf(const ProductDefinitions& definitions) {
    std::vector<std::string> ids;
    for (const auto& definition : definitions)
        ids.push_back(definition.GetStoreSpecificId());
    return ids;
}

} // namespace monetization
