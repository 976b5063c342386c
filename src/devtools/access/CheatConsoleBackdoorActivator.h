#pragma once

#include "devtools/Prelude.h"

namespace engine {
class InputField;
}

namespace devtools {

/// Opens the cheat console in any build: ten fingers held, three taps, and then the password.
class CheatConsoleBackdoorActivator : public Component {
public:
    void ConfirmPassword();

    void OnFrame() override;

private:
    enum class Stage { Idle, WaitingForRelease, CountingTaps, PanelOpen, Activated };

    void TrackHold();
    void TrackTaps();
    void ResetGesture();
    void OpenPasswordPanel();
    void Activate();

    int requiredFingerCount = 10;
    float holdDuration = 3;
    int requiredTapCount = 3;
    float tapSequenceTimeout = 1.25f;
    Prefab panelTemplate;
    FIELDS(requiredFingerCount, holdDuration, requiredTapCount, tapSequenceTimeout, panelTemplate)

    Stage stage = Stage::Idle;
    float holdTimer = 0;
    int tapCount = 0;
    double lastTapTime = 0;
    Ref<SceneObject> passwordPanelRoot;
    Ref<InputField> passwordInput;
};

} // namespace devtools
