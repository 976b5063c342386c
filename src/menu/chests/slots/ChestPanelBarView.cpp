#include "menu/chests/slots/ChestPanelBarView.h"

#include "app/sound/SoundManager.h"
#include "engine/core/RunState.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/logging/OrvCrashDebug.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/chests/slots/ChestAdButton.h"
#include "menu/chests/slots/ChestTexts.h"
#include "menu/frame/pager/TabManager.h"

namespace menu {

REGISTER_COMPONENT(ChestPanelBarView)

namespace {

/// For so long after a "Start unlock", its place in the next panel may be tapped out of habit.
constexpr double kHabitSeconds = 10;

struct LastStart {
    double time = -kHabitSeconds;
};
RunState<LastStart> lastStart;

} // namespace

void ChestPanelBarView::OnCreated() {
    if (startUnlockButton) startUnlockButton->onClick.Subscribe(this, &ChestPanelBarView::OnStartUnlockButton);
    if (speedUpButton) speedUpButton->OnClick().Subscribe(this, [this] { cachedPanelBarDto.OnSpeedUpButtonClicked(); });
    for (const Ref<Button>& button : OpenButtons())
        button->onClick.Subscribe(this, &ChestPanelBarView::OnOpenNowButton);
    // Not how many: the price falls while one looks at it.
    if (openNowButton) openNowButton->SetMeaning("gems");
    if (openBothButton) openBothButton->SetMeaning("gems");
}

std::vector<Ref<Button>> ChestPanelBarView::OpenButtons() const {
    std::vector<Ref<Button>> buttons{openNowButton, openNowFreeButton, openBothButton};
    std::erase_if(buttons, [](Ref<Button> button) { return !button; });
    return buttons;
}

void ChestPanelBarView::InitView(const ChestPanelBarDto& dto) {
    cachedPanelBarDto = dto;
    if (startUnlockButton) startUnlockButton->SetInteractable(true);
    const bool asksUnexpectedly = !startUnlockButton && Time::Now(Clock::Seen) < lastStart->time + kHabitSeconds;
    for (const Ref<Button>& button : OpenButtons()) {
        button->SetInteractable(true);
        if (asksUnexpectedly && button != openNowFreeButton) button->CoolDown(UIMotion::kUnaskedReadDelay);
    }
    // The locked tutorial chest has no price: it is there to be unlocked.
    if (openNowButton) openNowButton->SetActive(dto.CurrentCostInGems > 0);
    if (totalUnlockTimeText) totalUnlockTimeText->SetText(ChestTexts::Hours(dto.TotalUnlockTime));
    if (totalUnlockTimeRow) totalUnlockTimeRow->SetActive(dto.TotalUnlockTime > 0);
    UpdateSpeedUpChanceCount(dto.CurrentSpeedUpCount, dto.MaxSpeedUpCount);
    UpdateTimer(dto.CurrentUnlockTime);
    UpdateGemCosts(dto.CurrentCostInGems, dto.CurrentCostInGemsBoth);
}

void ChestPanelBarView::UpdateTimer(TimeSpan remaining) {
    if (currentUnlockTimeText) currentUnlockTimeText->SetText(ChestTexts::Remaining(remaining));
}

void ChestPanelBarView::UpdateGemCosts(int singleCost, int bothCost) {
    if (currentCostInGemsText) currentCostInGemsText->SetText(NumberUtils::FormatAmount(singleCost));
    if (currentCostInGemsBothText) currentCostInGemsBothText->SetText(NumberUtils::FormatAmount(bothCost));
}

void ChestPanelBarView::UpdateSpeedUpTimer(TimeSpan remaining) {
    if (speedUpButton) speedUpButton->UpdateResetTimer(remaining);
}

void ChestPanelBarView::UpdateSpeedUpChanceCount(int speedUpCount, int maxSpeedUpCount) {
    if (speedUpButton) speedUpButton->UpdateChances(speedUpCount, maxSpeedUpCount);
}

void ChestPanelBarView::OnStartUnlockButton() {
    startUnlockButton->SetInteractable(false);
    lastStart->time = Time::Now(Clock::Seen);
    cachedPanelBarDto.OnStartUnlockButtonClicked();
    app::PlaySfx(EClipType::ChestTimerStart);
}

void ChestPanelBarView::OnOpenNowButton() {
    for (const Ref<Button>& button : OpenButtons()) {
        button->SetInteractable(false);
        const char* label = button == openNowFreeButton ? "freeButtonActive" : "openNowButtonActive";
        OrvCrashDebug::Log(
            fmt::format("Tutorial chest open CLICK frame={}, {}={}", Time::Frame(), label, button->IsActive()));
    }
    cachedPanelBarDto.OnOpenNowButtonClicked();
    TabManager::Instance()->GetScreenForPage(kBattlePage)->Show({});
}

} // namespace menu
