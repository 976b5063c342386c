#include "playtest/Playtest.h"

#include "analytics/AnalyticManager.h"
#include "analytics/providers/AdTraceAnalytic.h"
#include "data/AppData.h"
#include "data/design/shop/ShopResources.h"
#include "data/save/ProfileCompletion.h"
#include "economy/purchases/ProductGrants.h"
#include "engine/assets/Content.h"
#include "monetization/purchases/selection/IABConfig.h"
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

void CheckStore(support::Harness&, Json&) {
    ReadSettings();
    const Ref<AppData> appData = SceneObject::Create("Managers")->AddComponent<AppData>();
    CompleteProfile();
    for (const std::string& sku : appData->shopResources->allGameSku) {
        if (std::ranges::count(sandbox::Catalogue(), sku, &sandbox::CatalogueItem::id) != 1)
            Content::ReportProblem("sandbox/store.json", 0, "the game sells '" + sku + "', which must be listed once");
        if (!economy::FindProductGrant(sku))
            Content::ReportProblem("design/shop/Shop.json", 0, "whoever pays for '" + sku + "' gets nothing");
    }
}

const ContentCheck kStore({"store", CheckStore});

} // namespace
} // namespace playtest
