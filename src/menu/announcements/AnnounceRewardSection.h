#pragma once

#include "data/rewards/RewardItemDTO.h"
#include "foundation/Prelude.h"

namespace app {
class RewardView;
}

namespace menu {

/// The line under an announcement's text that shows what it pays.
class AnnounceRewardSection : public Component {
public:
    void ShowReward(const RewardItemDTO& reward);
    void HideReward() { SetActive(false); }

private:
    Ref<app::RewardView> view;
    FIELDS(view)
};

} // namespace menu
