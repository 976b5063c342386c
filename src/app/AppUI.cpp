/*
 * Gives callers one place to ask questions, show reward bubbles and raise toasts, and passes each
 * request to the view that does the work. The confirmation overloads differ in the panel they use,
 * so the argument list decides which one opens. Toasts and the loading overlay belong to
 * `NavigationManager`, not to this object.
 */
#include "app/AppUI.h"

#include "app/NavigationManager.h"
#include "app/dialogs/ConfirmationPanel.h"
#include "app/dialogs/LoadingView.h"
#include "app/rewards/RewardInfoPopup.h"

namespace app {

REGISTER_COMPONENT(AppUI)

void ShowToast(const std::string& message, Color color, bool playSfx) {
    if (const Ref<AppUI> appUI = AppUI::Instance()) appUI->ShowToast(message, color, playSfx);
}

void AppUI::InitView() {
    root->SetActive(true);
}

void AppUI::ShowConfirmationPanel(std::string_view messageKey, Action onConfirm) {
    // Cancel and close are left empty, which the panel skips.
    confirmationPanel->Ask({.message = messageKey}, {.onConfirm = std::move(onConfirm)});
}

void AppUI::ShowConfirmationPanel(std::string_view messageKey, Action onConfirm, Action onCancel,
                                  std::string_view confirmKey, std::string_view cancelKey) {
    confirmationPanel2->Ask({.message = messageKey, .confirmText = confirmKey, .cancelText = cancelKey},
                            {std::move(onConfirm), std::move(onCancel)});
}

void AppUI::ShowConfirmationPanel(std::string_view titleKey, std::string_view messageKey, Action onConfirm,
                                  Action onCancel, Action onClose, std::string_view confirmKey,
                                  std::string_view cancelKey) {
    // These values go by position: title, message, confirm and cancel texts, then the three
    // actions in the same confirm, cancel, close order.
    confirmationPanel3->Ask({titleKey, messageKey, confirmKey, cancelKey},
                            {std::move(onConfirm), std::move(onCancel), std::move(onClose)});
}

// Hides whichever question the panel is showing; a caller that means just its own can compare
// `SecondaryQuestionId` first.
void AppUI::HideSecondaryConfirmationPanel() {
    confirmationPanel2->Hide();
}

int AppUI::SecondaryQuestionId() const {
    return confirmationPanel2->QuestionId();
}

void AppUI::ShowRewardPopup(RewardType type, Vec2 screenPosition, int amount) {
    rewardInfoPopup->ShowPopup(type, screenPosition, amount);
}

void AppUI::ShowJokerRewardPopup(JokerKind kind, RarityType rarity, Vec2 screenPosition) {
    rewardInfoPopup->ShowJokerPopup(kind, rarity, screenPosition);
}

void AppUI::ShowChestRewardPopup(const std::vector<RewardItemDTO>& rewards, Vec2 screenPosition) {
    rewardInfoPopup->ShowPopup(rewards, screenPosition);
}

void AppUI::SetOnCloseAdPanelAction(Action action) {
    // The result is empty in a scene without a loading overlay, and the action is then dropped
    // without being run.
    if (const Ref<LoadingView> view = NavigationManager::Instance()->ShowLoading(true))
        view->SetCloseAction(std::move(action));
}

void AppUI::ShowToast(const std::string& message, Color color, bool playSfx) {
    NavigationManager::Instance()->ShowToast(message, color, playSfx);
}

} // namespace app
