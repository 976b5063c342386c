/*
 * Shows a message and runs the caller's action from Hide rather than from the button.
 */
#include "app/dialogs/ErrorView.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace app {

REGISTER_COMPONENT(ErrorView)

void ErrorView::OnCreated() {
    exitButton->onClick.Subscribe(this, CloseTopPopup);
}

void ErrorView::ShowError(const std::string& message, std::function<void()> action) {
    errorMessage->SetText(IsValidTextKey(message) ? Localize(message) : message);
    _closeAction = std::move(action);
    PlaySfx(EClipType::Error);
}

void ErrorView::Hide() {
    // Emptied before the call, so the action runs at most once for each ShowError even if it leads
    // back here.
    if (const auto action = std::exchange(_closeAction, {})) action();
}

} // namespace app
