#pragma once

#include "data/rewards/Reward.h"
#include "foundation/Prelude.h"

namespace engine {
class Text;
} // namespace engine

namespace app {
class RewardView;
}

namespace menu {

/// One line of a chest's contents: the reward's tile and its name.
class ChestInfoElementView : public Component {
public:
    void UpdateView(const Reward& element);

private:
    Ref<app::RewardView> rewardView;
    Ref<Text> rewardName;
    FIELDS(rewardView, rewardName)
};

} // namespace menu
