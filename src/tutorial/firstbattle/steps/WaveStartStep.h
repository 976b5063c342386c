#pragma once

#include "app/time/TimeScaleHandler.h"
#include "engine/core/Waits.h"
#include "tutorial/firstbattle/steps/TutorialStep.h"

namespace engine {
class Image;
}

namespace tutorial {

/// Holds the battle until the player calls the first wave, for which it takes over the next-wave button.
class WaveStartStep : public TutorialStep {
public:
    /// Only the first call does anything.
    Task<> StartInitialWaveTutorialAsync();

private:
    bool PrepareInitialWaveButton();
    Task<> ShowPrompt();
    Task<> WaitForCall();
    Task<> LogLongWaveStartWait();
    void HandleInitialWaveButtonClick();
    void CompleteWaveStartStep();
    /// The battle goes on without the prompt.
    void FailWaveStartStep(const std::string& reason);
    void ResumeBattle();

    void SetWaveStartNonButtonRaycastTargets(bool enabled);
    static bool GetWaveOverlayBlocksRaycasts();
    void LogWaveStartTargetState(const std::string& prefix) const;

    Ref<Button> _loadingWaveButton;
    /// The other images of the next-wave view, with the flags that they had.
    std::vector<std::pair<Ref<Image>, bool>> _waveStartImageRaycastTargets;
    app::TimeHold pause;
    Signal _waveStartTcs;
    bool isCompleted = false;
    bool _alreadySeenStartWaveStep = false;
};

} // namespace tutorial
