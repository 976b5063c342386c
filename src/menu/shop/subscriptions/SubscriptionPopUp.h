#pragma once

#include "app/navigation/UIPopup.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
} // namespace engine

namespace menu {

class DailyDropCard;
class SubscriptionShopCard;

/// Sells the subscriptions and hands out their daily rewards, beside the free daily drop.
class SubscriptionPopUp : public app::UIPopup {
public:
    static void Open();

    app::UIScreenName Name() const override { return app::UIScreenName::SubscriptionPopup; }
    void InitView();
    void Show(ScreenDataPtr data) override;
    void RefreshView();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void InitCards();
    void ClaimAll();

    Ref<Button> claimAll;
    Ref<SceneObject> badgeClaimAll;
    Ref<Button> back;
    Prefab subscriptionShopCardTemplate;
    Prefab policyCardTemplate;
    Prefab dailyDropTemplate;
    Ref<SceneObject> cardPlace;
    FIELDS(claimAll, badgeClaimAll, back, subscriptionShopCardTemplate, policyCardTemplate, dailyDropTemplate,
           cardPlace)

    std::vector<Ref<SubscriptionShopCard>> cards;
    Ref<DailyDropCard> _dailyDropCard;
};

} // namespace menu
