#include "battle/healthbars/HealthBarUI.h"

#include "engine/render/world/BarRenderer.h"

namespace battle {
namespace {

constexpr int kHighestNumber = 100;

} // namespace

REGISTER_COMPONENT(HealthBarUI)

float HealthBarUI::FillOf(float health, float maxHealth) {
    return maxHealth > 0 ? Clamp01(health / maxHealth) : 0;
}

void HealthBarUI::OnBound() {
    if (shaderRenderer) shaderRenderer->billboard = enableBillboard;
    ApplyAtOnce(1);
}

void HealthBarUI::InitView() {
    ApplyAtOnce(front.Value());
}

void HealthBarUI::SetHealth(float health, float maxHealth) {
    if (!IsActive()) {
        SetActive(true);
        return ApplyAtOnce(FillOf(health, maxHealth));
    }
    if (!shaderRenderer) return;
    front.MoveTo(FillOf(health, maxHealth), frontTweenDuration, frontEase);
    SetEnabled(true);
}

void HealthBarUI::SetLevel(int level) {
    if (shaderRenderer) shaderRenderer->number = std::clamp(level, 1, kHighestNumber);
}

void HealthBarUI::ResetBar() {
    ApplyAtOnce(1);
}

void HealthBarUI::SetSecondaryFill(float amount, bool show) {
    if (!shaderRenderer) return;
    shaderRenderer->secondFill = Clamp01(amount);
    shaderRenderer->showSecondFill = show;
}

void HealthBarUI::ApplyAtOnce(float amount) {
    front.Set(amount);
    if (shaderRenderer) shaderRenderer->fill = front.Value();
}

void HealthBarUI::OnLateFrame() {
    front.Advance(useUnscaledTime ? Time::RealDelta() : Time::Delta());
    if (shaderRenderer) shaderRenderer->fill = front.Value();
    if (!front.IsMoving()) SetEnabled(false);
}

} // namespace battle
