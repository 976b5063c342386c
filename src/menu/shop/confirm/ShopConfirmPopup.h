#pragma once

#include "app/navigation/UIPopup.h"
#include "menu/shop/confirm/ShopItemDTO.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace app {
class RewardView;
}

namespace menu {

/// Asks before the shop spends coins or gems, takes the price, and runs the card's grant.
class ShopConfirmPopup : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::ShopConfirmPanelPopup; }
    /// Nothing can be bought until `UpdateView`.
    void Show(ScreenDataPtr data) override;
    void UpdateView(ShopItemDTO item);

    void OnCreated() override;

private:
    void OnButtonClicked();

    Ref<app::RewardView> rewardView;
    Ref<Text> titleText;
    Ref<Text> descriptionText;
    Ref<Text> buttonText;
    Ref<Image> priceIcon;
    Ref<Button> buyButton;
    Ref<Button> closeButton;
    FIELDS(rewardView, titleText, descriptionText, buttonText, priceIcon, buyButton, closeButton)

    ShopItemDTO shopItem;
};

} // namespace menu
