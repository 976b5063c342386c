#pragma once

#include "data/design/rewards/LuckySpinConfig.h"
#include "data/rewards/RewardItemDTO.h"
#include "engine/scene/Prefab.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace features {

/// One ticket pack, sold for money or for an ad. The free one counts down to its return once it is used up.
class LuckySpinShopCard : public Component {
public:
    void Init(const LuckySpinShopData& data);

private:
    void RefreshView();
    void TryToBuy();
    void TryToWatchAd();
    /// The card may be gone: the shop makes new ones whenever it opens.
    static void ShowGoods(Ref<LuckySpinShopCard> card, const RewardItems& goods);
    Task<> CountDown();

    Ref<Button> buttonPurchase, buttonAd;
    Ref<SceneObject> badgeButton, offTag, noAdBadge, rewardViewPlaces;
    Ref<Text> priceText, offText, chanceLeftText;
    Prefab rewardView;
    FIELDS(buttonPurchase, buttonAd, badgeButton, offTag, noAdBadge, rewardViewPlaces, priceText, offText,
           chanceLeftText, rewardView)

    LuckySpinShopData pack;
    TaskHandle countdown;
};

} // namespace features
