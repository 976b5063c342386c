#include "playtest/Playtest.h"

#include "analytics/AnalyticManager.h"
#include "analytics/providers/AdTraceAnalytic.h"
#include "data/design/DesignData.h"
#include "data/design/shop/ShopResources.h"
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
    DesignData design;
    design.LoadDesignData();
    for (const std::string& sku : design.shopResources->allGameSku) {
        if (std::ranges::count(sandbox::Catalogue(), sku, &sandbox::CatalogueItem::id) == 1) continue;
        Content::ReportProblem("sandbox/store.json", 0, "the game sells '" + sku + "', which must be listed once");
    }
}

const ContentCheck kStore({"store", CheckStore});

} // namespace
} // namespace playtest
