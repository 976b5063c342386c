#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

/// Spare: the game asks through `AppUI`. A two-button question with texts that the caller has localized. Either answer
/// closes every popup.
class ConfirmationConfirm2 : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::ConfirmationPopup2; }
    void OnCreated() override;

    void ShowConfirmationPanel(const std::string& message, std::function<void()> confirmAction,
                               std::function<void()> cancelAction, const std::string& confirmText,
                               const std::string& cancelText);

private:
    Ref<Text> confirmationMessage;
    Ref<Button> confirmButton;
    Ref<Button> cancelButton;
    FIELDS(confirmationMessage, confirmButton, cancelButton)

    std::function<void()> onConfirm;
    std::function<void()> onCancel;
};

} // namespace menu
