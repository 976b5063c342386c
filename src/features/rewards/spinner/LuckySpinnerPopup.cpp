/*
 * Runs the lucky wheel's screen with its spin page, its shop page and the ticket count. Execute
 * settles the whole outcome first, so the wheel only acts out a result that is already in the
 * save. OnFinishedSpin then shows the prize, called by the wheel when it stops or by Execute
 * itself when the turning is skipped. currentReward is set from the draw until that moment and
 * marks a spin as running.
 */
#include "features/rewards/spinner/LuckySpinnerPopup.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "data/CurrentSave.h"
#include "engine/core/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "features/rewards/spinner/LuckySpinRules.h"
#include "features/rewards/spinner/LuckySpinView.h"
#include "features/rewards/spinner/PanelChanceInfo.h"
#include "menu/frame/bars/HeaderUI.h"
#include "menu/shop/rewards/RewardClaims.h"
#include "menu/shop/rewards/RewardsPreviewPopup.h"

namespace features {
namespace {

int64_t Tickets() {
    return Hub().GetCurrencyBalance(CurrencyType::SpinnerTicket);
}

/// Keeps the header from giving the prize away while the wheel turns.
void HoldCounters(bool isHeld) {
    const auto header = menu::HeaderUI::Find();
    // Without a header there is no counter to hold or release.
    if (!header) return;
    for (const CurrencyType currency : {CurrencyType::Coin, CurrencyType::Gem}) {
        if (isHeld)
            header->BeginDeferredCurrencyPresentation(currency);
        else
            header->CancelDeferredCurrencyPresentation(currency);
    }
}

} // namespace

REGISTER_COMPONENT(LuckySpinnerPopup)

void LuckySpinnerPopup::OnCreated() {
    spinB->onClick.Subscribe(this, [this] { SwitchPanel(spinSection); });
    shopB->onClick.Subscribe(this, [this] { SwitchPanel(shopSection); });
    trySpinButton->onClick.Subscribe(this, &LuckySpinnerPopup::Execute);
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
    SwitchPanel(spinSection);
    panelChanceInfo->Init(LuckySpinConfig::Shipped().items);
}

void LuckySpinnerPopup::SwitchPanel(Ref<SceneObject> panel) {
    spinSection->SetActive(panel == spinSection);
    shopSection->SetActive(panel == shopSection);
    ShowPageButton(*spinB, panel == spinSection);
    ShowPageButton(*shopB, panel == shopSection);
    app::PlaySfx(EClipType::ClickMergeButton);
}

void LuckySpinnerPopup::ShowPageButton(Button& button, bool isSelected) const {
    // The button of the open page can't be tapped, so a page is never switched to itself by a tap.
    button.SetInteractable(!isSelected);
    button.GetImage()->SetColor(isSelected ? selectedPageColor : otherPageColor);
}

void LuckySpinnerPopup::Show(ScreenDataPtr) {
    spinView->InitItems(LuckySpinConfig::Shipped().items);
    RefreshView();
    menu::HeaderUI::RaiseOverPopup(true);
}

void LuckySpinnerPopup::Hide() {
    // Closing in mid-spin costs the player no prize, as Execute granted and saved it before the
    // wheel started.
    spinView->Finish();
}

void LuckySpinnerPopup::OnDisabled() {
    // Takes back what Show did to the header.
    menu::HeaderUI::RaiseOverPopup(false);
}

void LuckySpinnerPopup::RefreshView() {
    ticketsText->SetText(fmt::format("x{}", Tickets()));
    // Whoever skips the turning taps on through the prizes to the next one.
    trySpinButton->SetMeaning(skipToggle->IsOn() ? "" : std::to_string(Tickets()));
    shopBadge->SetActive(LuckySpinRules::FetchDailyAdDateTime());
    readyVfx->SetActive(Tickets() > 0);
}

void LuckySpinnerPopup::Execute() {
    // Ignores taps while a spin runs, before a second ticket could be taken.
    if (currentReward) return;
    if (Tickets() < 1) return app::ShowToast(Localize("_SPIN_NEED_TICKET"));
    currentReward = LuckySpinRules::GetLuckySpinItemType(LuckySpinConfig::Shipped().items, Random::Value());
    // Has to come before GrantPrize, as the balance may hold the win from then on.
    HoldCounters(true);
    Hub().DecreaseCurrency(1, CurrencyType::SpinnerTicket, SinkSourceReason::LuckySpinner);
    currentPrize = LuckySpinRules::GrantPrize(*currentReward);
    // One save covers both the ticket and the prize, so neither is stored without the other.
    Hub().SaveProfile();
    RefreshView();
    // Skipping ends the spin within this call, so the touch blocker is never raised.
    if (skipToggle->IsOn()) return OnFinishedSpin();

    touchBlocker->SetActive(true);
    // RefreshView has just lit this again if tickets remain, say 2 of 3. It stays dark during the
    // turn, and the RefreshView in OnFinishedSpin brings it back.
    readyVfx->SetActive(false);
    app::PlaySfx(EClipType::MiniButton);
    spinView->RotateTo(*currentReward, [this] { OnFinishedSpin(); });
}

void LuckySpinnerPopup::OnFinishedSpin() {
    // Opens the way for the next Execute.
    currentReward.reset();
    touchBlocker->SetActive(false);
    app::PlaySfx(EClipType::Claim);
    // Releases the hold taken in Execute. Skipped and turned spins both pass through here, so
    // holds and releases stay paired.
    HoldCounters(false);
    menu::CompleteRewardClaim();
    RefreshView();
    // A slice without a prize leaves the list empty, and a toast takes the place of the preview.
    if (currentPrize.empty()) return app::ShowToast(Localize("TryAgain"));
    menu::RewardsPreviewPopup::Open(std::exchange(currentPrize, {}));
}

} // namespace features
