#include "battle/turrets/weapons/traps/SpikeWeapon.h"

#include "app/sound/SoundManager.h"
#include "battle/enemies/damage/Hurtbox.h"
#include "battle/enemies/movement/BaseMover.h"
#include "battle/turrets/towers/TurretStats.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

namespace battle {

REGISTER_COMPONENT(SpikeWeapon)
REGISTER_COMPONENT(AoeWeapon)

void SpikeWeapon::Initialize(const StatList& stats, ProjectileType projectile) {
    BaseAreaWeapon::Initialize(stats, projectile);
    slowEffect = StatValue(stats, StatTypes::SlowEffect);
}

void SpikeWeapon::Operate() {
    if (!clock.Advance(AttackRate) || targets.empty()) return;
    ApplyDamageToCurrentTargets(true);
    ShowStab();
    HandleActionFeedback();
}

void SpikeWeapon::ShowStab() const {
    spikePulse.Play(AtTier(spikeGroups, upgradeLevel));
    app::PlaySfx(app::EClipType::SpikeFire);
}

void AoeWeapon::OnFrame() {
    if (IsOnDuty() && clock.Advance(AttackRate)) Action();
}

void AoeWeapon::Action() {
    bool hitAny = false;
    for (const Ref<Collider>& collider :
         Physics::Overlap(Shape::Sphere(Position(), AttackRange), targetLayer, hitBuffer)) {
        const Ref<Hurtbox> hurtbox = collider->GetComponent<Hurtbox>();
        if (!hurtbox || !MayTarget(*hurtbox)) continue;
        hitAny = true;
        hurtbox->TakeDamage(RollHit(hurtbox->GetTransform()->Position()));
        if (const Ref<BaseMover> mover = hurtbox->Killable()->GetActiveMover())
            mover->SlowDown(GetSlowEffect(), kSlowSeconds);
    }
    if (hitAny) ShowStab();
}

} // namespace battle
