/*
 * Declares a shop card that holds the data of one subscription and references to the scene objects
 * that display it. Init takes the subscription, RefreshView can be called again later, and the two
 * const queries let an owner read the card's state without changing it.
 */
#pragma once

#include "data/design/shop/ShopResources.h"
#include "data/rewards/RewardItemDTO.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

// Forward declared, like the engine widgets above, because this header holds it only through Ref;
// code that uses its members must include the full definition.
class SubscribDetailView;

/// The card of one subscription: it buys it, and then claims its daily reward.
class SubscriptionShopCard : public Component {
public:
    Event<> OnRefreshed;

    void Init(const SubscriptionData& subscription);
    void RefreshView();
    bool IsEarned() const;
    bool HaveAnyToClaim() const;
    void OnClickBought();

private:
    int DaysClaimed() const;
    void AddRewardViews(const std::vector<Reward>& rewards, Ref<SceneObject> place) const;
    void ShowButton(Color color, const char* textKey, const std::string& secondText);
    void OnClaimed();
    void Purchase();
    void ShowGrants(const RewardItems& items);

    Ref<Image> bgImage;
    Ref<Image> headerIcon;
    Ref<SceneObject> headerSpeed4X;
    Ref<SceneObject> headerNoAd;
    Ref<Text> titleText;
    Ref<Text> offerText;
    Ref<Text> remainTimeText;
    Prefab rewardViewTemplate;
    Ref<SceneObject> startRewardPlace;
    Ref<SceneObject> dailyRewardPlace;
    Ref<SceneObject> purchaseRewardStart;
    std::vector<Ref<SubscribDetailView>> details;
    Ref<SceneObject> adSection;
    Ref<Button> purchaseButton;
    Ref<Text> purchaseMainText;
    Ref<Text> purchaseSecondText;
    Ref<SceneObject> claimBadge;
    // Names each of the members declared above it and leaves out _subscriptionData, which is plain
    // data rather than a scene reference or a prefab.
    FIELDS(bgImage, headerIcon, headerSpeed4X, headerNoAd, titleText, offerText, remainTimeText, rewardViewTemplate,
           startRewardPlace, dailyRewardPlace, purchaseRewardStart, details, adSection, purchaseButton,
           purchaseMainText, purchaseSecondText, claimBadge)

    SubscriptionData _subscriptionData;
};

} // namespace menu
