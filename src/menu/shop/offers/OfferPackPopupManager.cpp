#include "menu/shop/offers/OfferPackPopupManager.h"

#include "analytics/ShopAnalyticService.h"
#include "app/NavigationManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/liveops/OfferResolver.h"
#include "data/liveops/ShopLookup.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "data/store/IIapService.h"
#include "foundation/services/AppServiceLocator.h"
#include "menu/MainSceneHandler.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/offers/OfferPackPopupView.h"
#include "menu/shop/offers/OfferPurchaseService.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace menu {

using app::NavigationManager;
using app::UIScreenName;

REGISTER_COMPONENT(OfferPackPopupManager)

namespace {

constexpr double kStoreWaitSeconds = 5;

/// The next start draws the splash before any campaign is known, so the profile remembers it.
void SyncActiveSplashOfferPack() {
    OfferPackSplashSaveData& stored = CurrentProfile().activeOfferPackSplash;
    OfferPackSplashSaveData active;
    const auto offer = OfferResolver::TryGetActiveSplashOfferPack();
    if (offer) {
        const auto& [pack, campaign] = *offer;
        active = {pack.sku, campaign.eventKey.empty() ? pack.eventKey : campaign.eventKey, campaign.campaignId,
                  campaign.endTime};
    }
    if (offer ? stored.Matches(active) : !stored.HasData()) return;
    stored = active;
    Hub().SaveProfile();
}

/// The same pack does not greet the player twice in a row while another can.
std::string ChooseGreetingPack() {
    const std::string last = Device().preferences->GetString(OfferPackPopupManager::kLastGreetingKey);
    const std::vector<std::string> packs = OfferPackPopupManager::GetOfferPacks();
    const auto fresh = std::ranges::find_if(packs, [&](const std::string& sku) { return sku != last; });
    if (fresh != packs.end()) return *fresh;
    return packs.empty() ? std::string() : packs.front();
}

} // namespace

void OfferPackPopupManager::TryShowStartPack(bool mayGreet) {
    SyncActiveSplashOfferPack();
    if (mayGreet) StartRoutine(ShowStartPackSequence());
}

Task<> OfferPackPopupManager::ShowStartPackSequence() {
    const double deadline = Time::RealNow() + kStoreWaitSeconds;
    // At least one frame, so that the question about an unfinished battle comes first.
    do {
        co_await NextFrame();
    } while (!AppServiceLocator::Require<IIapService>().Initialized() && Time::RealNow() < deadline);
    // An offer that comes late would open under the player's finger.
    if (CurrentProgression().lastUnlockedChapter <= 0 || MainSceneHandler::Instance()->HasBooted()) co_return;
    const std::string sku = ChooseGreetingPack();
    if (sku.empty()) co_return;
    Device().preferences->SetString(kLastGreetingKey, sku);
    ShowOfferPack(sku, analytics::ShopAnalyticService::SourceAfterLogin);
}

std::vector<std::string> OfferPackPopupManager::GetOfferPacks() {
    std::vector<std::string> skus = OfferResolver::GetStartupPopupOfferSkus();
    for (const std::string& sku : OfferResolver::GetUnboughtStarterOffers())
        ShopLookup::AddSku(skus, sku);
    std::erase_if(skus, OfferPurchaseService::IsPurchased);
    return skus;
}

void OfferPackPopupManager::ShowOfferPack(const std::string& sku, const std::string& source) {
    const OfferPack* pack = ShopCatalogue::Design().offerPackResources.FindOfferPack(sku);
    if (!pack) return;
    const auto popup = NavigationManager::Instance()->ShowPopup<OfferPackPopupView>(UIScreenName::OfferPackPopup, {},
                                                                                    app::PopupMode::Queue);
    if (const auto analytics = AppServiceLocator::Get<analytics::IShopAnalyticService>())
        analytics->LogOfferPackPopupShown(sku, source);
    popup->UpdateView({*pack, source});
}

} // namespace menu
