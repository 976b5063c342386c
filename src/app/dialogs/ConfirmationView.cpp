/*
 * Stores the confirm action in UpdateView and runs it from Confirm; the exit buttons only close
 * the popup.
 */
#include "app/dialogs/ConfirmationView.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace app {

REGISTER_COMPONENT(ConfirmationView)

void ConfirmationView::OnCreated() {
    for (const Ref<Button>& button : exitButtons)
        button->onClick.Subscribe(this, CloseTopPopup);
    confirmButton->onClick.Subscribe(this, &ConfirmationView::Confirm);
}

void ConfirmationView::UpdateView(std::string_view messageKey, std::function<void()> confirmAction) {
    errorMessage->SetText(Localize(messageKey));
    _onConfirm = std::move(confirmAction);
    PlaySfx(EClipType::Error);
}

void ConfirmationView::Confirm() {
    CloseTopPopup();
    // Runs after the close, so a popup that the action opens is not the one closed. The copy keeps
    // the callable alive if the action calls UpdateView.
    if (const auto action = _onConfirm) action();
}

void ConfirmationView::Hide() {
    PlaySfx(EClipType::BackBtn);
}

} // namespace app
