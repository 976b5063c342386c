#pragma once

#include "app/dialogs/SystemMessageView.h"

namespace engine {
class Button;
class Text;
class Toggle;
} // namespace engine

namespace menu {

/// Warns before a battle that its chest would find no slot. The player can hide the warning for a day.
class ChestSlotsFullView : public app::SystemMessageView {
public:
    static constexpr const char* HideUntilPrefsKey = "ChestSlotsFullPopupHideUntil";

    static bool IsHiddenForDay();

    void OnCreated() override;
    /// Keeps the choice however the popup was closed.
    void OnDisabled() override;
    void UpdateView(const PopupViewData& message, std::function<void()> confirmAction) override;

private:
    Ref<Text> descriptionText;
    Ref<Button> closeButton;
    OptionalRef<Toggle> dontShowForDayToggle;
    FIELDS(descriptionText, closeButton, dontShowForDayToggle)
};

} // namespace menu
