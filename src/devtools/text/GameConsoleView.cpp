/*
 * Connects the three buttons to opening, submitting and closing the panel. Opening first closes
 * the cheat console's panel if that console is running. Submitting leaves the panel open, so
 * another command can follow, and text without a known command word gets the error popup.
 */
#include "devtools/text/GameConsoleView.h"

#include "app/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "devtools/console/CheatConsole.h"
#include "devtools/text/GameConsole.h"
#include "foundation/text/Messages.h"

namespace devtools {

REGISTER_COMPONENT(GameConsoleView)

void GameConsoleView::OnCreated() {
    openButton->onClick.Subscribe(this, &GameConsoleView::Show);
    okButton->onClick.Subscribe(this, &GameConsoleView::ProcessInput);
    cancelButton->onClick.Subscribe(this, &GameConsoleView::Hide);
    // Neither scene name matters here: any change closes the panel.
    Scenes::OnChanged().Subscribe(this, [this](const std::string&, const std::string&) { Hide(); });
}

void GameConsoleView::Show() {
    if (const auto console = CheatConsole::Running()) console->SetConsolePanelState(false);
    root->SetActive(true);
}

void GameConsoleView::ProcessInput() {
    if (GameConsole::CanProcessInput(inputField->GetText())) return GameConsole::ProcessInput(inputField->GetText());
    app::NavigationManager::Instance()->ShowError(Localize(Messages::IncorrectInput));
}

} // namespace devtools
