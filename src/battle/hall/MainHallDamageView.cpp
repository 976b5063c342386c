#include "battle/hall/MainHallDamageView.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/render/model/MeshRenderer.h"
#include "engine/tween/Tweens.h"

namespace battle {

namespace {
constexpr float kFlashSeconds = 1;
constexpr float kMeanStrength = 0.4f;
constexpr float kStrengthSwing = 0.2f;
constexpr float kShortestHalfPeriod = 0.01f;
} // namespace

REGISTER_COMPONENT(MainHallDamageView)

void MainHallDamageView::SetColor(Color color) {
    renderers = GetComponentsInChildren<MeshRenderer>(true);
    for (const Ref<MeshRenderer>& renderer : renderers) {
        renderer->accent = color;
        renderer->flashColor = flashColor;
    }
}

void MainHallDamageView::SetOpacity(float opacity) {
    for (const Ref<MeshRenderer>& renderer : renderers)
        renderer->color.a = opacity;
}

void MainHallDamageView::Flash() {
    takingDamageTimer = kFlashSeconds;
    if (std::exchange(isTakingDamage, true)) return;
    cycleTimer = 0;
    fadeOut.Stop();
    SetStrength(kMeanStrength + kStrengthSwing);
}

void MainHallDamageView::ShowHealthShare(float share) {
    for (const Stage& stage : stages) {
        const bool due = share < stage.below;
        if (due == stage.effect->IsEmitting()) continue;
        if (due) {
            stage.effect->Play();
        } else {
            stage.effect->Stop();
        }
    }
}

void MainHallDamageView::OnFrame() {
    if (!isTakingDamage) return;
    takingDamageTimer -= Time::RealDelta();
    cycleTimer += Time::RealDelta();
    const float halfPeriod = std::max(startDuration, kShortestHalfPeriod);
    SetStrength(kMeanStrength + kStrengthSwing * std::cos(cycleTimer * kPi / halfPeriod));
    if (takingDamageTimer > 0) return;

    isTakingDamage = false;
    const auto write = [this](float value) { SetStrength(value); };
    fadeOut = Tweens::Value(this, strength, 0, endDuration, write, {.ease = endEase, .useUnscaledTime = true});
}

void MainHallDamageView::SetStrength(float value) {
    strength = value;
    for (const Ref<MeshRenderer>& renderer : renderers)
        renderer->flash = value;
}

} // namespace battle
