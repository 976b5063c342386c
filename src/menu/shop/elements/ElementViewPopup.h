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

class FreeElementCycle;
class ShopElementsView;

/// Spare: sells one shop element: for coins or gems in this popup, for real money, or free a few times in a cycle.
class ElementViewPopup : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::ElementViewPopup; }
    /// Opens the popup, but for a store product, which is bought without it. The currency flies from `card`, if any.
    void UpdateView(const ShopElement& element, Ref<ShopElementsView> card);
    Ref<Button> CurrencyPurchaseButton() const { return currencyPurchaseButton; }
    TimeSpan GetRemainingCooldownTime() const;
    TimeSpan GetRemainingCoinCooldownTime() const;
    void ResetUses();

    void OnCreated() override;

private:
    FreeElementCycle CycleOf(SectionType elementType) const;
    void ShowElement();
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
    int maxUses = 3;
    float cooldownHours = 3;
    int maxCoinUses = 3;
    float coinCooldownHours = 3;
    FIELDS(title, amount, frameIcon, icon, iconFrameSprites, insufficientView, insufficientText, currencyPurchaseButton,
           appPurchaseButton, closeButton, priceIcon, priceText, maxUses, cooldownHours, maxCoinUses, coinCooldownHours)

    ShopElement shopElement;
    Ref<ShopElementsView> elementView;
    /// So that a second tap, while the popup closes, buys nothing.
    bool isAnswered = false;
};

} // namespace menu
