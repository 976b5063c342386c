/*
 * Controls what the tutorial lays over the battle's interface: the guide text, the mask around a
 * control, the input blocker, the pulsing buttons and the wave indicators. On creation it records
 * where the guide stands in the scene, then hides the mask, the abilities and the currencies. The
 * steps call the other methods as they go. Guide text and wave indicators remember what was shown
 * before, so repeated calls neither restart an animation nor lose the state to return to.
 */
#include "tutorial/firstbattle/TutorialScreen.h"

#include "app/text/DynamicTexts.h"
#include "battle/GameUI.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/ui/screen/HeaderUI.h"
#include "battle/ui/screen/SideUI.h"
#include "battle/ui/waves/WaveLoadingView.h"
#include "engine/animation/Animator.h"
#include "engine/core/Waits.h"
#include "engine/scene/Registry.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/config/BuildConfig.h"
#include "tutorial/focus/TutorialMaskController.h"

namespace tutorial {

using namespace battle;

namespace {
constexpr float kFocusSizeFactor = 0.96f;
constexpr Vec2 kBottomCenter{0.5f, 0};
} // namespace

REGISTER_COMPONENT(TutorialScreen)

Task<> WaitFrames(int frames) {
    // Resumes after that many frames; with 0 it goes on without waiting.
    for (int frame = 0; frame < frames; ++frame)
        co_await NextFrame();
}

void TutorialScreen::OnCreated() {
    ShowBuildNumber();
    const Ref<RectTransform> guide = RectTransform::Of(messageTextAnim);
    // Has to be read before the first guide text, which may move the guide to the bottom. It is
    // the layout used for any place other than `Bottom`.
    cardSuggestPlacement = {guide->AnchorMin(), guide->AnchorMax(), guide->Pivot(), guide->AnchoredPosition()};
    HideMask();
    GameUI::Instance()->HideAbilityUi();
    for (const Ref<SceneObject>& view : currencyViews)
        view->SetActive(false);
}

void TutorialScreen::ShowBuildNumber() {
    if (!buildNumberText) return;
    const std::string version = AppVersion();
    // Adds the letter only where it is missing: "1.2" becomes "v1.2", while "V1.2" stays.
    buildNumberText->SetText(version.starts_with('v') || version.starts_with('V') ? version : "v" + version);
}

void TutorialScreen::ShowGuideText(const std::string& key, GuidePlace place) {
    // Stores the new key and compares the old one in a single step. The same key again changes
    // nothing, not even the place, so moving a text that is on show takes a `HideGuideText` first.
    if (std::exchange(guideTextKey, key) == key) return;
    const Placement bottom{kBottomCenter, kBottomCenter, kBottomCenter, {0, guideTextBottomOffset}};
    const Placement& placement = place == GuidePlace::Bottom ? bottom : cardSuggestPlacement;
    const Ref<RectTransform> guide = RectTransform::Of(messageTextAnim);
    guide->SetAnchors(placement.anchorMin, placement.anchorMax);
    guide->SetPivot(placement.pivot);
    guide->SetAnchoredPosition(placement.anchoredPosition);

    messageTextAnim->SetActive(true);
    messageText->SetText(Localize(key));
    messageTextAnim->Play("TextShow");
}

void TutorialScreen::HideGuideText() {
    // Without this, showing the same text after hiding it would count as a repeat and leave it
    // hidden.
    guideTextKey.clear();
    messageTextAnim->SetActive(false);
}

void TutorialScreen::ShowMask(Ref<RectTransform> control) {
    tutorialMaskController->SetActive(true);
    tutorialMaskController->SetTargetUI(control, kFocusSizeFactor, kFocusSizeFactor);
}

void TutorialScreen::HideMask() {
    tutorialMaskController->SetActive(false);
}

// The blocker goes up when the coroutine runs and comes down after the wait, so the caller has to
// let it run to its end.
Task<> TutorialScreen::BlockInput(int frames) {
    inputBlocker->SetActive(true);
    co_await WaitFrames(frames);
    inputBlocker->SetActive(false);
}

bool TutorialScreen::IsInputBlocked() const {
    return inputBlocker->IsActive();
}

void TutorialScreen::SetTutorialUIPulse(TutorialUIPulseTarget target) {
    GameUI::Instance()->GetSideUI()->SetTutorialUIPulse(target);
    // Lifts the confirm button's canvas while it is the one that pulses; any other target puts it
    // back to -1.
    if (confirmButtonCanvas) confirmButtonCanvas->SetSortingOrder(target == TutorialUIPulseTarget::Confirm ? 1 : -1);
}

void TutorialScreen::SetCancelInteractable(bool value) {
    targetCancelButton->Value->SetInteractable(value);
}

void TutorialScreen::SetPlacementStepIndicatorsVisible(bool visible) {
    GameUI::Instance()->GetHeaderUI()->SetWaveViewVisible(visible);
    const Ref<WaveLoadingView> nextWave = WaveManager::Instance()->WaveLoadingView();
    // Returns before the flag changes, so a view that was missing is not taken for one that was
    // hidden.
    if (!nextWave) return;

    const bool wereHidden = std::exchange(_arePlacementStepIndicatorsHidden, !visible);
    if (!visible) {
        // Only the first of several hides records whether the view was active; a second would find
        // it already hidden and store false. So after hide, hide and show, a view that was active
        // comes back.
        if (!wereHidden) _wasWaveLoadingViewActiveBeforePlacement = nextWave->IsActive();
        nextWave->SetActive(false);
    } else if (wereHidden && _wasWaveLoadingViewActiveBeforePlacement) {
        // Runs just when a hide came before and the view was active then, so showing twice does
        // not play the beat again.
        nextWave->SetActive(true);
        nextWave->PlayBeatAnimation();
    }
}

} // namespace tutorial
