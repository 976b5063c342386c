/*
 * Gives the program one place to ask questions, show toasts and set the loading overlay's close
 * action. Each ShowConfirmationPanel overload asks through a different panel member, so the choice
 * of overload decides which showing question is replaced. Toasts and the overlay go on to
 * NavigationManager, and the free ShowToast takes the same path through the AppUI instance.
 */
#include "app/dialogs/AppUI.h"

#include "app/dialogs/ConfirmationPanel.h"
#include "app/dialogs/LoadingView.h"
#include "app/navigation/NavigationManager.h"

namespace app {

REGISTER_COMPONENT(AppUI)

void ShowToast(const std::string& message, Color color, bool playSfx) {
    // With no AppUI instance the message is dropped, so callers need no check of their own.
    if (const Ref<AppUI> appUI = AppUI::Instance()) appUI->ShowToast(message, color, playSfx);
}

void AppUI::InitView() {
    root->SetActive(true);
}

void AppUI::ShowConfirmationPanel(std::string_view messageKey, Action onConfirm) {
    // No onCancel is given, so the cancel button just hides the panel.
    confirmationPanel->Ask({.message = messageKey}, {.onConfirm = std::move(onConfirm)});
}

void AppUI::ShowConfirmationPanel(std::string_view messageKey, Action onConfirm, Action onCancel,
                                  std::string_view confirmKey, std::string_view cancelKey) {
    // onClose stays empty, so a close button on this panel hides it and runs nothing.
    confirmationPanel2->Ask({.message = messageKey, .confirmText = confirmKey, .cancelText = cancelKey},
                            {std::move(onConfirm), std::move(onCancel)});
}

void AppUI::ShowConfirmationPanel(std::string_view titleKey, std::string_view messageKey, Action onConfirm,
                                  Action onCancel, Action onClose, std::string_view confirmKey,
                                  std::string_view cancelKey) {
    confirmationPanel3->Ask({titleKey, messageKey, confirmKey, cancelKey},
                            {std::move(onConfirm), std::move(onCancel), std::move(onClose)});
}

void AppUI::HideSecondaryConfirmationPanel() {
    confirmationPanel2->Hide();
}

int AppUI::SecondaryQuestionId() const {
    // A caller can keep this number and compare it later: a different one, or 0, means its
    // question is gone.
    return confirmationPanel2->QuestionId();
}

void AppUI::ShowRewardPopup(RewardType, Vec2, int) {
    // TODO(menu/shell): forward to RewardInfoPopup::ShowPopup
}

void AppUI::ShowJokerRewardPopup(JokerKind, RarityType, Vec2) {
    // TODO(menu/shell): forward to RewardInfoPopup::ShowJokerPopup
}

void AppUI::ShowChestRewardPopup(const std::vector<RewardItemDTO>&, Vec2) {
    // TODO(menu/shell): forward to RewardInfoPopup::ShowPopup
}

void AppUI::SetOnCloseAdPanelAction(Action action) {
    // The view comes from ShowLoading(true), so this also asks for the overlay; if no view comes
    // back, the action is dropped.
    if (const Ref<LoadingView> view = NavigationManager::Instance()->ShowLoading(true))
        view->SetCloseAction(std::move(action));
}

void AppUI::ShowToast(const std::string& message, Color color, bool playSfx) {
    NavigationManager::Instance()->ShowToast(message, color, playSfx);
}

} // namespace app
