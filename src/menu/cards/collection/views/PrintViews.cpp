#include "menu/cards/collection/views/PrintViews.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/CardPopups.h"
#include "menu/cards/collection/views/CardDisplay.h"

namespace menu {

REGISTER_COMPONENT(PrintStackView)
REGISTER_COMPONENT(TowersResourceView)
REGISTER_COMPONENT(SkillsResourceView)

void PrintStackView::ShowStack(RewardType kind, const Sprite& picture, int count) {
    image->SetSprite(picture);
    numberText->SetText(StockLabel(count));
    button->onClick.Clear();
    button->onClick.Subscribe(this, [this, kind] { ShowStockInfo(kind, *this); });
}

void TowersResourceView::Show(const TowersResourceViewData& data) {
    ShowStack(RewardType::Blueprint, PrintPictureOf(data.BlueprintItem.turretType), data.BlueprintItem.count);
}

void SkillsResourceView::Show(const SkillsResourceViewData& data) {
    const GreenBlueprintItem& stack = data.greenBlueprintItem;
    ShowStack(RewardType::Greenprint, PrintPictureOf(stack.abilityType), stack.count);
}

} // namespace menu
