/*
 * Builds the key and text pairs of each shop event and passes them to AnalyticManager::LogEvent by
 * event type, so the whitelists decide who receives them. Two helpers give both popups the same
 * keys, and the public methods differ in the popup name and source they fill in.
 */
#include "analytics/ShopAnalyticService.h"

#include "analytics/AnalyticManager.h"

namespace analytics {
namespace {

void LogShown(const std::string& popup, const std::string& sku, const std::string& source) {
    AnalyticManager::LogEvent(EventTypes::PopupShown, {{"PopupName", popup}, {"ProductID", sku}, {"Source", source}});
}

// The keys match those of LogShown, with ButtonType added, so a popup's showing and its clicks can
// be joined on PopupName, ProductID and Source.
void LogInteraction(const std::string& popup, const std::string& buttonType, const std::string& sku,
                    const std::string& source) {
    AnalyticManager::LogEvent(
        EventTypes::PopupIntract,
        {{"ButtonType", buttonType}, {"ProductID", sku}, {"Source", source}, {"PopupName", popup}});
}

} // namespace

void ShopAnalyticService::LogOfferPackPopupShown(const std::string& sku, const std::string& source) {
    LogShown(PopupOfferPack, sku, source);
}

void ShopAnalyticService::LogMiniShopPopupShown(const std::string& sku) {
    LogShown(PopupMiniShop, sku, SourceMiniShop);
}

void ShopAnalyticService::LogOfferPackPopupInteract(const std::string& buttonType, const std::string& sku,
                                                    const std::string& source) {
    LogInteraction(PopupOfferPack, buttonType, sku, source);
}

void ShopAnalyticService::LogMiniShopPopupInteract(const std::string& buttonType, const std::string& sku) {
    LogInteraction(PopupMiniShop, buttonType, sku, SourceMiniShop);
}

// Uses the item event, which carries no PopupName; the source alone tells that the click came from
// the mini shop.
void ShopAnalyticService::LogMiniShopItemClicked(const std::string& sku) {
    AnalyticManager::LogEvent(EventTypes::ShopItemClicked, {{"ProductID", sku}, {"Source", SourceMiniShop}});
}

} // namespace analytics
