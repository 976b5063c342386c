#include "menu/shop/ShopFlow.h"

#include "analytics/AnalyticManager.h"
#include "app/NavigationManager.h"
#include "data/AppData.h"
#include "menu/frame/bars/BottomMenuUI.h"
#include "monetization/ads/AdManager.h"

namespace menu::ShopFlow {
namespace {

Task<> RunInFocus(std::function<void()> action) {
    co_await Until([] { return AppData::Instance()->IsAppInFocus(); });
    action();
}

} // namespace

void WhenInFocus(std::function<void()> action) {
    StartDetached(RunInFocus(std::move(action)));
}

void WatchAd(const std::string& placement, std::function<void()> grant) {
    monetization::AdManager::Instance()->DisplayAd(monetization::AdType::Rewarded, placement,
                                                   [grant] { WhenInFocus(grant); });
}

void Attempt(std::string_view failure, const std::function<void()>& step) {
    try {
        step();
    } catch (const std::exception& error) {
        BetterDebug::LogError(fmt::format("{}: {}", failure, error.what()));
    }
}

void LogItemClicked(const SectionItem& item) {
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::ShopItemClicked,
                                         {{"ItemName", item.itemName}, {"ProductID", item.sku}});
}

void ShowMessage(SystemMessagePopupType type) {
    if (const auto navigation = app::NavigationManager::Instance()) navigation->ShowSystemMessagePopup(type);
}

void RefreshTabBadges() {
    if (BottomMenuUI::IsExist()) BottomMenuUI::Instance()->CheckForUpgrade();
}

} // namespace menu::ShopFlow
