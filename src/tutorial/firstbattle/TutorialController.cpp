/*
 * Turns what happens in the battle into tutorial steps. The first wave, certain card offers and
 * the boss each start the script of a step component, and that script calls back to enter and exit
 * its step, which keeps the current step and the camera's framing in line. The free tower choices
 * between the scripted offers have no script here; they get a supplemental camera framing or an
 * analytics event instead. Debug lines, analytics events and progression steps go out through the
 * log methods at the end.
 */
#include "tutorial/firstbattle/TutorialController.h"

#include "analytics/AnalyticManager.h"
#include "analytics/providers/GameAnalytic.h"
#include "battle/GameManager.h"
#include "battle/enemies/bosses/BaseBoss.h"
#include "data/records/RunningBattle.h"
#include "engine/core/Time.h"
#include "engine/scene/Registry.h"
#include "foundation/logging/BetterDebug.h"
#include "monetization/recording/SmartLookInit.h"
#include "tutorial/firstbattle/TutorialCamera.h"
#include "tutorial/firstbattle/steps/BossStep.h"
#include "tutorial/firstbattle/steps/ExtraFieldStep.h"
#include "tutorial/firstbattle/steps/MachineGunStep.h"
#include "tutorial/firstbattle/steps/MakePathStep.h"
#include "tutorial/firstbattle/steps/UpgradeTurretStep.h"
#include "tutorial/firstbattle/steps/WaveStartStep.h"

namespace tutorial {

namespace {

constexpr const char* TutorialDebugPrefix = "[TUTORIAL_DEBUG]";
constexpr const char* AnalyticsSelectSecondTurret = "InGameTutorial_SelectSecondTurret";
constexpr const char* AnalyticsSelectThirdTurret = "InGameTutorial_SelectThirdTurret";

// The battle's card offers, in order. The second and third towers are free choices.
constexpr int kMachineGunOffer = 1;
// These are compared with the battle's running count of offers, so they have to follow the order
// of the hands in `CustomScenario`.
constexpr int kRoadOffer = 2;
constexpr int kSecondTurretOffer = 3;
constexpr int kExtraFieldOffer = 4;
constexpr int kThirdTurretOffer = 5;
constexpr int kUpgradeOffer = 6;

} // namespace

REGISTER_COMPONENT(TutorialController)

void TutorialController::StartInitialWaveTutorial() {
    Start(waveStart->StartInitialWaveTutorialAsync());
}

// The step numbers are not the offer numbers: offers 1, 2, 4 and 6 start steps 1, 3, 4 and 5.
// Offers 3 and 5 start nothing here and are dealt with in `TryLogSuggestedTurretPlacement`.
void TutorialController::OnStartSuggestedCard(int totalCount) {
    if (totalCount == kMachineGunOffer) StartCardStep(1, machineGun->StartSuggestCardTutorialStep1(totalCount));
    if (totalCount == kRoadOffer) StartCardStep(3, makePath->StartSuggestCardTutorialStep3(totalCount));
    if (totalCount == kExtraFieldOffer) StartCardStep(4, extraField->StartSuggestCardTutorialStep4(totalCount));
    if (totalCount == kUpgradeOffer) StartCardStep(5, upgradeTurret->StartSuggestCardTutorialStep5(totalCount));
}

void TutorialController::StartCardStep(int number, Task<> script) {
    LogTutorialDebug(fmt::format("TutorialController: StartSuggestCardTutorialStep {}", number));
    Start(std::move(script));
    // Reported as soon as the script has been handed over; nothing here waits for its end.
    LogProgressionStep(fmt::format("Step_{}", number));
}

void TutorialController::OnBossSpawn(Ref<battle::BaseBoss> boss) {
    BetterDebug::Log("TutorialController: Starting Boss Step");
    Start(useBombOnBoss->StartSuggestCardTutorialStep6(boss));
}

// Opens the supplemental framing that `TryLogSuggestedTurretPlacement` closes once the second
// tower stands. Without a turret, both hand and camera stay as they are.
void TutorialController::PrepareSecondTurretPlacement(Ref<Transform> turret) {
    if (!turret) return;
    machineGun->MoveToDragStart(turret);
    camera->ApplySupplementalCameraComposition(camera->Config().secondTurretPlacement, turret);
}

void TutorialController::TryLogSuggestedTurretPlacement() {
    // The count still names the offer that the placed tower came from: 3 for the second tower, 5
    // for the third.
    const int offer = battle::GameManager::Instance()->totalCardSuggestCount;
    if (offer == kThirdTurretOffer) LogTutorialAnalyticsEvent(AnalyticsSelectThirdTurret);
    if (offer != kSecondTurretOffer) return;
    LogTutorialAnalyticsEvent(AnalyticsSelectSecondTurret);
    // Brings back the view from before the placement, if the settings asked for a snapshot.
    // Repeated calls do no harm to the view, as the first one empties the framing.
    camera->ExitSupplementalCameraComposition(true);
}

battle::CameraCompositionSnapshot TutorialController::GetPlacementCameraOverride() const {
    return camera->Config().GetPlacementCameraOverride();
}

bool TutorialController::ShouldShowTwoLevelVulcanUpgradeCard(TurretType turretType) const {
    // Asks for the step started last, not the current one, so the answer is already yes while the
    // upgrade step waits for its turn.
    return IsTutorialBattle() && turretType == TurretType::Vulcan && CurreStepsAction == TutorialSteps::UpgradeTurret;
}

void TutorialController::EnterTutorialStep(TutorialSteps step, Ref<Transform> stepTarget, bool applyCameraComposition) {
    _currentStep = step;
    // Has to come before applying, which reads the settings chosen here. It also drops any
    // snapshot of the step before, so that step must have been exited first if the camera is to go
    // back.
    camera->EnterStep(step);
    if (applyCameraComposition) camera->ApplyActiveTutorialCameraComposition(stepTarget);
}

void TutorialController::ExitTutorialStep(bool restoreCamera) {
    camera->ExitStep(restoreCamera);
    _currentStep = TutorialSteps::None;
}

void TutorialController::OnDisabled() {
    // The camera component may be gone by now, and the step's exit needs it.
    if (!camera) return;
    // Forgets both framings without a move, as the lesson is ending and no step is left to return
    // from.
    ExitTutorialStep(false);
    camera->ExitSupplementalCameraComposition(false);
}

void TutorialController::LogTutorialDebug(const std::string& message) const {
    const std::string line =
        fmt::format("{} {}, scene={}, frame={}, timeScale={}, currentStep={}, currentAction={}", TutorialDebugPrefix,
                    message, Scenes::ActiveName(), Time::Frame(), Time::Scale(), _currentStep, CurreStepsAction);
    BetterDebug::Log(line);
    // The same line also goes to the crash log, so a report shows which step was running.
    analytics::AnalyticManager::LogCrash(line);
}

void TutorialController::LogTutorialAnalyticsEvent(const std::string& eventName) {
    std::vector<std::string>& logged = _loggedTutorialAnalyticsEvents;
    // Names are remembered as long as this component lives, so a step that runs twice does not
    // count twice. Progression steps have no such check.
    if (eventName.empty() || std::ranges::find(logged, eventName) != logged.end()) return;
    logged.push_back(eventName);
    analytics::AnalyticManager::LogEvent(eventName);
    monetization::SmartLookInit::TrackEvent(eventName);
}

void TutorialController::LogProgressionStep(const std::string& stepName) {
    analytics::GameAnalytic::LogTutorialStep(stepName, "Tutorial");
}

} // namespace tutorial
