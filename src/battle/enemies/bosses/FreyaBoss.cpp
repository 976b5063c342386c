/*
 * Counts Freya's attacks and, once rageCount is reached, sends a damaging rain to where her target
 * stands. The boss merely starts the rain; the ability has its own hitbox and ends itself by a
 * timer.
 */
#include "battle/enemies/bosses/FreyaBoss.h"

#include "battle/damage/Hitbox.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

namespace {
constexpr float kRainDamageShare = 0.5f;
constexpr float kRainInterval = 0.5f;
constexpr float kCallSeconds = 1;
} // namespace

REGISTER_COMPONENT(FreyaRainAbility)
REGISTER_COMPONENT(FreyaBoss)

void FreyaRainAbility::Activate(float bossDamage, Vec3 position) {
    hitbox->Init(bossDamage * kRainDamageShare, radius, kRainInterval);
    targetPos = position;
    GetTransform()->SetPosition(position);
    if (std::exchange(isActive, true)) return;
    rainEffect->Play();
    hitbox->SetEnabled(true);
    StartRoutine(After(duration, [this] { Deactivate(); }));
}

void FreyaRainAbility::Deactivate() {
    rainEffect->Stop();
    hitbox->SetEnabled(false);
    isActive = false;
}

void FreyaRainAbility::OnFirstFrame() {
    // Turns off effect and hitbox until the first call, unless Activate came before the first
    // frame.
    if (!isActive) Deactivate();
}

void FreyaRainAbility::OnLateFrame() {
    // Set again each frame, so that a moving parent does not carry the rain along.
    GetTransform()->SetPosition(targetPos);
}

void FreyaBoss::Init(const BossData& data, int path, const BossLevelData* levelRow) {
    BaseBoss::Init(data, path, levelRow);
    _triggeredRage = 0;
    ShowCharge(0, rageCount);
}

void FreyaBoss::ShowAttack() {
    BaseBoss::ShowAttack();
    // Counted even without a target, so a full charge waits for the next attack that has one.
    ++_triggeredRage;
    const Ref<IKillable> target = CurrentTarget();
    if (!target) return;
    if (_triggeredRage >= rageCount) {
        _triggeredRage = 0;
        PlayAction(AnimationType::Ability, kCallSeconds);
        ability->Activate(Damage, target->GetTransform()->Position());
    }
    ShowCharge(_triggeredRage, rageCount);
}

} // namespace battle
