#pragma once

#include "data/design/shop/OfferPack.h"
#include "data/store/AppStoreProduct.h"

namespace engine {
class Image;
}

namespace app {
class RewardView;
}

/// What a pack's shop card and its popup show alike. Any of the images may be missing.
namespace menu::PackLook {

void SetSpriteIfBoth(Ref<Image> image, const Sprite& sprite);
void ShowGems(const OfferPack& pack, Ref<Image> first, Ref<Image> second);
/// Logs how many of the pack's rewards have no tile.
void ShowRewards(const std::string& sku, const std::vector<Reward>& rewards,
                 const std::vector<Ref<app::RewardView>>& tiles);
/// The old cost, written like the store's price; empty inside the home region. Both costs are dollars, so for any other
/// currency it is converted at the rate of that price.
std::string CrossedOutPrice(const AppStoreProduct& product, float cost, float oldCost);

} // namespace menu::PackLook
