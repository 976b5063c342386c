/*
 * Holds time, takes over the next-wave button and lets the battle go on once it is tapped.
 * StartInitialWaveTutorialAsync prepares the button, waits for its turn, shows the prompt and then
 * sleeps on _waveStartTcs. The click arrives outside that coroutine, through the listener, and
 * CompleteWaveStartStep raises the signal that wakes it. Success and failure both end in
 * ResumeBattle, which releases the time hold and puts back the raycast flags.
 */
#include "tutorial/firstbattle/steps/WaveStartStep.h"

#include "analytics/AnalyticManager.h"
#include "battle/GameManager.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/ui/waves/WaveLoadingView.h"
#include "engine/scene/Registry.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "foundation/input/InputManager.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/text/BoolText.h"
#include "monetization/recording/SmartLookInit.h"

namespace tutorial {

using namespace battle;

namespace {

constexpr const char* AnalyticsTapCallWave = "InGameTutorial_TapCallWave";
constexpr float WaveStartLongWaitLogSeconds = 10;

// Looked up at each use instead of being kept, and it can come back empty.
Ref<WaveLoadingView> CurrentWaveLoadingView() {
    return WaveManager::Instance()->WaveLoadingView();
}

// The wave is reported with the fixed values "0" and "-1", not read from WaveManager. SmartLook
// gets it twice: once with the values in the event's name, once with them as data.
void ReportFirstWave() {
    using namespace monetization;
    const analytics::AnalyticData wave{{"Wave", "0"}, {"Chapter", "-1"}};
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::WaveStart, wave);
    SmartLookInit::TrackEvent("WaveStart_Ch-1_W0");
    SmartLookInit::TrackEvent("WaveStart", wave);
}

} // namespace

REGISTER_COMPONENT(WaveStartStep)

Task<> WaveStartStep::StartInitialWaveTutorialAsync() {
    // Set before the first wait, so a second call returns at once, even while the first still runs
    // or after it has failed.
    if (std::exchange(_alreadySeenStartWaveStep, true)) co_return;
    // Time is held before the button is looked for, so a failure below has to reach ResumeBattle.
    // PrepareInitialWaveButton sees to that itself before it returns false.
    pause = app::TimeScaleHandler::HoldTime();
    BetterDebug::Log("TutorialController: Starting wave start step");
    if (!PrepareInitialWaveButton()) co_return;

    // Announced before the wait, while another step may still be the current one. The step is
    // entered only when CurrentStep is None.
    controller->CurreStepsAction = TutorialSteps::WaveStart;
    co_await Until([this] { return controller->CurrentStep() == TutorialSteps::None; });
    controller->EnterTutorialStep(TutorialSteps::WaveStart, {}, true);
    co_await ShowPrompt();
    // The button was found before several waits, so it is tested again before WaitForCall reads
    // its owner.
    if (!_loadingWaveButton) co_return FailWaveStartStep("Wave start target button was null");
    co_await WaitForCall();
}

bool WaveStartStep::PrepareInitialWaveButton() {
    controller->LogTutorialDebug("PrepareInitialWaveButton START");
    const Ref<WaveLoadingView> view = CurrentWaveLoadingView();
    if (view) _loadingWaveButton = view->PrepareTutorialPrompt();
    // One test covers both a missing view and a view without a button; the reason below tells them
    // apart. Past this block the view cannot be null, as the button came from it.
    if (!_loadingWaveButton) {
        FailWaveStartStep(view ? "WaveLoadingView.EndLoadingButton was null during PrepareInitialWaveButton"
                               : "WaveLoadingView was null during PrepareInitialWaveButton");
        return false;
    }
    view->AddListener(this, [this] { HandleInitialWaveButtonClick(); });
    LogWaveStartTargetState("PrepareInitialWaveButton END");
    return true;
}

