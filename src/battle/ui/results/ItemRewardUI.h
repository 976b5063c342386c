#pragma once

#include "battle/ui/results/FinishRewards.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace app {
class RewardView;
}

namespace battle {

/// One reward slot of the finish screen.
class ItemRewardUI : public Component {
public:
    void UpdateView(const RewardItemViewData& item);
    /// Raises the shown amount by one.
    void SetValue() { ShowAmount(value + 1); }

    void OnBound() override;

private:
    void ShowAmount(int amount);
    RewardBackgroundDTO BackgroundOf(const RewardItemViewData& item) const;

    Ref<Image> image;
    Ref<Text> valueText;
    Ref<Image> backgroundImageItem;
    Ref<app::RewardView> rewardView;
    FIELDS(image, valueText, backgroundImageItem, rewardView)

    int value = 0;
    RewardBackgroundDTO defaultBackground;
};

} // namespace battle
