#include "menu/shop/sections/ChanceItemView.h"

#include "engine/ui/Text.h"
#include "foundation/text/NumberFormat.h"
#include "menu/shop/rewards/RewardView.h"

namespace menu {

REGISTER_COMPONENT(ChanceItemView)

void ChanceItemView::InitView() {
    SetActive(false);
    rewardView->InitView();
}

void ChanceItemView::UpdateView(const Reward& reward) {
    SetActive(true);
    rewardView->UpdateView(reward);
    chanceText->SetText(DecimalNumber(reward.chance).Format());
    chanceText->SetActive(reward.chance != Reward::kCertain);
    titleText->SetText(EnumName(reward.rewardType));
}

} // namespace menu