Task<> WaveStartStep::ShowPrompt() {
    controller->LogTutorialDebug("step=1 substep=1 ENTER");
    BetterDebug::Log("TutorialController: Wave prompt shown. Current wave index: {}",
                     WaveManager::Instance()->CurrentWaveIndex());
    screen->ShowGuideText("_TUT_STEP_3_SINGLE_TAP", GuidePlace::Bottom);
    // From here until ResumeBattle, the view's images outside the button take no touches.
    SetWaveStartNonButtonRaycastTargets(false);

    controller->LogTutorialDebug(fmt::format("Show overlay START waveLoadingViewActive={}, inputBlockerActiveBefore={}",
                                             BoolText(CurrentWaveLoadingView()->IsActive()),
                                             BoolText(screen->IsInputBlocked())));
    // Awaited, so the 20 blocked frames pass before WaitForCall shows the hand.
    co_await screen->BlockInput(kBlockedFrames);
    controller->LogTutorialDebug(fmt::format("Show overlay END inputBlockerActive={}, overlayBlocksRaycasts={}",
                                             BoolText(screen->IsInputBlocked()),
                                             BoolText(GetWaveOverlayBlocksRaycasts())));
    LogWaveStartTargetState("Target button resolved");
}

Task<> WaveStartStep::WaitForCall() {
    const bool isActive = _loadingWaveButton->Owner()->IsActive();
    const bool isInteractable = _loadingWaveButton->Interactable();
    // This only leaves a note in the log; the wait below starts whatever the button's state.
    if (!isActive || !isInteractable) {
        controller->LogTutorialDebug(fmt::format("Target button initial state active={}, interactable={}",
                                                 BoolText(isActive), BoolText(isInteractable)));
    }
    hand->ShowArrowAt(_loadingWaveButton->GetTransform()->Position());

    controller->LogTutorialDebug("Wait condition START condition=WaveStartButtonClick");
    // Started beside the wait and not awaited, so its ten seconds never delay the answer to a
    // click. They are real seconds, because game time is held.
    Start(LogLongWaveStartWait());
    // Also runs when the coroutine is dropped in the middle of the wait. A signal that was not
    // raised marks that case, and the controller may be gone by then.
    const Finally noteLeaving([this] {
        if (!_waveStartTcs.IsRaised() && controller)
            controller->LogTutorialDebug("step=1 substep=1 TCS cancelled (scene destroyed)");
    });
    co_await _waveStartTcs;
    controller->LogTutorialDebug("Wait condition END condition=WaveStartButtonClick");
    controller->LogTutorialDebug("step=1 substep=1 EXIT");
}

Task<> WaveStartStep::LogLongWaveStartWait() {
    co_await RealSeconds(WaveStartLongWaitLogSeconds);
    // The wave may have been called within those ten seconds, so the step is checked before
    // anything is logged.
    if (controller->CurrentStep() == TutorialSteps::WaveStart)
        controller->LogTutorialDebug(
            "Long wait in tutorial step=1 substep=1; still waiting for wave start button click");
}

// A click may only open the wave preview, and then the step stays open for another click. It
// completes at once if previews are off, if one is already open, or if none could be shown.
void WaveStartStep::HandleInitialWaveButtonClick() {
    const Ref<WaveLoadingView> view = CurrentWaveLoadingView();
    if (view->IsWavePreviewEnabled() && !view->IsWavePreviewOpen() && view->TryShowWavePreview()) return;
    CompleteWaveStartStep();
}

