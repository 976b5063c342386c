#include "menu/shop/offers/OfferPackPopupManager.h"

#include "analytics/ShopAnalyticService.h"
#include "app/navigation/NavigationManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/liveops/OfferResolver.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "data/store/IIapService.h"
#include "foundation/services/AppServiceLocator.h"
#include "menu/shop/offers/OfferPackPopupView.h"
#include "menu/shop/offers/OfferPurchaseService.h"
#include "menu/shop/page/ShopCatalogue.h"

namespace menu {

using app::NavigationManager;
using app::UIScreenName;

REGISTER_COMPONENT(OfferPackPopupManager)

namespace {

constexpr double kStoreWaitSeconds = 5;
constexpr double kSecondsBetweenPacks = 1;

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

} // namespace

void OfferPackPopupManager::OnCreated() {
    OnPopupClosedOrPurchasedEvent.Subscribe(this, [this] {
        if (IsActive() && !offerPackQueue.empty()) StartRoutine(ShowNextOfferPackAfterDelay());
    });
}

void OfferPackPopupManager::TryShowStartPack() {
    SyncActiveSplashOfferPack();
    StartRoutine(ShowStartPackSequence());
}

Task<> OfferPackPopupManager::ShowStartPackSequence() {
    const double deadline = Time::RealNow() + kStoreWaitSeconds;
    // At least one frame, so that the question about an unfinished battle comes first.
    do {
        co_await NextFrame();
    } while (!AppServiceLocator::Require<IIapService>().Initialized() && Time::RealNow() < deadline);
    if (CurrentProgression().lastUnlockedChapter > 0) EnqueueOfferPacks(GetOfferPacks());
}

std::vector<std::string> OfferPackPopupManager::GetOfferPacks() {
    return OfferResolver::GetStartupPopupOfferSkus();
}

void OfferPackPopupManager::EnqueueOfferPacks(const std::vector<std::string>& skus) {
    offerPackQueue.insert(offerPackQueue.end(), skus.begin(), skus.end());
    ShowNextOfferPack();
}

void OfferPackPopupManager::ShowNextOfferPack() {
    std::erase_if(offerPackQueue, OfferPurchaseService::IsPurchased);
    if (offerPackQueue.empty()) return;
    const std::string sku = offerPackQueue.front();
    offerPackQueue.pop_front();
    ShowOfferPack(sku, analytics::ShopAnalyticService::SourceAfterLogin);
}

Task<> OfferPackPopupManager::ShowNextOfferPackAfterDelay() {
    co_await RealSeconds(kSecondsBetweenPacks);
    // There is one popup: a pack that is open or covered must not be replaced under the player's finger.
    if (!NavigationManager::Instance()->IsOpenPopup(UIScreenName::OfferPackPopup)) ShowNextOfferPack();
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
