#include "menu/shop/subscriptions/SubscriptionPopUp.h"

#include "app/NavigationManager.h"
#include "app/services/AppService.h"
#include "data/store/IIapService.h"
#include "data/store/SubscriptionManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/ui/UiSafeDestroy.h"
#include "menu/frame/bars/HeaderUI.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/ShopFlow.h"
#include "menu/shop/subscriptions/DailyDropCard.h"
#include "menu/shop/subscriptions/SubscriptionShopCard.h"

#include <algorithm>

namespace menu {

REGISTER_COMPONENT(SubscriptionPopUp)

using app::NavigationManager;

namespace {

constexpr Color kClaimColor = Color::Green();
constexpr Color kNothingToClaimColor{0.5f, 0.5f, 0.5f, 1};

IIapService& Store() {
    return AppServiceLocator::Require<IIapService>();
}

/// Tells the player when it is not.
bool RequireStore() {
    if (!Store().IsFetched()) ShopFlow::ShowMessage(SystemMessagePopupType::StoreNotAvailable);
    return Store().IsFetched();
}

void OnPrivacyClick() {
    AppServiceLocator::Require<app::IAppService>().OpenPrivacyPolicyUrl();
}

} // namespace

void SubscriptionPopUp::Open() {
    if (!RequireStore()) return;
    NavigationManager::Instance()->ShowPopup<SubscriptionPopUp>(app::UIScreenName::SubscriptionPopup)->InitView();
}

void SubscriptionPopUp::OnCreated() {
    Store().RestoreTransactions();
    back->onClick.Subscribe(this, app::CloseTopPopup);
    claimAll->onClick.Subscribe(this, &SubscriptionPopUp::ClaimAll);
}

void SubscriptionPopUp::OnEnabled() {
    HeaderUI::RaiseOverPopup(true);
}

void SubscriptionPopUp::OnDisabled() {
    HeaderUI::RaiseOverPopup(false);
}

void SubscriptionPopUp::Show(ScreenDataPtr) {
    RefreshView();
}

void SubscriptionPopUp::InitView() {
    if (!RequireStore()) return;
    SubscriptionManager::FetchSubscriptionEndDate();
    InitCards();
}

void SubscriptionPopUp::InitCards() {
    for (const Ref<SceneObject>& card : cardPlace->Children())
        UiSafeDestroy::DestroySceneObject(card);
    cards.clear();
    for (const SubscriptionData& subscription : ShopCatalogue::Design().subscriptionData) {
        if (!subscription.isActive) continue;
        const auto card = subscriptionShopCardTemplate.Instantiate<SubscriptionShopCard>(cardPlace);
        card->Init(subscription);
        card->OnRefreshed.Subscribe(this, &SubscriptionPopUp::RefreshView);
        cards.push_back(card);
    }
    _dailyDropCard = dailyDropTemplate.Instantiate<DailyDropCard>(cardPlace);
    // The mark on the menu's button leads to the gift, not to the prices above it.
    if (DailyDropCard::CanClaimDailyDrop()) _dailyDropCard->Owner()->SetAsFirstSibling();
    policyCardTemplate.Instantiate(cardPlace)->GetComponentInChildren<Button>(true)->onClick.Subscribe(this,
                                                                                                       OnPrivacyClick);
    RefreshView();
}

void SubscriptionPopUp::RefreshView() {
    const bool canClaim = std::ranges::any_of(cards, [](const auto& card) { return card->HaveAnyToClaim(); });
    claimAll->SetInteractable(canClaim);
    claimAll->GetComponent<Image>()->SetColor(canClaim ? kClaimColor : kNothingToClaimColor);
    badgeClaimAll->SetActive(canClaim);
    if (_dailyDropCard) _dailyDropCard->InitView();
}

void SubscriptionPopUp::ClaimAll() {
    for (const Ref<SubscriptionShopCard>& card : cards) {
        if (card->HaveAnyToClaim()) card->OnClickBought();
    }
    if (_dailyDropCard) _dailyDropCard->ClaimReward();
}

} // namespace menu
