#include "battle/healthbars/HealthBarCanvas.h"

#include "engine/render/Camera.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace battle {

REGISTER_COMPONENT(HealthBarCanvas)

void HealthBarCanvas::OnBound() {
    if (barFront) fullColor = barFront->GetColor();
    HealthBarUI::OnBound();
}

void HealthBarCanvas::SetHealth(float health, float maxHealth) {
    health = std::max(health, 0.0f);
    if (healthText) healthText->SetText(std::to_string(RoundToInt(health)));
    const float amount = FillOf(health, maxHealth);
    const float previous = std::exchange(lastHealthValue, health);
    if (!IsActive()) {
        SetActive(true);
        return ApplyAtOnce(amount);
    }
    front.MoveTo(amount, canvasFrontDuration, canvasFrontEaseType);
    MoveTrail(delayedDecreaseFill, amount, previous >= 0 && health < previous);
    MoveTrail(delayedIncreaseFill, amount, previous >= 0 && health > previous);
    ShowFills();
}

void HealthBarCanvas::SetLevel(int level) {
    if (levelText) levelText->SetText(std::to_string(level));
}

void HealthBarCanvas::ResetBar() {
    ApplyAtOnce(1);
    lastHealthValue = kNoHealthYet;
}

void HealthBarCanvas::OnLateFrame() {
    const float seconds = canvasUnscaledTime ? Time::RealDelta() : Time::Delta();
    for (AnimatedFill* fill : {&front, &delayedDecreaseFill, &delayedIncreaseFill})
        fill->Advance(seconds);
    ShowFills();
    if (canvasBillboard) FaceCamera();
}

void HealthBarCanvas::ApplyAtOnce(float amount) {
    for (AnimatedFill* fill : {&front, &delayedDecreaseFill, &delayedIncreaseFill})
        fill->Set(amount);
    ShowFills();
}

void HealthBarCanvas::MoveTrail(AnimatedFill& trail, float amount, bool follows) const {
    trail.MoveTo(amount, follows ? canvasDelayedDuration : 0, canvasDelayedEaseType);
}

void HealthBarCanvas::ShowFills() {
    if (barFront) {
        barFront->SetFillAmount(front.Value());
        barFront->SetColor(ColorAt(front.Value()));
    }
    if (delayedBarDecreasing) delayedBarDecreasing->SetFillAmount(delayedDecreaseFill.Value());
    if (delayedBarIncreasing) delayedBarIncreasing->SetFillAmount(delayedIncreaseFill.Value());
}

Color HealthBarCanvas::ColorAt(float fill) const {
    Color color = fullColor;
    for (const Stage& stage : stages)
        if (fill < stage.below) color = stage.color;
    return color;
}

void HealthBarCanvas::FaceCamera() {
    const Ref<Camera> camera = overrideCamera ? Ref<Camera>(overrideCamera) : Camera::Main();
    if (!camera) return;
    const Ref<Transform> root = billboardRoot ? Ref<Transform>(billboardRoot) : GetTransform();
    root->SetRotation(camera->GetTransform()->Rotation());
}

} // namespace battle
