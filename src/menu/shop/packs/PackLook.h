#pragma once

#include "data/design/shop/OfferPack.h"
#include "data/store/AppStoreProduct.h"

namespace engine {
class Image;
}

/// What a pack's shop card and its popup show alike. Any of the images may be missing.
namespace menu::PackLook {

void SetSpriteIfBoth(Ref<Image> image, const Sprite& sprite);
void ShowGems(const OfferPack& pack, Ref<Image> first, Ref<Image> second);
/// The old cost, written like the store's price; empty inside the home region. Both costs are dollars, so for any other
/// currency it is converted at the rate of that price.
std::string CrossedOutPrice(const AppStoreProduct& product, float cost, float oldCost);

} // namespace menu::PackLook
