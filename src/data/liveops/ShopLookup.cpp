/*
 * Searches run in list order, so the first match wins, and lists built through AddSku keep the
 * order in which SKUs first came.
 */
#include "data/liveops/ShopLookup.h"

#include "data/AppData.h"

#include <algorithm>

namespace data::ShopLookup {

const ShopResources& Current() {
    // Static, because the function returns a reference and the fallback must outlive the call.
    static RunState<ShopResources> none;
    const Ref<AppData> appData = AppData::Instance();
    return appData && appData->shopResources ? *appData->shopResources : *none;
}

const ShopSection* FindEventSectionForSku(const ShopResources& shop, std::string_view sku) {
    // A blank SKU must not match an item whose own SKU is blank.
    if (sku.empty()) return nullptr;
    for (const ShopSection& section : shop.eventOffers) {
        if (FindBy(section.SectionItems, &SectionItem::sku, sku)) return &section;
    }
    return nullptr;
}

void AddSku(std::vector<std::string>& skus, const std::string& sku) {
    if (!sku.empty() && std::ranges::find(skus, sku) == skus.end()) skus.push_back(sku);
}

} // namespace data::ShopLookup
