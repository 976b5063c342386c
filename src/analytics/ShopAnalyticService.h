/*
 * Separates the shop's code from the analytics hub: callers can hold the interface, and the
 * implementation translates each call into an event. The methods keep no state and need no order,
 * so a shown report is not required before an interaction. Offer-pack calls name their source,
 * while mini-shop calls have theirs filled in.
 */
#pragma once

#include "foundation/Prelude.h"

namespace analytics {

/// Reports what happens in the offer-pack popup and in the battle's mini shop.
class IShopAnalyticService {
public:
    // Lets an implementation be deleted through a pointer to the interface.
    virtual ~IShopAnalyticService() = default;

    virtual void LogOfferPackPopupShown(const std::string& sku, const std::string& source) = 0;
    virtual void LogMiniShopPopupShown(const std::string& sku) = 0;
    // The button type is free text and is sent unchanged.
    virtual void LogOfferPackPopupInteract(const std::string& buttonType, const std::string& sku,
                                           const std::string& source) = 0;
    virtual void LogMiniShopPopupInteract(const std::string& buttonType, const std::string& sku) = 0;
    virtual void LogMiniShopItemClicked(const std::string& sku) = 0;
};

/// Turns the shop's reports into standard events of the analytics hub.
class ShopAnalyticService : public Object, public IShopAnalyticService {
public:
    static constexpr const char* SourceAfterLogin = "AfterLogin";
    // Filled in by the mini-shop methods themselves, which is why they take no source.
    static constexpr const char* SourceMiniShop = "MiniShop";
    static constexpr const char* SourceOffersButton = "OffersButton";
    // Sent as PopupName, so a changed text reaches the providers as a different popup.
    static constexpr const char* PopupOfferPack = "OfferPackPopup";
    static constexpr const char* PopupMiniShop = "MiniShopPopup";

    void LogOfferPackPopupShown(const std::string& sku, const std::string& source) override;
    void LogMiniShopPopupShown(const std::string& sku) override;
    void LogOfferPackPopupInteract(const std::string& buttonType, const std::string& sku,
                                   const std::string& source) override;
    void LogMiniShopPopupInteract(const std::string& buttonType, const std::string& sku) override;
    void LogMiniShopItemClicked(const std::string& sku) override;
};

} // namespace analytics
