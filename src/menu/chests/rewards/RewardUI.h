#pragma once

#include "data/design/rewards/ChestResources.h"
#include "data/enums/RewardType.h"
#include "data/rewards/DataRewardResult.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
} // namespace engine

namespace menu {

class RewardCard;

/// The battle tab's panel for what a chest gave: the chest shakes and opens, and a card for each reward pops in.
class RewardUI : public Component {
public:
    void InitView();
    void Show();
    /// Ends when the cards have popped in. Rewards beyond the last card are not shown.
    Task<> UpdateData(DataRewardResult result, ChestData chest);
    void Hide();
    void Reset();
    /// For turrets and blueprints, `amount` is the number of the turret's type.
    Sprite GetRewardIcon(RewardType type, int amount) const;
    Vec3 GetRewardTargetScale(RewardType type) const;

private:
    struct CardContent {
        RewardType type;
        int turretNumber;
        std::string text;
    };

    static std::vector<CardContent> ListCards(const DataRewardResult& result);
    void ResetCards();

    float printRewardScale = 1;
    Ref<SceneObject> root;
    Ref<Transform> panel;
    Ref<Image> blackOverlayImage, chestIcon;
    std::vector<Ref<RewardCard>> rewardCards;
    Ref<Button> backButton, okButton;
    Sprite defaultSprite;
    FIELDS(printRewardScale, root, panel, blackOverlayImage, chestIcon, rewardCards, backButton, okButton,
           defaultSprite)
};

} // namespace menu
