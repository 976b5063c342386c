#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace app {

/// The error popup. Its action runs however it is closed.
class ErrorView : public UIPopup {
public:
    UIScreenName Name() const override { return UIScreenName::ErrorViewPopup; }
    void OnCreated() override;
    void Hide() override;

    /// `message` is a text key, or else is shown as it is.
    void ShowError(const std::string& message, std::function<void()> action);

private:
    Ref<Text> errorMessage;
    Ref<Button> exitButton;
    FIELDS(errorMessage, exitButton)

    std::function<void()> _closeAction;
};

} // namespace app
