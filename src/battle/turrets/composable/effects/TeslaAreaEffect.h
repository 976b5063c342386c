/*
 * Declares an area attack that also owns the lightning beams it draws. Calls from the weapon bring
 * their context along, but `OnBeamEnded` and `OnFrame` do not, so those work from the one kept by
 * `Bind`.
 */
#pragma once

#include "battle/turrets/composable/WeaponModules.h"
#include "battle/turrets/shots/TeslaProjectile.h"
#include "battle/turrets/weapons/beams/TeslaBeams.h"

namespace battle {

/// Spare: the tesla fights with `TeslaWeapon`. Shocks everything in range, and draws lightning to as many as it has
/// beams for.
class TeslaAreaEffect : public BaseAttackEffect, public ITeslaBeamOwner {
public:
    // Keeps a reference and not a copy, so the context has to outlive its use here.
    void Bind(const WeaponContext& weaponContext) override { context = &weaponContext; }
    void Execute(const WeaponContext& weaponContext, const TargetSet& targets) override;
    void Tick(const WeaponContext& weaponContext, const TargetSet& targets) override;
    void Stop(const WeaponContext& weaponContext) override;
    void OnBeamEnded(Ref<Transform> target) override;

    // Read when a beam is laid, so a new colour shows from the next beam on.
    void SetBeamColor(Color color) { beamColor = color; }
    void SetBeamOriginLocalPosition(Vec3 position) { beamOrigin->SetLocalPosition(position); }

    void OnFrame() override;

private:
    void LayBeam(Ref<Transform> target);
    void UpdatePresentation();

    Ref<Transform> beamOrigin;
    std::vector<Ref<MeshRenderer>> orbObjects;
    std::vector<Ref<Transform>> orbTransforms;
    // Caps the beams drawn, not the targets hurt.
    int maxConcurrentBeams = 10;
    Color beamColor = Color::White();
    FIELDS(beamOrigin, orbObjects, orbTransforms, maxConcurrentBeams, beamColor)

    Ref<const WeaponContext> context;
    TeslaBeams activeBeamTargets;
};

} // namespace battle
