#include "menu/shop/subscriptions/SubBadgeView.h"

#include "data/store/SubscriptionManager.h"
#include "engine/ui/Image.h"

namespace menu {

REGISTER_COMPONENT(SubBadgeView)

void SubBadgeView::OnCreated() {
    SubscriptionManager::OnSubscriptionChanged.Subscribe(this, &SubBadgeView::CheckForBadge);
}

void SubBadgeView::CheckForBadge() {
    noAdBadge->SetActive(SubscriptionManager::HaveNoAd());
}

void SubBadgeView::SetImageActive(bool active) {
    constexpr float kDimmed = 0.5f;
    badgeImage->SetAlpha(active ? 1 : kDimmed);
}

} // namespace menu
