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
    float _holdTimer = 0;
    int _tapCount = 0;
    double _lastTapTime = 0;
    Ref<SceneObject> _passwordPanelRoot;
    Ref<InputField> _passwordInput;
};

} // namespace devtools
