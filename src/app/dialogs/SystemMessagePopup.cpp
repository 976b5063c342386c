/*
 * Picks one of three views by the message type and has it show the message, while the other two
 * stay hidden.
 */
#include "app/dialogs/SystemMessagePopup.h"

#include "app/dialogs/SystemMessageView.h"

namespace app {

REGISTER_COMPONENT(SystemMessagePopup)

void SystemMessagePopup::UpdateView(const PopupViewData& message, std::function<void()> onConfirm) {
    for (const Ref<SystemMessageView>& view : {chestSlotsFullView, withHeaderView, noHeaderView})
        view->SetActive(false);
    const Ref<SystemMessageView> chosen = GetPopup(message.popupType);
    const bool hasNoButton = message.hideButton && chosen == withHeaderView;
    // Without a button, a tap on the tint would dismiss a message meant to wait, so the guard goes
    // up; for DataHasBeenCorrupted it is up with or without a button.
    tintGuard->SetActive(hasNoButton || message.popupType == SystemMessagePopupType::DataHasBeenCorrupted);
    chosen->UpdateView(message, std::move(onConfirm));
}

Ref<SystemMessageView> SystemMessagePopup::GetPopup(SystemMessagePopupType type) const {
    switch (type) {
    case SystemMessagePopupType::ChestSlotFull:
        return chestSlotsFullView;
    case SystemMessagePopupType::ConnectionLost:
    case SystemMessagePopupType::ConnectionRequire:
        return withHeaderView;
    default:
        return noHeaderView;
    }
}

} // namespace app
