#include "menu/shop/offers/EventButton.h"

#include "data/enums/EventType.h"
#include "data/liveops/LiveOpsCampaignService.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/shop/offers/Countdown.h"
#include "menu/shop/offers/OfferButton.h"
#include "menu/shop/offers/OfferSlidingPanel.h"

namespace menu {

REGISTER_COMPONENT(EventButton)

void EventButton::OnEnabled() {
    OfferButton::OnBadgeChanged.Subscribe(this, &EventButton::RefreshBadge);
    RefreshBadge();
}

void EventButton::OnDisabled() {
    OfferButton::OnBadgeChanged.Unsubscribe(this);
}

void EventButton::RefreshBadge() {
    if (badge) badge->SetActive(!_isBadgeSuppressed && offerSlidingPanel && offerSlidingPanel->HasUnseenOffers());
}

void EventButton::SetBadgeSuppressed(bool suppressed) {
    _isBadgeSuppressed = suppressed;
    RefreshBadge();
}

void EventButton::SetRemainingTime() {
    StopAllRoutines();
    const EventType kind = eventType == EventType::HalloweenDev ? EventType::Halloween : eventType;
    if (kind != EventType::Halloween && kind != EventType::Xmas) return;
    if (const auto end = LiveOpsCampaignService::TryGetLegacyEventEndTime(kind))
        StartRoutine(CountDown(timerTxt, *end));
}

void EventButton::SetIntractable(bool interactable) {
    button->SetInteractable(interactable);
    blockerObj->SetActive(!interactable);
}

} // namespace menu
