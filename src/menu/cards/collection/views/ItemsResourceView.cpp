/*
 * Draws one currency counter and makes a tap open the popup for the matching reward type.
 */
#include "menu/cards/collection/views/ItemsResourceView.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/CardPopups.h"
#include "menu/cards/collection/views/CardDisplay.h"

namespace menu {

REGISTER_COMPONENT(ItemsResourceView)

void ItemsResourceView::Show(const ItemsResourceViewData& data) {
    itemBackGroundImage->SetColor(data.itemData.itemColor);
    itemImage->SetSprite(data.itemData.itemSprite);
    numberText->SetText(StockLabel(data.number));
    const RewardType type = GetRewardType(data.itemData.currencyType);
    // Show can run again on the same view; without the clearing, handlers would pile up and one
    // tap would open several popups.
    itemResourceButton->onClick.Clear();
    itemResourceButton->onClick.Subscribe(this, [this, type] { ShowStockInfo(type, *this); });
}

// Matches by name, not by numeric value: CurrencyType::Coin finds RewardType::Coin wherever each
// stands in its enum. Without a match it logs an error and returns None.
RewardType ItemsResourceView::GetRewardType(CurrencyType currency) {
    for (const RewardType type : EnumValues<RewardType>()) {
        if (EnumName(type) == EnumName(currency)) return type;
    }
    Log::Error(fmt::format("[ItemsResourceView] No matching RewardType found for CurrencyType '{}'.\n"
                           "Ensure that RewardType contains an enum value with the EXACT same name.",
                           EnumName(currency)));
    return RewardType::None;
}

} // namespace menu
