/*
 * Offers the missing score to the next level for gems and carries out the purchase. Show takes
 * level, score and cost from one snapshot and remembers its season, which ConfirmAsync compares
 * before spending anything. The busy flag blocks a second confirmation while the service works.
 */
#include "features/seasonpass/popups/SeasonPassStepUpPopup.h"

#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/seasonpass/page/SeasonPassScreen.h"
#include "features/seasonpass/service/SeasonPassService.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"

namespace features {

using namespace SeasonPassUIUtility;

REGISTER_COMPONENT(SeasonPassStepUpPopup)

void SeasonPassStepUpPopup::OnCreated() {
    SeasonPassPopup::OnCreated();
    confirmButton->onClick.Subscribe(this, [this] { Start(ConfirmAsync()); });
}

void SeasonPassStepUpPopup::Show(ScreenDataPtr) {
    const Ref<SeasonPassService> service = SeasonPassService::Current();
    if (!service) return;
    CloseWithSeason();
    // Not the page's snapshot, which lags during a level rise: the price shown must be the one charged.
    const SeasonPassSnapshot snapshot = service->GetSnapshot();
    busy = false;
    season = snapshot.SeasonKey;
    levelText->SetText(FormatText("_SEASON_UNLOCK_LEVEL", snapshot.NextLevel));
    descriptionText->SetText(FormatText("_SEASON_STEP_UP", snapshot.MissingScoreToNextLevel));
    gemCostText->SetText(FormatNumber(snapshot.GemStepUpCost));
    confirmButton->SetMeaning(gemCostText->GetText());
    // A cost of 0 or less means there is nothing to buy, so the button stays disabled.
    confirmButton->SetInteractable(snapshot.GemStepUpCost > 0);
}

Task<> SeasonPassStepUpPopup::ConfirmAsync() {
    const Ref<SeasonPassService> service = SeasonPassService::Current();
    if (busy || !service) co_return;
    // A season that changed since Show would charge for a level other than the one displayed, so
    // the popup closes without buying.
    if (service->GetSnapshot().SeasonKey != season) co_return Close();
    SetBusy(true);
    const SeasonPassActionResult result = co_await service->TryGemStepUpAsync();
    if (result.TookEffect()) {
        Close();
        // The popup is already closed here, and the result is held back until the progress
        // animation is done.
        co_await SeasonPassScreen::WaitForProgressAnimationAsync();
    } else {
        // Nothing was bought, so the popup stays open and the button works again.
        SetBusy(false);
    }
    SeasonPassScreen::HandleActionResult(result);
}

void SeasonPassStepUpPopup::SetBusy(bool value) {
    busy = value;
    confirmButton->SetInteractable(!value);
}

} // namespace features
