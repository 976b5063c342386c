#include "monetization/stores/base/StoreRecords.h"

namespace monetization {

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

std::vector<std::string> StoreSpecificIdsOf(const ProductDefinitions& definitions) {
    std::vector<std::string> ids;
    for (const auto& definition : definitions)
        ids.push_back(definition.GetStoreSpecificId());
    return ids;
}

} // namespace monetization
