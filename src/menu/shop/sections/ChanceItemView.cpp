#include "menu/shop/sections/ChanceItemView.h"

#include "app/rewards/RewardView.h"
#include "app/text/DynamicTexts.h"
#include "data/design/shop/ShopResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/text/NumberFormat.h"

namespace menu {

REGISTER_COMPONENT(ChanceItemView)

void ChanceItemView::InitView() {
    SetActive(false);
    rewardView->InitView();
}

void ChanceItemView::UpdateView(const Reward& reward) {
    SetActive(true);
    rewardView->UpdateView(reward);
    if (!backgroundSprites.empty()) backgroundImage->SetSprite(backgroundSprites.front());
    chanceText->SetText(DecimalNumber(reward.chance).Format());
    chanceText->SetActive(reward.chance != Reward::kCertain);
    const RewardData* look = app::RewardView::GetRewardData(reward.rewardType);
    titleText->SetText(look ? Localize(look->title) : EnumName(reward.rewardType));
}

} // namespace menu
