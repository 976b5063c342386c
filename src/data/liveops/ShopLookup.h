#pragma once

#include "data/design/shop/ShopResources.h"

/// The questions that campaigns put to the shop's design data.
namespace data::ShopLookup {

/// The game's shop data, or an empty shop while there is none.
const ShopResources& Current();

/// The first event section that holds the SKU, or null.
const ShopSection* FindEventSectionForSku(const ShopResources& shop, std::string_view sku);
/// Appends a SKU unless it is empty or in the list already.
void AddSku(std::vector<std::string>& skus, const std::string& sku);

} // namespace data::ShopLookup
