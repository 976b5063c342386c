#pragma once

#include "data/rewards/RewardItemDTO.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace data {
struct RewardData;
}

namespace app {

/// The tile of one reward: background, icon and amount. A tap opens the bubble that explains it.
class RewardView : public Component {
public:
    /// Raised before the bubble opens.
    Event<> OnInfoClicked;

    void InitView();
    Ref<Transform> Root() const { return root->GetTransform(); }
    /// The one last given to the first form of `UpdateView`.
    const Reward& GetReward() const { return reward; }

    /// `infoPopupOffset` is in screen pixels.
    void UpdateView(const Reward& newReward, bool showAmount = true, Vec2 infoPopupOffset = Vec2(0),
                    const std::optional<std::string>& amountTextOverride = std::nullopt);
    void UpdateView(const Sprite& background, const Sprite& icon, Color color, int count, RewardType rewardType,
                    bool useThousandsSuffix = false);
    void UpdateView(const RewardItemDTO& dto);
    /// Shows the tile as it stands, and only gives it the bubble of that type.
    void UpdateViewInvisible(RewardType rewardType);
    void Hide();

    /// Null, with a warning, for a type that has no look.
    static const RewardData* GetRewardData(RewardType rewardType);

    void ApplyAmountTextOverride(const std::optional<std::string>& text);
    void ActiveAmountText(bool active);
    void SetAmountText(std::string text);
    void UpdateIcon(const Sprite& icon);
    void SetIconScale(float scale);
    void SetShineEffectActive(bool active);
    void ForceScaleUp();

    /// The bubble of a joker card names its rank, so `shown` must hold it.
    void SetupInfoButton(const Reward& shown, Vec2 offset = Vec2(0));
    Ref<Button> GetInfoButton() const { return infoButton; }
    void SetInfoButtonState(bool active);

private:
    Ref<SceneObject> root;
    Ref<Image> backgroundImage;
    Ref<Image> iconImage;
    Ref<Text> amount;
    OptionalRef<Button> infoButton;
    OptionalRef<SceneObject> shineEffect;
    Vec3 baseScale{1};
    FIELDS(root, backgroundImage, iconImage, amount, infoButton, shineEffect, baseScale)

    Reward reward;
};

} // namespace app
