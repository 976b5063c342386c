#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
class InputField;
class Text;
} // namespace engine

namespace menu {

/// Changes the player's name: free the first time, and for gems afterwards.
class ChangeNamePopup : public app::UIPopup {
public:
    static constexpr int GemCost = 100;

    app::UIScreenName Name() const override { return app::UIScreenName::ChangeNamePopup; }
    void Show(ScreenDataPtr data) override;
    void OnCreated() override;

private:
    void Rename();

    Ref<InputField> inputField;
    Ref<Text> gemButtonText;
    Ref<Button> gemButton, freeButton, closeButton;
    FIELDS(inputField, gemButtonText, gemButton, freeButton, closeButton)
};

} // namespace menu
