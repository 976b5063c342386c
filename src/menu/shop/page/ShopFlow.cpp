/*
 * Small helpers shared by the shop: they delay an action until the app is in focus, start rewarded
 * ads, log item clicks, show system messages and refresh the tab badges.
 */
#include "menu/shop/page/ShopFlow.h"

#include "app/navigation/NavigationManager.h"
#include "data/AppData.h"
#include "menu/shell/bars/BottomMenuUI.h"
#include "monetization/ads/AdManager.h"
#include "monetization/analytics/AnalyticManager.h"

namespace menu::ShopFlow {
namespace {

// The action is taken by value, so the coroutine still owns it after the caller has returned.
Task<> RunInFocus(std::function<void()> action) {
    co_await Until([] { return AppData::Instance()->IsAppInFocus(); });
    action();
}

} // namespace

// Runs detached, so whatever the action captures must stay valid until focus returns.
void WhenInFocus(std::function<void()> action) {
    StartDetached(RunInFocus(std::move(action)));
}

// The grant does not run directly in the ad's callback but waits there for the app to regain
// focus.
void WatchAd(const std::string& placement, std::function<void()> grant) {
    monetization::AdManager::Instance()->DisplayAd(monetization::AdType::Rewarded, placement,
                                                   [grant] { WhenInFocus(grant); });
}

void LogItemClicked(const SectionItem& item) {
    monetization::AnalyticManager::LogEvent(monetization::EventTypes::ShopItemClicked,
                                            {{"ItemName", item.itemName}, {"ProductID", item.sku}});
}

void ShowMessage(SystemMessagePopupType type) {
    if (const auto navigation = app::NavigationManager::Instance()) navigation->ShowSystemMessagePopup(type);
}

void RefreshTabBadges() {
    if (BottomMenuUI::IsExist()) BottomMenuUI::Instance()->CheckForUpgrade();
}

} // namespace menu::ShopFlow
