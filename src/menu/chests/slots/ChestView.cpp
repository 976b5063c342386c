#include "menu/chests/slots/ChestView.h"

#include "app/AppUI.h"
#include "app/rewards/ChestIconView.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeManager.h"
#include "data/design/rewards/ChestResources.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/tween/TweenUtils.h"
#include "menu/chests/slots/ChestRules.h"
#include "menu/chests/slots/ChestTexts.h"

#include <algorithm>

namespace menu {

using app::TimeManager;

namespace {

constexpr double kOfflineLockDelaySeconds = 0.5;
constexpr float kFallSeconds = 0.322f;
constexpr float kReboundSeconds = 0.207f;

} // namespace

REGISTER_COMPONENT(ChestView)

void ChestView::OnCreated() {
    chestButton->onClick.Subscribe(this, [this] { OnChestClicked(this); });
    offlineLockButton->onClick.Subscribe(
        this, [] { app::ShowToast(Localize("_MSG_INTERNET_CONNECTION_REQUIRED"), Color::Red()); });
    SetState(currentState);
}

void ChestView::OnEnabled() {
    tutorialText->SetActive(false);
    TimeManager::IsOnline().onChange.Subscribe(this, &ChestView::FollowConnection);
    FollowConnection();
}

void ChestView::OnDisabled() {
    TimeManager::IsOnline().onChange.Unsubscribe(this);
    StopTutorialHighlightAnimation(false);
}

void ChestView::SetState(ChestViewState state) {
    currentState = state;
    chestButton->SetInteractable(state != ChestViewState::None);
    if (state == ChestViewState::None) {
        chestIconView->ClearView();
        holdsTutorialChest = false;
    }
    ShowDecorations();
    UpdateOfflineLock();
}

void ChestView::UpdateView(const ChestViewData& chestViewData) {
    holdsTutorialChest = chestViewData.chestType == ChestType::Tutorial;
    UpdateOfflineLock();
    if (chestViewData.state == ChestViewState::None) {
        chestIconView->ClearView();
        BetterDebug::Log("ChestType is None for " + Owner()->Name());
        return;
    }
    chestIconView->UpdateView(chestViewData.chestType);
    const ChestData* chestData = ChestRules::GetChestDataByType(chestViewData.chestType);
    const int hours = chestData ? chestData->unlockTime : 0;
    unlockHoursText->SetText(hours > 0 ? ChestTexts::Hours(hours) : "");
    SetState(currentState);
}

void ChestView::UpdateTimerDisplay(TimeSpan remaining) {
    timerText->SetText(ChestTexts::Remaining(remaining));
}

void ChestView::UpdateGemCost(int gemCost) {
    gemCostText->SetText(NumberUtils::FormatAmount(gemCost));
}

/// An object that stays is not switched off and on again, which would restart its animation every second.
void ChestView::ShowDecorations() {
    const auto shown = std::ranges::find(visuals, currentState, &ChestVisualBinding::state);
    for (const ChestVisualBinding& binding : visuals) {
        for (const Ref<SceneObject>& visual : binding.visuals)
            visual->SetActive(shown != visuals.end() && std::ranges::count(shown->visuals, visual) > 0);
    }
}

void ChestView::FollowConnection() {
    Start(After(kOfflineLockDelaySeconds, [this] {
        isOffline = !TimeManager::IsOnline().Value();
        UpdateOfflineLock();
    }));
}

void ChestView::UpdateOfflineLock() {
    const bool needsNoClock =
        holdsTutorialChest || currentState == ChestViewState::Ready || currentState == ChestViewState::Free;
    offlineLock->SetActive(isOffline && !needsNoClock);
}

void ChestView::PrepareTutorialHighlight() {
    tutorialText->SetActive(currentState == ChestViewState::Locked);
    picture->SetAnchoredPosition({0, ChestFallFromHeightY});
}

void ChestView::PlayTutorialHighlightAnimation() {
    _highlightSequence.Stop();
    _highlightSequence =
        Sequence::Create(this, {.useUnscaledTime = true})
            .Chain(TweenUtils::DOAnchorPosY(picture, -ChestOvershootY, kFallSeconds, {.ease = Ease::InQuad}))
            .Chain(TweenUtils::DOAnchorPosY(picture, 0, kReboundSeconds, {.ease = Ease::OutQuad}));
}

void ChestView::StopTutorialHighlightAnimation(bool resetToRest) {
    if (tutorialText) tutorialText->SetActive(false);
    _highlightSequence.Stop();
    if (resetToRest) picture->SetAnchoredPosition({0, 0});
}

} // namespace menu
