#pragma once

#include "data/design/shop/ShopResources.h"
#include "data/rewards/RewardItemDTO.h"
#include "data/store/AppStoreProduct.h"
#include "foundation/Prelude.h"

/// What the shop's cards look up in its design data and in the store.
namespace menu::ShopCatalogue {

const ShopResources& Design();
/// Of the first configured section of that type; null when there is none.
const SectionItem* FindItem(SectionTypes sectionType, const std::string& sku);
/// The entry of the item's price list; one without a kind or cost when the list is shorter.
Price PriceAt(const SectionItem& item, size_t index);
Sprite PriceIcon(PriceType type);
Sprite RewardIcon(RewardType type);
const ShopChestData* ChestLook(const std::string& sku);
/// Gives the presentation the pictures of that chest, if there is one.
void DressAsChest(ChestRewardDTO& presentation, const std::string& chestSku);
/// Nothing when the store does not list it, or cannot be asked.
std::optional<AppStoreProduct> FindProduct(const std::string& sku);

} // namespace menu::ShopCatalogue
