#include "devtools/console/CheatConsole.h"

#include "devtools/console/CheatBattlePage.h"
#include "devtools/console/CheatConsoleCardSuggestion.h"
#include "engine/ui/controls/Button.h"
#include "foundation/scene/MyScene.h"

namespace devtools {

namespace {

bool IsInMenu() {
    return MyScene::GetCurrentScene() == SceneType::MainMenu;
}

} // namespace

REGISTER_COMPONENT(CheatConsole)

Ref<CheatConsole> CheatConsole::Running() {
    return instance && instance->IsActiveAndEnabled() ? instance : Ref<CheatConsole>();
}

void CheatConsole::OnCreated() {
    instance = this;
    cheatConsoleButton->onClick.Subscribe(this, &CheatConsole::ToggleCheatConsole);
    exitButton->onClick.Subscribe(this, &CheatConsole::ToggleCheatConsole);
    loadPerformanceChapterButton->onClick.Subscribe(this, [this] { performanceSession.LoadPerformanceChapter(); });
    layoutEditorButton->onClick.Subscribe(this, [] { Scenes::Load("LevelEditor"); });
    dataTestScene->onClick.Subscribe(this, [] { Scenes::Load("TestDataScene"); });
    snapShotsButton->onClick.Subscribe(this, [] { Scenes::Load("SnapShots"); });
    logButton->onClick.Subscribe(this, [this] { logViewer->SetActive(true); });
    Scenes::OnChanged().Subscribe(this, [this](const std::string&, const std::string&) { OnSceneLoaded(); });
    RunEverySceneChange();
}

void CheatConsole::OnSceneLoaded() {
    if (IsInMenu()) performanceSession.Restore();
    RunEverySceneChange();
}

void CheatConsole::RunEverySceneChange() {
    SetConsolePanelState(false);
    battlePage->ResetCheats();
    cardSuggestionPanelController->ResetCardSuggestionState();
}

void CheatConsole::ActivateFromBackdoor() {
    RunEverySceneChange();
    OpenCheatConsole();
}

void CheatConsole::SetConsolePanelState(bool open) {
    _isConsoleOpen = open;
    frame->SetActive(open);
    inMenuPanel->SetActive(open && IsInMenu());
    inGamePanel->SetActive(open && !IsInMenu());
}

} // namespace devtools
