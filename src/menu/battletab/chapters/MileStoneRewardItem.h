#pragma once

#include "data/design/rewards/MileStoneRewardData.h"
#include "data/rewards/RewardItemDTO.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

/// The tile of one milestone reward, ticked once it is claimed. A tap opens the bubble that explains it.
class MileStoneRewardItem : public Component {
public:
    void Init(const MileStoneRewardData& row);
    void SetSmall();
    void SetEarned(bool earned);
    /// While off, taps pass through to the card.
    void SetTakesTaps(bool takesTaps);

    const MileStoneRewardData& RewardData() const { return rewardData; }
    const RewardItemDTO& Look() const { return look; }

private:
    void OnInfoButtonClicked() const;

    Ref<Image> bg, icon;
    Ref<Text> value;
    Ref<SceneObject> earnedTag;
    Ref<Button> infoButton;
    FIELDS(bg, icon, value, earnedTag, infoButton)

    MileStoneRewardData rewardData;
    RewardItemDTO look;
};

} // namespace menu
