#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
class Text;
class Toggle;
} // namespace engine

namespace menu {

/// The advice that follows a lost battle, with a switch that hides it for good.
class HintView : public app::UIPopup {
public:
    using Action = std::function<void()>;

    app::UIScreenName Name() const override { return app::UIScreenName::HintPopup; }
    /// It speaks of merging only once the player can merge. `toggleAction` runs before either answer, if the switch is
    /// on.
    void InitPanel(Action confirmAction, Action closeAction, Action toggleAction);

    void OnCreated() override;
    /// A tap on the back tint counts as closing.
    void Hide() override { Answer(onClose); }

private:
    void Answer(const Action& action);
    void AnswerAndClose(const Action& action);

    std::vector<Ref<Button>> backButtons;
    Ref<Button> goButton;
    Ref<Toggle> toggle;
    Ref<Text> adviceText;
    FIELDS(backButtons, goButton, toggle, adviceText)

    Action onConfirm, onClose, _onToggle;
    bool isAnswered = true;
};

} // namespace menu
