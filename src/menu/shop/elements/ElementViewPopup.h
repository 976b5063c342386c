#pragma once

#include "app/navigation/UIPopup.h"
#include "data/design/shop/ShopSection.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

/// Sells one shop element: for coins or gems in this popup, for real money, or free a few times in a cycle.
class ElementViewPopup : public app::UIPopup {
public:
    /// A store product is bought without the popup. The currency flies from `source`, which may be empty.
    static void Offer(const ShopElement& element, Ref<SceneNode> source);

    app::UIScreenName Name() const override { return app::UIScreenName::ElementViewPopup; }

    void OnCreated() override;

private:
    void UpdateView(const ShopElement& element, Ref<SceneNode> source);
    void OnCurrencyButtonClicked();

    Ref<Text> title;
    Ref<Text> amount;
    Ref<Image> frameIcon;
    Ref<Image> icon;
    /// When the player cannot pay, and when the player can.
    std::vector<Sprite> iconFrameSprites;
    Ref<SceneObject> insufficientView;
    Ref<Text> insufficientText;
    Ref<Button> currencyPurchaseButton;
    Ref<Button> appPurchaseButton;
    Ref<Button> closeButton;
    Ref<Image> priceIcon;
    Ref<Text> priceText;
    FIELDS(title, amount, frameIcon, icon, iconFrameSprites, insufficientView, insufficientText, currencyPurchaseButton,
           appPurchaseButton, closeButton, priceIcon, priceText)

    /// Empty once it has been bought.
    std::optional<ShopElement> shopElement;
    Ref<SceneNode> elementView;
};

} // namespace menu
