#pragma once

#include "data/design/shop/ShopSection.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

/// The card of one shop element, for a screen that sells it outside the section list.
class ShopElementsView : public Component {
public:
    void InitView();
    void UpdateView(const ShopElement& element);

private:
    Sprite GetCurrencyIcon(const ShopElement& element) const;

    Ref<Text> elementName;
    Ref<Text> amount;
    Ref<Text> price;
    Ref<Image> icon;
    Ref<Button> button;
    Ref<Image> mainFrame;
    /// For gems, and for everything else.
    std::vector<Sprite> elementFrame;
    Ref<Image> currencyIcon;
    FIELDS(elementName, amount, price, icon, button, mainFrame, elementFrame, currencyIcon)

    ShopElement shopElement;
};

} // namespace menu
