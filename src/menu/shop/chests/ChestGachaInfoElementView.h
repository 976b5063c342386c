#pragma once

#include "data/rewards/Reward.h"
#include "foundation/Prelude.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace app {
class RewardView;
}

namespace menu {

/// One row of a chest's info bubble.
class ChestGachaInfoElementView : public Component {
public:
    void UpdateView(const Reward& reward, bool showAmount, bool showChance);

private:
    void HandleChance(bool showChance, float chance);

    Ref<app::RewardView> rewardView;
    Ref<Image> rewardIcon;
    Ref<Text> rewardNameText;
    Ref<Text> rewardAmountText;
    FIELDS(rewardView, rewardIcon, rewardNameText, rewardAmountText)
};

} // namespace menu
