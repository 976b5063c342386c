#pragma once

#include "data/design/rewards/SeasonPassConfigSO.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace features {

/// The card over a paid track: its price and discount, or that the player owns it.
class SeasonPassPaidTrackOfferView : public Component {
public:
    void Bind(const SeasonPassOfferConfig& offer, bool owned);
    /// Shows these as they are, in place of an offer.
    void SetPresentation(Sprite icon, const std::string& price, const std::string& discount);
    void SetPurchaseAction(std::function<void()> action) { purchaseRequested = std::move(action); }
    void SetMotion(float scale, float degrees = 0);

    void OnCreated() override;

private:
    void HandlePurchaseRequested();
    void ShowDiscount(const std::string& discount);

    Ref<Button> purchaseButton;
    Ref<Image> passIcon;
    Ref<Text> originalPriceText;
    Ref<Text> priceText;
    Ref<SceneObject> discountBadge;
    Ref<Text> discountText;
    FIELDS(purchaseButton, passIcon, originalPriceText, priceText, discountBadge, discountText)

    std::function<void()> purchaseRequested;
};

} // namespace features
