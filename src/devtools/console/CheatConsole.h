#pragma once

#include "devtools/Prelude.h"
#include "devtools/console/PerformanceSession.h"

namespace engine {
class Button;
}

namespace devtools {

class CheatBattlePage;
class CheatConsoleCardSuggestion;

/// The testers' panel: one page for the main menu and one for a battle. It outlives scenes, and each load closes it
/// and ends the battle's cheats.
class CheatConsole : public Component {
public:
    /// Empty unless the console has been switched on.
    static Ref<CheatConsole> Running();

    void ToggleCheatConsole() { SetConsolePanelState(!_isConsoleOpen); }
    void OpenCheatConsole() { SetConsolePanelState(true); }
    void ActivateFromBackdoor();
    void SetConsolePanelState(bool open);
    void RunEverySceneChange();

    void OnCreated() override;

private:
    void OnSceneLoaded();

    Ref<Button> cheatConsoleButton, exitButton, layoutEditorButton, dataTestScene, snapShotsButton, logButton,
        loadPerformanceChapterButton;
    Ref<SceneObject> frame, logViewer, inMenuPanel, inGamePanel;
    Ref<CheatBattlePage> battlePage;
    Ref<CheatConsoleCardSuggestion> cardSuggestionPanelController;
    FIELDS(cheatConsoleButton, exitButton, layoutEditorButton, dataTestScene, snapShotsButton, logButton,
           loadPerformanceChapterButton, frame, logViewer, inMenuPanel, inGamePanel, battlePage,
           cardSuggestionPanelController)

    static inline Ref<CheatConsole> instance;
    bool _isConsoleOpen = false;
    PerformanceSession performanceSession;
};

} // namespace devtools
