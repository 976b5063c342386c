/*
 * Shows, hides and resizes the ground shapes that mark a tower's range. The public methods choose
 * a shape and a size, and ActiveTarget does the rest: it drops the running tween, then either
 * switches the shape at once or scales it over a short time.
 */
#include "battle/turrets/towers/RangeRadius.h"

#include "engine/particles/ParticleSystem.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kResizeSeconds = 0.1f;
// Compared with a squared distance, so scales up to 0.0001 apart count as equal.
constexpr float kSameScaleSqr = 1e-8f;
} // namespace

REGISTER_COMPONENT(RangeRadius)

void RangeRadius::ActiveRadius(bool active, float targetRadius, bool isExtraRange) {
    if (!active) {
        for (const Ref<ParticleSystem>& outline : outlines)
            outline->StopAndClear();
    }
    ActiveTarget(isExtraRange ? vfxExtra : vfx, active, active ? targetRadius : 0);
}

void RangeRadius::ActiveMinRange(bool active, float targetRadius) {
    // A negative minimum range is shown as zero.
    ActiveTarget(minRange, active, std::max(targetRadius, 0.0f));
}

void RangeRadius::ActiveRectangle(bool active) {
    ActiveTarget(rectangle, active, 1);
}

void RangeRadius::ActiveRectangleColor(bool active, float size, bool canPlace) {
    ActiveTarget(rectangle, active, size);
    ToggleRectangleVariant(canPlace);
}

void RangeRadius::ToggleRectangleVariant(bool canPlace) {
    if (!rectangle || rectangle->Owner()->ChildCount() < 2) return;
    rectangle->Owner()->Child(0)->SetActive(canPlace);
    rectangle->Owner()->Child(1)->SetActive(!canPlace);
}

void RangeRadius::ActiveTarget(Ref<Transform> target, bool active, float size) {
    if (!target) return;
    // A resize still under way must end first, or two tweens would pull at the same scale.
    TweenUtils::DOKill(target);
    // A shape already at the wanted size needs no tween. Hiding one that has shrunk to 0 just
    // switches it off.
    if (SqrDistance(target->LocalScale(), Vec3(size)) <= kSameScaleSqr) {
        target->SetActive(active);
        if (active) PlayOutlines();
    } else if (active) {
        target->SetActive(true);
        // Unscaled time keeps the resize running at full speed while the game is paused or slowed.
        TweenUtils::DOScale(target, size, kResizeSeconds, {.ease = Ease::Linear, .useUnscaledTime = true})
            .OnComplete(this, [this] { PlayOutlines(); });
    } else {
        TweenUtils::DOScale(target, 0.0f, kResizeSeconds, {.useUnscaledTime = true}).OnComplete(this, [target] {
            target->SetActive(false);
        });
    }
}

void RangeRadius::PlayOutlines() {
    for (const Ref<ParticleSystem>& outline : outlines)
        outline->Play();
}

} // namespace battle
