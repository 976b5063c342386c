#pragma once

#include "data/design/rewards/SeasonPassConfigSO.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace features {

/// The card over a paid track: its price and discount, or that the player owns it.
class SeasonPassPaidTrackOfferView : public Component {
public:
    Event<> purchaseRequested;

    void Bind(const SeasonPassOfferConfig& offer, bool owned);
    void SetMotion(float scale, float degrees = 0);

    void OnCreated() override;

private:
    Ref<Button> purchaseButton;
    Ref<Text> originalPriceText;
    Ref<Text> priceText;
    Ref<SceneObject> discountBadge;
    Ref<Text> discountText;
    FIELDS(purchaseButton, originalPriceText, priceText, discountBadge, discountText)
};

} // namespace features
