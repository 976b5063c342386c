#pragma once

#include "data/rewards/Reward.h"
#include "foundation/Prelude.h"
#include "foundation/logging/OrvCrashDebug.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace app {
class RewardView;
}

namespace menu {

/// One row of the odds panel.
class ChanceItemView : public Component {
public:
    void InitView();
    void UpdateView(const Reward& reward);

private:
    Ref<app::RewardView> rewardView;
    Ref<Image> backgroundImage;
    Ref<Text> titleText;
    Ref<Text> chanceText;
    std::vector<Sprite> backgroundSprites;
    FIELDS(rewardView, backgroundImage, titleText, chanceText, backgroundSprites)
};

} // namespace menu
