#include "menu/battletab/chapterinfo/ChestInfoElementView.h"

#include "app/rewards/RewardView.h"
#include "app/text/DynamicTexts.h"
#include "data/design/shop/ShopResources.h"
#include "data/rewards/Reward.h"
#include "data/rewards/RewardItemDTO.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/ui/Text.h"

namespace menu {

REGISTER_COMPONENT(ChestInfoElementView)

void ChestInfoElementView::UpdateView(const Reward& element) {
    const RewardData* look = app::RewardView::GetRewardData(element.rewardType);
    if (!look) return;
    const RewardItems preview = economy::RewardSystem::CreateRewardPreview(element);
    const RewardItemDTO item = preview.empty() ? RewardItemDTO() : preview.front();
    rewardView->UpdateView(item.background ? item.background : look->background, item.icon ? item.icon : look->icon,
                           preview.empty() ? look->rewardColor : item.color, element.Amount, element.rewardType, true);
    rewardView->SetupInfoButton(element);
    rewardName->SetText(LocalizeOrKey(item.text.empty() ? look->title : item.text));
}

} // namespace menu
