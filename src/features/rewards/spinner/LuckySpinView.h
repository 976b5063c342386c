#pragma once

#include "data/design/rewards/LuckySpinConfig.h"
#include "engine/scene/Prefab.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace features {

/// The prize on one slice of the wheel.
class LuckySpinItemView : public Component {
public:
    void Init(const LuckySpinItemData& slice);
    /// However the wheel is turned: a Persian 7 on its head is an 8.
    void KeepUpright();

private:
    Ref<Text> amountText;
    Ref<Image> icon;
    FIELDS(amountText, icon)
};

/// The wheel, which turns until a given slice lies under the pointer at its top.
class LuckySpinView : public Component {
public:
    void InitItems(const std::vector<LuckySpinItemData>& itemsData);
    void RotateTo(RewardType rewardType, std::function<void()> onFinish);
    /// Ends a running spin at once.
    void Finish() const { spin.Complete(); }

private:
    float AngleOf(std::ptrdiff_t slice) const;
    void TurnTo(float degrees);

    Ref<Transform> rotatingPart;
    Prefab itemTemplate;
    float duration = 4;
    FIELDS(rotatingPart, itemTemplate, duration)

    std::vector<LuckySpinItemData> slices;
    std::vector<Ref<LuckySpinItemView>> itemViews;
    Tween spin;
};

} // namespace features
