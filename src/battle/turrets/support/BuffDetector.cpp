/*
 * Finds a buffable tower inside a small sphere and, for a support tower without a controller,
 * buffs it and remembers it. FindDetectedBuffable only looks; TryToBuffDetectedTurret stores its
 * find in currentBuffed, which DebuffCurrent needs to undo the buff.
 */
#include "battle/turrets/support/BuffDetector.h"

#include "battle/turrets/towers/TurretSupport.h"
#include "engine/physics/Physics.h"

namespace battle {

namespace {
constexpr size_t kMaxColliders = 4;
}

REGISTER_COMPONENT(BuffDetector)

void BuffDetector::OnCreated() {
    if (turretSupportReference) return;
    turretSupportReference = GetComponentInParent<TurretSupport>();
    Log::Warning("[BuffDetector] The template of " + Owner()->Name() +
                 " is invalid; using the support tower above it.");
}

Ref<IBuffable> BuffDetector::FindDetectedBuffable() const {
    std::array<Ref<Collider>, kMaxColliders> buffer;
    const Shape probe = Shape::Sphere(GetTransform()->Position(), detectRadius);
    for (const Ref<Collider>& collider : Physics::Overlap(probe, detectLayerMask, buffer)) {
        const Ref<IBuffable> tower = collider->GetComponentInParent<IBuffable>();
        if (tower && tower->IsBuffable()) return tower;
    }
    return {};
}

Ref<IBuffable> BuffDetector::TryToBuffDetectedTurret() {
    const Ref<IBuffable> tower = FindDetectedBuffable();
    if (!tower) return {};
    tower->Buff(this);
    currentBuffed = tower;
    return tower;
}

void BuffDetector::DebuffCurrent() {
    // The exchange empties currentBuffed before Debuff runs, so a second call finds nothing and
    // the tower is not debuffed twice for one buff.
    if (const Ref<IBuffable> tower = std::exchange(currentBuffed, {})) tower->Debuff(this);
}

} // namespace battle
