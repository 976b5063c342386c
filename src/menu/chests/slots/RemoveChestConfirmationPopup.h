#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
}

namespace menu {

struct RemoveChestConfirmationData : ScreenData {
    explicit RemoveChestConfirmationData(std::function<void()> onConfirm) : OnConfirm(std::move(onConfirm)) {}

    const std::function<void()> OnConfirm;
};

/// Asks before a chest is thrown away. Each showing takes exactly one answer.
class RemoveChestConfirmationPopup : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::RemoveChestConfirmationPopup; }
    void Show(ScreenDataPtr data) override;
    void Hide() override;

    void OnCreated() override;

private:
    void Answer(bool confirmed);
    void SetResolved(bool resolved);

    Ref<Button> confirmButton;
    Ref<Button> cancelButton;
    FIELDS(confirmButton, cancelButton)

    std::function<void()> _onConfirm;
    bool _isResolved = false;
};

} // namespace menu
