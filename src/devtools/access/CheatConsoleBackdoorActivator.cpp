#include "devtools/access/CheatConsoleBackdoorActivator.h"

#include "analytics/AnalyticManager.h"
#include "devtools/access/CheatConsoleActivator.h"
#include "devtools/access/ConsolePassword.h"
#include "devtools/console/CheatConsole.h"
#include "engine/input/Input.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"

#include <algorithm>

namespace devtools {

REGISTER_COMPONENT(CheatConsoleBackdoorActivator)

void CheatConsoleBackdoorActivator::OnFrame() {
    if (stage == Stage::Idle)
        TrackHold();
    else if (stage == Stage::WaitingForRelease && Input::TouchCount() == 0)
        stage = Stage::CountingTaps;
    else if (stage == Stage::CountingTaps)
        TrackTaps();
}

void CheatConsoleBackdoorActivator::TrackHold() {
    _holdTimer = Input::TouchCount() < requiredFingerCount ? 0 : _holdTimer + Time::RealDelta();
    if (_holdTimer >= holdDuration && ConsolePassword::IsSet()) stage = Stage::WaitingForRelease;
}

void CheatConsoleBackdoorActivator::TrackTaps() {
    if (Time::RealNow() - _lastTapTime > tapSequenceTimeout) _tapCount = 0;
    const auto begins = [](const Touch& touch) { return touch.phase == TouchPhase::Began; };
    if (std::ranges::none_of(Input::Touches(), begins)) return;

    _lastTapTime = Time::RealNow();
    if (++_tapCount >= requiredTapCount) OpenPasswordPanel();
}

void CheatConsoleBackdoorActivator::ResetGesture() {
    stage = Stage::Idle;
    _holdTimer = 0;
    _tapCount = 0;
}

void CheatConsoleBackdoorActivator::OpenPasswordPanel() {
    if (!_passwordPanelRoot) {
        _passwordPanelRoot = panelTemplate.Instantiate(Owner());
        _passwordInput = _passwordPanelRoot->GetComponentInChildren<InputField>();
        _passwordPanelRoot->GetComponentInChildren<Button>()->onClick.Subscribe(this, [this] { ConfirmPassword(); });
    }
    stage = Stage::PanelOpen;
    _passwordPanelRoot->SetActive(true);
    _passwordInput->Activate();
    analytics::AnalyticManager::LogEvent("CheatConsole_PassPanel");
}

void CheatConsoleBackdoorActivator::ConfirmPassword() {
    const bool matches = ConsolePassword::Matches(_passwordInput->GetText());
    _passwordInput->SetTextWithoutNotify("");
    _passwordPanelRoot->SetActive(false);
    ResetGesture();
    if (matches) Activate();
}

void CheatConsoleBackdoorActivator::Activate() {
    stage = Stage::Activated;
    if (const auto activator = CheatConsoleActivator::Instance()) activator->CheatConsoleActivate(true);
    analytics::AnalyticManager::LogEvent("CheatConsole_Activated");
    if (const auto console = CheatConsole::Running()) console->ActivateFromBackdoor();
}

} // namespace devtools
