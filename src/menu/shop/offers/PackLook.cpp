#include "menu/shop/offers/PackLook.h"

#include "app/region/TimezoneManager.h"
#include "app/rewards/RewardView.h"
#include "engine/core/Strings.h"
#include "engine/ui/Image.h"
#include "foundation/text/NumberFormat.h"
#include "foundation/text/NumberUtils.h"

namespace menu::PackLook {
namespace {

constexpr const char* kDigits = "0123456789";

} // namespace

void SetSpriteIfBoth(Ref<Image> image, const Sprite& sprite) {
    if (image && sprite) image->SetSprite(sprite);
}

void ShowGems(const OfferPack& pack, Ref<Image> first, Ref<Image> second) {
    SetSpriteIfBoth(first, pack.firstGemImage);
    SetSpriteIfBoth(second, pack.secondGemImage);
    if (pack.gemImagesVisibility == OfferPackImageVisibilityOverride::Default) return;
    for (const Ref<Image> gems : {first, second}) {
        if (gems) gems->SetActive(pack.gemImagesVisibility == OfferPackImageVisibilityOverride::Show);
    }
}

void ShowRewards(const std::string& sku, const std::vector<Reward>& rewards,
                 const std::vector<Ref<app::RewardView>>& tiles) {
    const size_t count = std::min(rewards.size(), tiles.size());
    for (size_t i = 0; i < count; ++i)
        tiles[i]->UpdateView(rewards[i]);
    if (rewards.size() > count)
        Log::Warning(fmt::format("'{}' has {} rewards without a tile.", sku, rewards.size() - count));
}

std::string CrossedOutPrice(const AppStoreProduct& product, float cost, float oldCost) {
    if (app::TimezoneManager::InsideCountry()) return {};
    const std::string price = NumberUtils::NormaliseLocalizedPrice(product.LocalisedPrice);
    const size_t start = price.find_first_of(kDigits);
    if (start == std::string::npos) return {};
    const size_t end = price.find_last_of(kDigits) + 1;

    std::string number = DecimalNumber(oldCost).Format();
    if (product.CurrencyCode != "USD") {
        const std::optional<double> asked = ParseNumber(price.substr(start, end - start));
        const size_t point = price.find('.', start);
        const bool hasDecimals = point < end;
        const bool isGrouped = hasDecimals && end - point > 3; // "79.000" are thousands.
        if (!asked || cost <= 0 || isGrouped) return {};
        // Of a price in millions, a float's last digits would show.
        const double times = std::round(oldCost / cost * 100) / 100;
        number = fmt::format("{:.{}f}", *asked * times, hasDecimals ? 2 : 0);
    }
    return price.substr(0, start) + number + price.substr(end);
}

} // namespace menu::PackLook
