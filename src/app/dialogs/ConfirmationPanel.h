#pragma once

#include "engine/tween/Easing.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace app {

/// One of `AppUI`'s panels: a question over the whole screen, which takes one answer each time it is shown.
class ConfirmationPanel : public Component {
public:
    /// Texts are keys; an empty one leaves its label as authored.
    struct Question {
        std::string_view title = {};
        std::string_view message = {};
        std::string_view confirmText = {};
        std::string_view cancelText = {};
    };
    struct Answers {
        std::function<void()> onConfirm = {};
        std::function<void()> onCancel = {};
        std::function<void()> onClose = {};
    };

    void OnCreated() override;

    /// Replaces the question that is showing.
    void Ask(const Question& question, Answers newAnswers);
    /// Takes the question back unanswered.
    void Hide();
    /// 0 while no question waits for its answer.
    int QuestionId() const { return waiting ? questionCount : 0; }

private:
    void Answer(std::function<void()> action);
    void AnimateWindow(float scale, Ease ease);

    OptionalRef<Text> title;
    Ref<Text> confirmationMessage;
    Ref<Button> confirmButton;
    Ref<Button> cancelButton;
    OptionalRef<Button> closeButton;
    /// When set, it grows in and shrinks out.
    OptionalRef<Transform> confirmationWindow;
    bool hidesBeforeAction = false;
    FIELDS(title, confirmationMessage, confirmButton, cancelButton, closeButton, confirmationWindow, hidesBeforeAction)

    Answers answers;
    int questionCount = 0;
    bool waiting = false;
    Tween windowTween;
};

} // namespace app
