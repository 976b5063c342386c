#include "playtest/Playtest.h"
#include "playtest/checks/NewPlayer.h"

#include "analytics/AnalyticManager.h"
#include "analytics/providers/AdTraceAnalytic.h"
#include "data/design/shop/ShopResources.h"
#include "data/liveops/ShopLookup.h"
#include "economy/grants/ProductGrants.h"
#include "engine/assets/Content.h"
#include "foundation/config/BuildConfig.h"
#include "monetization/stores/base/IABConfig.h"
#include "sandbox/store/Catalogue.h"

namespace playtest {

using namespace monetization;

namespace {

/// Reading a file is what reports its faults.
void ReadSettings() {
    IABConfig::Load();
    WebShopSettings::Load();
    (void)Asset<analytics::AdTraceData>("design/AdTraceData");
    (void)Asset<std::vector<analytics::ValidAnalyticEvents>>("design/AnalyticsWhitelists");
}

/// Without its entry, the privacy policy and the licence open nothing, and updates are looked up in another store.
void CheckOwnStore() {
    const BuildConfig& build = BuildConfig::Current();
    if (!build.GetStoreConfig())
        Content::ReportProblem("design/BuildConfig.json", 0, fmt::format("storeConfigs lacks {}", build.storeType));
}

/// Crossed-out prices are reckoned from the design's price and the store's.
void RequirePrice(std::string_view sku, double designed) {
    const sandbox::CatalogueItem* item = FindBy(sandbox::Catalogue(), &sandbox::CatalogueItem::id, sku);
    if (!item || Approximately(float(item->price), float(designed))) return;
    Content::ReportProblem("design/shop/Shop.json", 0,
                           fmt::format("'{}' costs {:.2f}, and {:.2f} in the store", sku, designed, item->price));
}

void CheckPrices(const ShopResources& shop) {
    for (const OfferPack& pack : shop.offerPackResources.offerPackList.offer_packs)
        RequirePrice(pack.sku, pack.Current_Cost);
    for (const auto* sections : {&shop.shopElementLists.shopElements, &shop.eventOffers}) {
        for (const ShopSection& section : *sections) {
            for (const SectionItem& item : section.SectionItems) {
                if (const Price* price = FindBy(item.prices, &Price::priceType, PriceType::USD))
                    RequirePrice(item.sku, price->cost);
            }
        }
    }
}

/// A pack is sold by the menu's popup, by the shop or by an event.
void CheckPackIsSold(const ShopResources& shop, const OfferPack& pack) {
    if (pack.eventType != EventType::None || !pack.eventKey.empty()) return;
    if (std::ranges::count(shop.offerPackResources.offerPacksForPopup, pack.sku) > 0) return;
    for (const ShopSection& section : shop.shopElementLists.shopElements) {
        if (FindBy(section.SectionItems, &SectionItem::sku, pack.sku)) return;
    }
    const ShopSection* event = ShopLookup::FindEventSectionForSku(shop, pack.sku);
    if (event && event->SectionType != SectionTypes::EventOffer) return; // Halloween and the like sell their section.
    Content::ReportProblem(
        "design/shop/Shop.json", 0,
        fmt::format("nothing sells '{}': it needs an eventKey, or a place in offerPacksForPopup", pack.sku));
}

void CheckStore(support::Harness&, Json&) {
    ReadSettings();
    CheckOwnStore();
    const Ref<AppData> appData = DataOfNewPlayer();
    for (const std::string& sku : appData->shopResources->allGameSku) {
        if (std::ranges::count(sandbox::Catalogue(), sku, &sandbox::CatalogueItem::id) != 1)
            Content::ReportProblem("sandbox/store.json", 0, "the game sells '" + sku + "', which must be listed once");
        if (!economy::FindProductGrant(sku))
            Content::ReportProblem("design/shop/Shop.json", 0, "whoever pays for '" + sku + "' gets nothing");
    }
    CheckPrices(*appData->shopResources);
    for (const OfferPack& pack : appData->shopResources->offerPackResources.offerPackList.offer_packs)
        CheckPackIsSold(*appData->shopResources, pack);
}

const ContentCheck kStore({"store", CheckStore});

} // namespace
} // namespace playtest
