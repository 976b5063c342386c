#pragma once

#include "app/navigation/UIPopup.h"
#include "data/store/ShopRedirectorData.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

/// Opens when coins fall short. Its button pays for the missing ones with gems, or, if those fall short too, leads
/// to the shop's gems.
class ShopRedirectorPopUp : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::ShopRedirector; }
    void InitView(ShopRedirectorData offer);

    void OnCreated() override;

private:
    void OnGoToShopButtonClicked();

    Ref<Image> currencyIcon;
    Ref<Text> missingAmountText;
    Ref<Text> missingAmountOnIconText;
    Ref<Button> goToShopButton;
    Ref<Button> closeButton;
    Ref<Text> gemCostAmountText;
    FIELDS(currencyIcon, missingAmountText, missingAmountOnIconText, goToShopButton, closeButton, gemCostAmountText)

    /// Empty once it has been answered, so that a second tap pays nothing.
    std::optional<ShopRedirectorData> cachedShopRedirectorData;
    /// What the offer was reckoned with.
    int64_t coinsAtOffer = 0;
};

} // namespace menu
