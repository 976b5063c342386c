/*
 * Covers a target at its size and position, and answers a click by calling the target button's
 * onClick directly. SetTarget shows it, and a click hides it until the next SetTarget.
 */
#include "tutorial/focus/FakeButton.h"

#include "app/time/TimeScaleHandler.h"
#include "engine/scene/Registry.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"

namespace tutorial {

REGISTER_COMPONENT(FakeButton)

void FakeButton::SetTarget(Ref<RectTransform> target) {
    SetActive(true);
    targetButton = target->GetComponent<Button>();
    targetBtnTransform = target;
    RectTransform::Of(this)->SetSize(target->Size());
    GetTransform()->SetPosition(target->Position());
}

void FakeButton::OnFrame() {
    if (targetBtnTransform) GetTransform()->SetPosition(targetBtnTransform->Position());
}

void FakeButton::OnPointerClick(PointerEvent&) {
    // Hidden before the handlers run, so one that calls SetTarget finds the overlay shown
    // afterwards. Without a Button on the target, hiding is all that happens.
    SetActive(false);
    if (!targetButton) return;
    if (const auto speed = app::TimeScaleHandler::Instance())
        speed->ApplyTemporaryGameSpeed(app::TimeScaleState::Normal);
    targetButton->onClick();
}

} // namespace tutorial
