#include "menu/frame/ConfirmationConfirm2.h"

#include "app/NavigationManager.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace menu {
namespace {

void Answer(std::function<void()> action) {
    app::NavigationManager::Instance()->CloseAllPopups();
    if (action) action();
}

} // namespace

REGISTER_COMPONENT(ConfirmationConfirm2)

void ConfirmationConfirm2::OnCreated() {
    confirmButton->onClick.Subscribe(this, [this] { Answer(onConfirm); });
    cancelButton->onClick.Subscribe(this, [this] { Answer(onCancel); });
}

void ConfirmationConfirm2::ShowConfirmationPanel(const std::string& message, std::function<void()> confirmAction,
                                                 std::function<void()> cancelAction, const std::string& confirmText,
                                                 const std::string& cancelText) {
    onConfirm = std::move(confirmAction);
    onCancel = std::move(cancelAction);
    confirmationMessage->SetText(message);
    confirmButton->Label()->SetText(confirmText);
    cancelButton->Label()->SetText(cancelText);
}

} // namespace menu
