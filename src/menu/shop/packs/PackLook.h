#pragma once

#include "data/design/shop/OfferPack.h"

namespace engine {
class Image;
}

/// What a pack's shop card and its popup show alike. Any of the images may be missing.
namespace menu::PackLook {

void SetSpriteIfBoth(Ref<Image> image, const Sprite& sprite);
void ShowGems(const OfferPack& pack, Ref<Image> first, Ref<Image> second);
/// The old cost behind the sign of the store's price; empty inside the home region.
std::string CrossedOutPrice(const std::string& storePrice, float oldCost);

} // namespace menu::PackLook
