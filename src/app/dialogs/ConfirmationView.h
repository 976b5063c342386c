#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace app {

/// Spare: the game asks through `AppUI`. A yes-or-no question as a popup of the navigation.
class ConfirmationView : public UIPopup {
public:
    UIScreenName Name() const override { return UIScreenName::ConfirmPopup; }
    void OnCreated() override;
    void Hide() override;

    void UpdateView(std::string_view messageKey, std::function<void()> confirmAction);

private:
    void Confirm();

    Ref<Text> errorMessage;
    std::vector<Ref<Button>> exitButtons;
    Ref<Button> confirmButton;
    FIELDS(errorMessage, exitButtons, confirmButton)

    std::function<void()> _onConfirm;
};

} // namespace app
