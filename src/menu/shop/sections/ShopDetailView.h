#pragma once

#include "data/rewards/Reward.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
}

namespace menu {

class ChanceItemView;

/// A panel of reward odds that lies over a target. It closes on a tap, and when the target moves.
class ShopDetailView : public Component {
public:
    void InitView();
    /// Shows the first `maxItemCount` rewards.
    void UpdateView(const std::vector<Reward>& rewards, Ref<Transform> target);
    void Hide();

    void OnBound() override;
    void OnFrame() override;

private:
    Ref<SceneObject> root;
    Ref<Button> closeButton;
    Ref<Transform> panel;
    Prefab chanceItemView;
    Ref<SceneObject> content;
    float threshold = 0.1f;
    int maxItemCount = 10;
    FIELDS(root, closeButton, panel, chanceItemView, content, threshold, maxItemCount)

    std::vector<Ref<ChanceItemView>> itemList;
    Ref<Transform> targetTransform;
    Vec3 prvPosition{0};
};

} // namespace menu
