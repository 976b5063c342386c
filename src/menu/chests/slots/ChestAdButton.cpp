#include "menu/chests/slots/ChestAdButton.h"

#include "data/store/SubscriptionManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/NumberUtils.h"
#include "menu/chests/slots/ChestTexts.h"

namespace menu {

REGISTER_COMPONENT(ChestAdButton)

void ChestAdButton::OnCreated() {
    SubscriptionManager::OnSubscriptionChanged.Subscribe(this, &ChestAdButton::UpdateIcon);
}

Event<>& ChestAdButton::OnClick() const {
    return button->onClick;
}

void ChestAdButton::UpdateChances(int count, int maxCount) {
    // Without adverts one takes hour after hour.
    button->SetMeaning(SubscriptionManager::HaveNoAd() ? "free" : std::to_string(count));
    chancesLeftText->SetText(NumberUtils::FormatAmount(count) + "/" + NumberUtils::FormatAmount(maxCount));
}

void ChestAdButton::UpdateResetTimer(TimeSpan remaining) {
    const bool isUsedUp = remaining > TimeSpan();
    if (isUsedUp) timerText->SetText(ChestTexts::Remaining(remaining));
    timerText->SetActive(isUsedUp);
    chanceObject->SetActive(!isUsedUp);
    button->SetInteractable(!isUsedUp);
}

void ChestAdButton::UpdateIcon() {
    icon->SetSprite(SubscriptionManager::HaveNoAd() ? noAdIcon : adIcon);
}

} // namespace menu
