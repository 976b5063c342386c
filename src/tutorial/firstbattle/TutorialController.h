#pragma once

#include "battle/BattleLesson.h"
#include "engine/core/Event.h"
#include "tutorial/firstbattle/TutorialSteps.h"

namespace tutorial {

class BossStep;
class ExtraFieldStep;
class MachineGunStep;
class MakePathStep;
class TutorialCamera;
class UpgradeTurretStep;
class WaveStartStep;

/// Runs the scripted first battle: it turns the battle's hooks into steps, which never overlap, and reports on them.
/// The steps are components beside it.
class TutorialController : public battle::BattleLesson {
public:
    /// The step that was started last, which may still be waiting for its turn.
    TutorialSteps CurreStepsAction = TutorialSteps::None;

    static Ref<TutorialController> Instance() { return BattleLesson::Instance().As<TutorialController>(); }
    static Ref<TutorialController> Running() { return BattleLesson::Running().As<TutorialController>(); }

    void StartInitialWaveTutorial() override;
    void OnStartSuggestedCard(int totalCount) override;
    void OnBossSpawn(Ref<battle::BaseBoss> boss) override;
    void PrepareSecondTurretPlacement(Ref<Transform> turret) override;
    void TryLogSuggestedTurretPlacement() override;
    battle::CameraCompositionSnapshot GetPlacementCameraOverride() const override;
    bool ShouldShowTwoLevelVulcanUpgradeCard(TurretType turretType) const override;
    bool IsBossStep() const override { return CurreStepsAction == TutorialSteps::UseBombOnBoss; }
    bool IsInStep() const override { return _currentStep != TutorialSteps::None; }

    // What the steps call.
    TutorialSteps CurrentStep() const { return _currentStep; }
    void EnterTutorialStep(TutorialSteps step, Ref<Transform> stepTarget, bool applyCameraComposition);
    void ExitTutorialStep(bool restoreCamera);
    void LogTutorialDebug(const std::string& message) const;
    /// Each name is sent once.
    void LogTutorialAnalyticsEvent(const std::string& eventName);
    static void LogProgressionStep(const std::string& stepName);
    const std::vector<std::string>& LoggedEvents() const { return _loggedTutorialAnalyticsEvents; }

    void OnCreated() override { Instance(); }
    void OnDisabled() override;

private:
    void StartCardStep(int number, Task<> script);

    Ref<TutorialCamera> camera;
    Ref<WaveStartStep> waveStart;
    Ref<MachineGunStep> machineGun;
    Ref<MakePathStep> makePath;
    Ref<ExtraFieldStep> extraField;
    Ref<UpgradeTurretStep> upgradeTurret;
    Ref<BossStep> useBombOnBoss;
    FIELDS(camera, waveStart, machineGun, makePath, extraField, upgradeTurret, useBombOnBoss)

    TutorialSteps _currentStep = TutorialSteps::None;
    std::vector<std::string> _loggedTutorialAnalyticsEvents;
};

} // namespace tutorial
