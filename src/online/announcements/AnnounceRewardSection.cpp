/*
 * Switches the section on, then has its reward view show the given reward.
 */
#include "online/announcements/AnnounceRewardSection.h"

#include "menu/shop/rewards/RewardView.h"

namespace online {

REGISTER_COMPONENT(AnnounceRewardSection)

void AnnounceRewardSection::ShowReward(const RewardItemDTO& reward) {
    SetActive(true);
    view->UpdateView(reward);
}

} // namespace online
