#include "menu/shop/elements/ShopElementsView.h"

#include "app/text/DynamicTexts.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/shop/elements/ElementViewPopup.h"
#include "menu/shop/page/ShopCatalogue.h"

namespace menu {

REGISTER_COMPONENT(ShopElementsView)

void ShopElementsView::InitView() {
    SetActive(false);
    button->onClick.Clear();
    button->onClick.Subscribe(this, [this] { ElementViewPopup::Offer(shopElement, icon); });
}

Sprite ShopElementsView::GetCurrencyIcon(const ShopElement& element) const {
    if (!element.sku.empty()) return {};
    return ShopCatalogue::PriceIcon(element.Price == "Free" ? PriceType::Free : element.PriceType);
}

void ShopElementsView::UpdateView(const ShopElement& element) {
    shopElement = element;
    elementName->SetText(app::Localize(element.ElementName));
    amount->SetText(std::to_string(element.Amount));
    icon->SetSprite(element.Icon);
    mainFrame->SetSprite(elementFrame.at(element.ElementType == SectionType::Gem ? 0 : 1));
    currencyIcon->SetSprite(GetCurrencyIcon(element));
    currencyIcon->SetActive(bool(currencyIcon->GetSprite()));
    if (element.sku.empty()) {
        price->SetText(element.Price);
    } else {
        const auto product = ShopCatalogue::FindProduct(element.sku);
        price->SetText(product ? product->Price : "Not Available");
    }
    SetActive(true);
}

} // namespace menu
