/*
 * Shows one question at a time and runs at most one callback for it. Ask stores the callbacks and
 * sets waiting; a button press goes to Answer, which clears waiting before anything else, so
 * further presses do nothing until the next Ask.
 */
#include "app/dialogs/ConfirmationPanel.h"

#include "app/text/DynamicTexts.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenUtils.h"

namespace app {
namespace {

constexpr float kWindowSeconds = 0.25f;

void ShowKey(Ref<Text> label, std::string_view key) {
    if (label && !key.empty()) label->SetText(Localize(key));
}

} // namespace

REGISTER_COMPONENT(ConfirmationPanel)

void ConfirmationPanel::OnCreated() {
    confirmButton->onClick.Subscribe(this, [this] { Answer(answers.onConfirm); });
    cancelButton->onClick.Subscribe(this, [this] { Answer(answers.onCancel); });
    if (closeButton) closeButton->onClick.Subscribe(this, [this] { Answer(answers.onClose); });
}

void ConfirmationPanel::Ask(const Question& question, Answers newAnswers) {
    answers = std::move(newAnswers);
    waiting = true;
    // Counted up before use, so the first question is 1 and 0 stays free for QuestionId to mean
    // none.
    ++questionCount;
    SetActive(true);
    ShowKey(title, question.title);
    ShowKey(confirmationMessage, question.message);
    ShowKey(confirmButton->Label(), question.confirmText);
    ShowKey(cancelButton->Label(), question.cancelText);
    if (!confirmationWindow) return;
    confirmationWindow->SetLocalScale(Vec3(0));
    AnimateWindow(1, Ease::OutBack);
}

void ConfirmationPanel::Hide() {
    waiting = false;
    answers = {};
    if (!confirmationWindow) {
        SetActive(false);
        return;
    }
    AnimateWindow(0, Ease::InBack);
    windowTween.OnComplete(this, [this] { SetActive(false); });
}

// The action comes by value because Hide clears answers, and a new Ask replaces them, while it
// still has to run.
void ConfirmationPanel::Answer(std::function<void()> action) {
    if (!std::exchange(waiting, false)) return;
    if (hidesBeforeAction) Hide();
    if (action) RunGuarded(this, action);
    // The action may have asked the next question.
    if (!hidesBeforeAction && !waiting) Hide();
}

void ConfirmationPanel::AnimateWindow(float scale, Ease ease) {
    // An Ask during the shrink must not leave two tweens working on one scale.
    windowTween.Stop();
    windowTween =
        TweenUtils::DOScale(confirmationWindow, Vec3(scale), kWindowSeconds, {.ease = ease, .useUnscaledTime = true});
}

} // namespace app
