#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace app {

/// Spare: a hint with one action. It has no screen id, so whoever places it in a scene shows it too.
class HintUI : public UIPopup {
public:
    void OnCreated() override;
    void UpdateView(std::string_view descriptionKey, std::string_view buttonKey, std::function<void()> action);

private:
    void Act();

    Ref<Text> descriptionText;
    Ref<Button> actionButton;
    std::vector<Ref<Button>> exitButtons;
    FIELDS(descriptionText, actionButton, exitButtons)

    std::function<void()> _onClickAction;
};

} // namespace app
