#include "battle/ui/shop/MiniShopUI.h"

#include "app/AppUI.h"
#include "app/text/DynamicTexts.h"
#include "battle/ui/shop/MiniShopItemView.h"
#include "data/AppData.h"
#include "data/store/IIapService.h"
#include "foundation/services/AppServiceLocator.h"

namespace battle {

REGISTER_COMPONENT(MiniShopUI)

void MiniShopUI::InitView() {
    root->SetActive(true);
    shopItem->InitView();
}

void MiniShopUI::Show(std::function<void()> onClose) {
    const auto store = AppServiceLocator::Get<IIapService>();
    const auto product = store ? store->TryGetProduct(shopSku) : std::nullopt;
    // Without its shop element a product would be paid for and credit nothing.
    const ShopElement* element = product ? AppData::Instance()->GetShopElementBySKU(product->Identifier) : nullptr;
    if (element) {
        shopItem->UpdateView(*product, *element, std::move(onClose));
        return;
    }
    app::ShowToast(Localize("_MSG_SHOP_IS_NOT_AVAILABLE_AT_THE_MOMENT"), Color::Red());
    if (onClose) onClose();
}

} // namespace battle
