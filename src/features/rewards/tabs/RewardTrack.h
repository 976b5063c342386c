#pragma once

#include "data/rewards/DataRewardResult.h"
#include "engine/scene/Prefab.h"
#include "engine/tween/Tween.h"

namespace engine {
class Slider;
} // namespace engine

namespace features {

class RewardChestButton;
class RewardTab;

/// The bar at the top of a reward tab, with a chest at each goal. The last goal fills it.
class RewardTrack : public Component {
public:
    /// A goal without contents gets no chest.
    void Build(Ref<RewardTab> tab, const std::vector<int>& goals, const std::vector<DataRewardResult>& contents);
    void ShowProgress(int reached);
    void RefreshChestStates();
    Ref<SceneObject> ChestPlace() const { return chestPlace; }
    /// By ascending goal.
    std::vector<Ref<RewardChestButton>> ClaimableChests() const;

private:
    float PlaceOf(int value) const;

    Ref<Slider> ChestProgressionSilder;
    Ref<SceneObject> chestPlace;
    Prefab chestTemplate;
    FIELDS(ChestProgressionSilder, chestPlace, chestTemplate)

    std::vector<Ref<RewardChestButton>> ChestButtons;
    int lastGoal = 1;
    Tween progressTween;
};

} // namespace features
