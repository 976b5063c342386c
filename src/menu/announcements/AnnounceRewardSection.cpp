#include "menu/announcements/AnnounceRewardSection.h"

#include "app/rewards/RewardView.h"

namespace menu {

REGISTER_COMPONENT(AnnounceRewardSection)

void AnnounceRewardSection::ShowReward(const RewardItemDTO& reward) {
    SetActive(true);
    view->UpdateView(reward);
}

} // namespace menu
