#include "menu/chests/slots/RemoveChestConfirmationPopup.h"

#include "app/NavigationManager.h"
#include "engine/ui/controls/Button.h"

namespace menu {

REGISTER_COMPONENT(RemoveChestConfirmationPopup)

void RemoveChestConfirmationPopup::OnCreated() {
    confirmButton->onClick.Subscribe(this, [this] { Answer(true); });
    cancelButton->onClick.Subscribe(this, [this] { Answer(false); });
}

void RemoveChestConfirmationPopup::Show(ScreenDataPtr data) {
    const auto question = std::dynamic_pointer_cast<RemoveChestConfirmationData>(data);
    _onConfirm = question ? question->OnConfirm : nullptr;
    SetResolved(false);
}

void RemoveChestConfirmationPopup::Hide() {
    _onConfirm = nullptr;
    SetResolved(true);
}

void RemoveChestConfirmationPopup::Answer(bool confirmed) {
    if (_isResolved) return;
    SetResolved(true);
    const std::function<void()> action = std::exchange(_onConfirm, nullptr);
    app::CloseTopPopup();
    if (confirmed && action) action();
}

void RemoveChestConfirmationPopup::SetResolved(bool resolved) {
    _isResolved = resolved;
    confirmButton->SetInteractable(!resolved);
    cancelButton->SetInteractable(!resolved);
}

} // namespace menu
