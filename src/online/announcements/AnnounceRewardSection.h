#pragma once

#include "data/rewards/RewardItemDTO.h"
#include "foundation/Prelude.h"

namespace menu {
class RewardView;
} // namespace menu

namespace online {

/// The line under an announcement's text that shows what it pays.
class AnnounceRewardSection : public Component {
public:
    void ShowReward(const RewardItemDTO& reward);
    void HideReward() { SetActive(false); }

private:
    Ref<menu::RewardView> view;
    FIELDS(view)
};

} // namespace online
