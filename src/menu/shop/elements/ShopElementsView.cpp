#include "menu/shop/elements/ShopElementsView.h"

#include "app/text/DynamicTexts.h"
#include "data/store/IIapService.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/text/NumberUtils.h"
#include "menu/shop/ShopFlow.h"
#include "menu/shop/elements/ElementViewPopup.h"

#include <algorithm>

namespace menu {

REGISTER_COMPONENT(ShopElementsView)

namespace {

constexpr PriceType kPriceSpriteOrder[] = {PriceType::USD, PriceType::Coin, PriceType::Gem, PriceType::Free};
constexpr size_t kFreeTextSprite = 4;

} // namespace

void ShopElementsView::InitView() {
    SetActive(false);
    button->onClick.Clear();
    button->onClick.Subscribe(this, [this] { _elementViewPopup->UpdateView(shopElement, this); });
}

Sprite ShopElementsView::GetCurrencyIcon(PriceType type) const {
    const auto found = std::ranges::find(kPriceSpriteOrder, type);
    return found == std::end(kPriceSpriteOrder) ? Sprite() : priceSprites.at(found - kPriceSpriteOrder);
}

Vec3 ShopElementsView::GetIconPosition() const {
    return icon->GetTransform()->Position();
}

void ShopElementsView::UpdateView(const ShopElement& element) {
    shopElement = element;
    elementName->SetText(Localize(element.ElementName));
    amount->SetText(NumberUtils::FormatAmount(element.Amount));
    icon->SetSprite(element.Icon);
    mainFrame->SetSprite(elementFrame.at(element.ElementType == SectionType::Gem ? 0 : 1));
    const bool isFree = element.Price == "Free";
    price->SetText(isFree ? Localize("Free") : element.Price);
    currencyIcon->SetSprite(isFree ? priceSprites.at(kFreeTextSprite) : GetCurrencyIcon(element.PriceType));
    currencyIcon->SetActive(element.sku.empty() && currencyIcon->GetSprite());
    if (!element.sku.empty()) ShowStorePrice();
    SetActive(true);
}

void ShopElementsView::ShowStorePrice() {
    price->SetText(Localize("_SHOP_NOT_AVAILABLE"));
    ShopFlow::Attempt(fmt::format("[ShopElementsView] Failed to load product '{}'", shopElement.sku), [this] {
        if (const auto product = AppServiceLocator::Require<IIapService>().GetProduct(shopElement.sku))
            price->SetText(product->Price);
    });
}

} // namespace menu
