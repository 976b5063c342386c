#include "battle/ui/results/ItemRewardUI.h"

#include "app/rewards/RewardView.h"
#include "data/AppData.h"
#include "data/design/shop/ShopResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/text/NumberUtils.h"

namespace battle {

REGISTER_COMPONENT(ItemRewardUI)

namespace {

Sprite IconOf(const RewardItemViewData& item) {
    if (item.Sprite) return item.Sprite;
    const ShopResources& shop = *AppData::Instance()->shopResources;
    const RewardData* reward = shop.GetRewardData(item.RewardType);
    return reward && reward->icon ? reward->icon : shop.coinSprite;
}

} // namespace

void ItemRewardUI::OnBound() {
    defaultBackground = {backgroundImageItem->GetSprite(), backgroundImageItem->GetColor()};
}

void ItemRewardUI::UpdateView(const RewardItemViewData& item) {
    const RewardBackgroundDTO background = BackgroundOf(item);
    backgroundImageItem->SetSprite(background.sprite);
    backgroundImageItem->SetColor(background.color);
    image->SetSprite(IconOf(item));
    rewardView->UpdateViewInvisible(item.RewardType);
    ShowAmount(item.Value);
}

void ItemRewardUI::ShowAmount(int amount) {
    value = amount;
    valueText->SetText("x " + NumberUtils::FormatAmount(value));
}

RewardBackgroundDTO ItemRewardUI::BackgroundOf(const RewardItemViewData& item) const {
    if (item.Background) return *item.Background;
    if (!item.IsBlueprint) return defaultBackground;
    const ShopResources& shop = *AppData::Instance()->shopResources;
    return {item.IsGreen ? shop.greenprintBackground : shop.blueprintBackground, defaultBackground.color};
}

} // namespace battle
