#include "menu/frame/bars/ShopBadgeResolver.h"

#include "data/AppData.h"

namespace menu::ShopBadgeResolver {

std::optional<ShopBadgeTarget> TryGetFirstActiveTarget() {
    const Ref<AppData> game = AppData::Instance();
    if (!game || game->IsShopLock()) return std::nullopt;
    if (game->IsFreeGemAvailable()) return ShopBadgeTarget{SectionType::DailyDeals, BadgeType::Free};
    if (game->IsFreeCoinAvailable()) return ShopBadgeTarget{SectionType::Coin, BadgeType::Free};
    if (game->IsGemWithAdAvailable()) return ShopBadgeTarget{SectionType::DailyDeals, BadgeType::Alert};
    if (game->IsCoinWithAdAvailable()) return ShopBadgeTarget{SectionType::Coin, BadgeType::Alert};
    if (game->IsAdForChestReady()) return ShopBadgeTarget{SectionType::Kits, BadgeType::Alert};
    if (game->IsRouletteAdAvailable()) return ShopBadgeTarget{SectionType::Roulette, BadgeType::Alert};
    return std::nullopt;
}

BadgeType GetMainMenuBadge() {
    return TryGetFirstActiveTarget().value_or(ShopBadgeTarget{}).BadgeType;
}

} // namespace menu::ShopBadgeResolver
