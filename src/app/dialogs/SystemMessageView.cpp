/*
 * Fills one view with a message, and on a press closes the popup before it runs the confirm
 * action.
 */
#include "app/dialogs/SystemMessageView.h"

#include "app/NavigationManager.h"
#include "app/dialogs/ConnectingView.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace app {

REGISTER_COMPONENT(SystemMessageView)

void SystemMessageView::OnCreated() {
    actionButton->onClick.Subscribe(this, &SystemMessageView::Confirm);
}

void SystemMessageView::UpdateView(const PopupViewData& message, std::function<void()> confirmAction) {
    onConfirm = std::move(confirmAction);
    iconImage->SetSprite(message.icon);
    if (titleText) titleText->SetText(Localize(message.title));
    messageText->SetText(Localize(message.message));
    // A view without connectingView ignores hideButton and leaves its button as it is.
    if (connectingView) {
        actionButton->SetActive(!message.hideButton);
        connectingView->SetActive(message.hideButton);
    }
    SetActive(true);
}

void SystemMessageView::Confirm() {
    CloseTopPopup();
    // Taken out before the call, so one UpdateView gives at most one run.
    if (const auto action = std::exchange(onConfirm, {})) action();
}

} // namespace app