void WaveStartStep::CompleteWaveStartStep() {
    // The listener is attached before the step is entered, so a click can come while another step
    // is current, and is ignored. As || stops at the first true test, such a click leaves
    // isCompleted false and a later one still counts.
    if (controller->CurrentStep() != TutorialSteps::WaveStart || std::exchange(isCompleted, true)) return;
    controller->LogTutorialAnalyticsEvent(AnalyticsTapCallWave);
    ReportFirstWave();
    controller->LogTutorialDebug("CompleteWaveStartStep ENTER");
    LogWaveStartTargetState("CompleteWaveStartStep target state");

    _loadingWaveButton->SetInteractable(false);
    _loadingWaveButton->SetActive(false);
    CurrentWaveLoadingView()->HideWavePreview();
    CurrentWaveLoadingView()->InitView(); // binds the view's own handler again
    ResumeBattle();
    // Raised after ResumeBattle, so the waiting coroutine finds time released and the state at
    // Play.
    _waveStartTcs.Raise();

    controller->LogTutorialDebug("CompleteWaveStartStep EXIT");
    BetterDebug::Log("TutorialController: Wave prompt completed. Current wave index: {}, Pointer over UI: {}",
                     WaveManager::Instance()->CurrentWaveIndex(), BoolText(InputManager::IsPointerOverUIElement()));
}

// The view may be the very thing that is missing, hence the test. The signal is not raised,
// because at neither call has the wait for it begun.
void WaveStartStep::FailWaveStartStep(const std::string& reason) {
    controller->LogTutorialDebug("FailWaveStartStep reason=" + reason);
    if (const Ref<WaveLoadingView> view = CurrentWaveLoadingView()) view->StopBeatAnimation();
    ResumeBattle();
}

// Shared by success and failure. If preparation failed, no flags have been saved yet and there is
// nothing to put back.
void WaveStartStep::ResumeBattle() {
    WaveManager::Instance()->HasSeenFirstWavePreview = true;
    SetWaveStartNonButtonRaycastTargets(true);
    controller->LogTutorialDebug("Pause game resume START");
    pause.Release();
    controller->LogTutorialDebug("Pause game resume END");
    GameManager::Instance()->SetState(GameState::Play);
    Finish();
}

void WaveStartStep::SetWaveStartNonButtonRaycastTargets(bool enabled) {
    const Ref<WaveLoadingView> view = CurrentWaveLoadingView();
    if (!view) return;
    auto& saved = _waveStartImageRaycastTargets;
    if (enabled) {
        controller->LogTutorialDebug(fmt::format("SetWaveStartNonButtonRaycastTargets restore count={}", saved.size()));
        // The exchange empties the list first, so a second restore changes nothing. Images that
        // have gone since are skipped.
        for (const auto& [image, wasTarget] : std::exchange(saved, {})) {
            if (image) image->SetRaycastTarget(wasTarget);
        }
        return;
    }

    for (const Ref<Image>& image : view->GetComponentsInChildren<Image>(true)) {
        // The button's own images keep their flags, or the tap could not reach it.
        if (image->Owner()->IsInside(_loadingWaveButton->Owner())) continue;
        // The old flag is saved because not every image need have taken touches: one that was
        // false is saved as false, and comes back as false instead of being switched on.
        saved.emplace_back(image, image->IsRaycastTarget());
        image->SetRaycastTarget(false);
    }
    controller->LogTutorialDebug(fmt::format("SetWaveStartNonButtonRaycastTargets disabledCount={}", saved.size()));
}

// The button's images are not left out here, so the answer can be true even with all the others
// switched off.
bool WaveStartStep::GetWaveOverlayBlocksRaycasts() {
    const Ref<WaveLoadingView> view = CurrentWaveLoadingView();
    return view && std::ranges::any_of(view->GetComponentsInChildren<Image>(true),
                                       [](const Ref<Image>& image) { return image->IsRaycastTarget(); });
}

// ShowPrompt calls this before the button is tested again, so an empty button must be bearable: it
// is logged as "null", with false for its states.
void WaveStartStep::LogWaveStartTargetState(const std::string& prefix) const {
    const Ref<Button> button = _loadingWaveButton;
    controller->LogTutorialDebug(
        fmt::format("{} targetButton={}, found={}, active={}, interactable={}, overlayBlocksRaycasts={}", prefix,
                    button ? button->Owner()->Name() : "null", BoolText(static_cast<bool>(button)),
                    BoolText(button && button->Owner()->IsActive()), BoolText(button && button->Interactable()),
                    BoolText(GetWaveOverlayBlocksRaycasts())));
}

} // namespace tutorial
