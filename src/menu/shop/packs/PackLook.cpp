/*
 * Puts a pack's pictures on the images that exist and builds the text of its old price.
 */
#include "menu/shop/packs/PackLook.h"

#include "app/region/TimezoneManager.h"
#include "engine/ui/Image.h"
#include "foundation/text/NumberFormat.h"

namespace menu::PackLook {

// If either is missing, the image keeps the picture it had.
void SetSpriteIfBoth(Ref<Image> image, const Sprite& sprite) {
    if (image && sprite) image->SetSprite(sprite);
}

void ShowGems(const OfferPack& pack, Ref<Image> first, Ref<Image> second) {
    SetSpriteIfBoth(first, pack.firstGemImage);
    SetSpriteIfBoth(second, pack.secondGemImage);
    // Default leaves the visibility as it is, though the sprites above are already set. Show and
    // the remaining values switch both images alike.
    if (pack.gemImagesVisibility == OfferPackImageVisibilityOverride::Default) return;
    for (const Ref<Image> gems : {first, second}) {
        if (gems) gems->SetActive(pack.gemImagesVisibility == OfferPackImageVisibilityOverride::Show);
    }
}

std::string CrossedOutPrice(const std::string& storePrice, float oldCost) {
    if (app::TimezoneManager::InsideCountry()) return {};
    const std::string sign = storePrice.substr(0, storePrice.find_first_of("0123456789"));
    return sign + DecimalNumber(oldCost).Format();
}

} // namespace menu::PackLook
