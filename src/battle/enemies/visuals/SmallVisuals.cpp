/*
 * Holds three small effects that don't depend on each other: a camera shake trigger, a randomly
 * shown and tilted child, and a particle lifetime matched to a line.
 */
#include "battle/enemies/visuals/SmallVisuals.h"

#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/world/LineRenderer.h"

namespace battle {

namespace {
/// Mountains point away from this spot, far under the board.
const Vec3 kMountainRoot{3, -25, 4};
constexpr float kSecondsPerUnitOfLine = 0.2f;
} // namespace

REGISTER_COMPONENT(CameraShake)
REGISTER_COMPONENT(MountainRandomizer)
REGISTER_COMPONENT(ScaleFixer)

void CameraShake::ShakeCamera() {
    CamerShakeAnimator->SetTrigger("CameraShakeTrigger");
}

void MountainRandomizer::Init(Vec3 position) {
    Rng& random = Random::Cosmetic();
    // A chance of 0.3 shows a child in about three calls of ten.
    if (random.Value() >= disableChance || Owner()->ChildCount() == 0) return;
    Owner()->Child(random.Range(0, Owner()->ChildCount()))->SetActive(true);
    // A position above the root, at x 3 and z 4, gives (0, 25, 0) and so no tilt.
    GetTransform()->SetRotation(Quat(kUp, Normalized(WithY(position, 0) - kMountainRoot)));
}

void ScaleFixer::OnFrame() {
    const float length = Distance(lineRenderer->GetPosition(0), lineRenderer->GetPosition(1));
    effect->lifetime = Vec2(length * kSecondsPerUnitOfLine);
}

} // namespace battle
