#include "menu/shell/popups/SystemMessagePopup.h"

#include "menu/shell/popups/SystemMessageView.h"

namespace menu {

REGISTER_COMPONENT(SystemMessagePopup)

void SystemMessagePopup::UpdateView(const PopupViewData& message, std::function<void()> onConfirm) {
    // A caller may renew its message every frame, so the view in use stays active and keeps a finger's press.
    const Ref<SystemMessageView> chosen = GetPopup(message.popupType);
    for (const Ref<SystemMessageView>& view : {chestSlotsFullView, withHeaderView, noHeaderView}) {
        if (view != chosen) view->SetActive(false);
    }
    const bool hasNoButton = message.hideButton && chosen == withHeaderView;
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

} // namespace menu
