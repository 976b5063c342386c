#pragma once

#include "data/design/rewards/SeasonPassConfigSO.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace features {

/// How much of one reward a paid track gives over the whole season.
class SeasonPassOfferRewardPreview : public Component {
public:
    void Bind(const SeasonPassConfigSO& config, SeasonPassTrack track, const SeasonPassRewardRecord& record);

private:
    Ref<Image> cardImage;
    Ref<Image> rewardIcon;
    Ref<Text> amountText;
    Ref<SceneObject> specialBadge;
    FIELDS(cardImage, rewardIcon, amountText, specialBadge)
};

} // namespace features
