#include "battle/turrets/weapons/beams/TeslaBeams.h"

#include "battle/enemies/spawning/SpawnManager.h"
#include "engine/render/model/MeshRenderer.h"

#include <algorithm>

namespace battle {

namespace {
constexpr float kBeamSlack = 0.2f;
constexpr float kActiveGlow = 0.3f;
} // namespace

void TeslaBeams::Add(TeslaProjectileData beam, ProjectileType type, float attackRange, int most) {
    if (Count() >= most || std::ranges::count(targets, beam.Target) > 0) return;
    // Listed first, for a beam may end, and say so, as it is fired.
    targets.push_back(beam.Target);
    beam.Range = attackRange + kBeamSlack;
    if (!SpawnManager::Launch(type, beam)) Remove(beam.Target);
}

void TeslaBeams::Show(Ref<SceneObject> muzzle, Ref<MeshRenderer> orb) const {
    if (muzzle) muzzle->SetActive(!targets.empty());
    if (orb) orb->glow = targets.empty() ? 0 : kActiveGlow;
}

} // namespace battle
