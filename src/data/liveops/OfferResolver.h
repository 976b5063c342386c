#pragma once

#include "data/design/shop/OfferPack.h"
#include "data/design/shop/ShopSection.h"
#include "data/liveops/LiveOpsCampaignConfig.h"

/// Turns the active campaigns into the offers that each place in the game shows. Every answer leaves out what the
/// player has bought, and all but the shop's leave out what is still locked.
namespace data::OfferResolver {

/// The lowest unlocked chapter at which Halloween offers unlock.
inline constexpr int ChapterNeedForLuckySpin = 3;

struct SplashOffer {
    OfferPack offerPack;
    LiveOpsCampaignConfig campaign;
};

/// A section for each shop campaign that has something left to sell.
std::vector<ShopSection> GetShopEventSections();
std::vector<std::string> GetBattleSidePanelOfferSkus();
/// The campaigns' offers, then the first starter offer that is not bought.
std::vector<std::string> GetStartupPopupOfferSkus();
std::vector<std::string> GetUnboughtStarterOffers();
/// The offer that takes over the loading screen, if any.
std::optional<SplashOffer> TryGetActiveSplashOfferPack();

} // namespace data::OfferResolver
