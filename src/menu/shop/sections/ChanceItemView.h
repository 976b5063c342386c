#pragma once

#include "data/rewards/Reward.h"
#include "foundation/Prelude.h"

namespace engine {
class Text;
} // namespace engine

namespace menu {

class RewardView;

/// One row of the odds panel.
class ChanceItemView : public Component {
public:
    void InitView();
    void UpdateView(const Reward& reward);

private:
    Ref<RewardView> rewardView;
    Ref<Text> titleText;
    Ref<Text> chanceText;
    FIELDS(rewardView, titleText, chanceText)
};

} // namespace menu
