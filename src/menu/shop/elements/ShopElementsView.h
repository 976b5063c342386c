#pragma once

#include "data/design/shop/ShopSection.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

class ElementViewPopup;

/// Spare: the card of one shop element, for a screen that sells it outside the section list.
class ShopElementsView : public Component {
public:
    void InitView();
    void UpdateView(const ShopElement& element);

    /// The popup that a tap opens.
    void SetElementPopupView(Ref<ElementViewPopup> popup) { _elementViewPopup = popup; }
    Sprite GetCurrencyIcon(PriceType type) const;
    Vec3 GetIconPosition() const;

private:
    void ShowStorePrice();

    Ref<Text> elementName;
    Ref<Text> amount;
    Ref<Text> price;
    Ref<Image> icon;
    Ref<Button> button;
    Ref<Image> mainFrame;
    /// For gems, and for everything else.
    std::vector<Sprite> elementFrame;
    /// For dollars, coins, gems, the price type `Free`, and the price text "Free".
    std::vector<Sprite> priceSprites;
    Ref<Image> currencyIcon;
    FIELDS(elementName, amount, price, icon, button, mainFrame, elementFrame, priceSprites, currencyIcon)

    ShopElement shopElement;
    Ref<ElementViewPopup> _elementViewPopup;
};

} // namespace menu
