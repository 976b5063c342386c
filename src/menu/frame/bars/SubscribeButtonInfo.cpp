#include "menu/frame/bars/SubscribeButtonInfo.h"

#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "data/store/SubscriptionManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/MainSceneHandler.h"

#include <algorithm>

namespace menu {

REGISTER_COMPONENT(SubscribeButtonInfo)

namespace {

bool Holds(SubscriptionType type) {
    return std::ranges::count(SubscriptionManager::ClaimedSubscriptionsType(), type) > 0;
}

} // namespace

void SubscribeButtonInfo::OnCreated() {
    buttonInfo->onClick.Subscribe(this, &SubscribeButtonInfo::Open);
    outsideButton->onClick.Subscribe(this, &SubscribeButtonInfo::ClosePopup);
    activationButton->onClick.Subscribe(this, [this] {
        MainSceneHandler::ShowSubscriptions();
        ClosePopup();
    });
    SubscriptionManager::OnSubscriptionChanged.Subscribe(this, &SubscribeButtonInfo::SetButtonVisuals);
}

void SubscribeButtonInfo::OnEnabled() {
    SetButtonVisuals();
}

void SubscribeButtonInfo::OnDisabled() {
    ClosePopup();
}

void SubscribeButtonInfo::SetButtonVisuals() {
    const bool hasSilver = Holds(SubscriptionType::Silver);
    if (Holds(SubscriptionType::Gold)) {
        imageIcon->SetSprite(hasSilver ? allSprite : goldSprite);
    } else {
        imageIcon->SetSprite(hasSilver ? silverSprite : noneSprite);
    }
}

void SubscribeButtonInfo::Open() {
    app::PlaySfx(EClipType::StandardBtn);
    CheckForSubscribe();
    popup->SetActive(true);
}

void SubscribeButtonInfo::CheckForSubscribe() {
    const bool isActive = SubscriptionManager::HaveAnySubscribe();
    activationPanel->SetActive(!isActive);
    activateStatusTxt->SetText(Localize(isActive ? "SubscriptionActive" : "SubscriptionInactive"));
    adFreeRewardInfo->SetActive(!isActive || SubscriptionManager::HaveNoAd());
}

void SubscribeButtonInfo::ClosePopup() {
    popup->SetActive(false);
}

bool SubscribeButtonInfo::TryClosePopup() {
    const bool wasOpen = popup->IsActiveSelf();
    ClosePopup();
    return wasOpen;
}

void SubscribeButtonInfo::SetInteractable(bool interactable) {
    buttonInfo->SetInteractable(interactable);
    if (!interactable) ClosePopup();
}

bool SubscribeButtonInfo::IsInteractable() const {
    return buttonInfo->Interactable();
}

} // namespace menu
