#include "menu/cards/UpgradeFlash.h"

#include "engine/particles/ParticleSystem.h"
#include "foundation/tween/TweenUtils.h"

namespace menu {
namespace {
constexpr Vec3 kGrowth{0.14f, 0.14f, 0};
constexpr float kHopSeconds = 0.45f;
} // namespace

REGISTER_COMPONENT(UpgradeFlash)

void UpgradeFlash::Play() {
    // Ended first, as the next hop starts from the size that it finds.
    hop.Complete();
    hop = TweenUtils::DOPunchScale(grown, kGrowth, kHopSeconds, {.useUnscaledTime = true});
    stars->Play();
}

} // namespace menu
