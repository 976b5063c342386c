#pragma once

#include "app/navigation/UIPopup.h"
#include "data/design/shop/OfferPack.h"

namespace engine {
class Button;
class Image;
class ParticleSystem;
class Text;
} // namespace engine

namespace app {
class RewardView;
}

namespace menu {

struct OfferPackData {
    OfferPack pack;
    /// Where the popup was opened.
    std::string Source;
};

/// The popup that sells one offer pack.
class OfferPackPopupView : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::OfferPackPopup; }
    void InitView();
    void UpdateView(OfferPackData newData);
    void Show(ScreenDataPtr) override;
    void Hide() override;

    void OnBound() override;

private:
    void ShowPrices();
    void ShowLook();
    void LogInteraction(const std::string& button) const;
    void OnPurchaseClicked();
    void OnCloseClicked();

    Ref<Text> titleText, subtitleText, currentPriceText, originalPriceText;
    Ref<Button> purchaseButton;
    std::vector<Ref<Button>> closeButtons;
    Ref<Image> background, icon, firstGemImage, secondGemImage, noAdsBadge, purchaseButtonImage;
    Ref<ParticleSystem> particles;
    std::vector<Ref<app::RewardView>> rewardViewItems;
    FIELDS(titleText, subtitleText, currentPriceText, originalPriceText, purchaseButton, closeButtons, background, icon,
           firstGemImage, secondGemImage, noAdsBadge, purchaseButtonImage, particles, rewardViewItems)

    OfferPackData offer;
};

} // namespace menu
