/*
 * Finds the image to animate, and lets derived effects write its light properties by name and run
 * an endless tween. Unless overridden, enabling starts the effect if there is an image, and
 * disabling stops and resets it. A derived class checks its property names after the base's
 * OnCreated, which is what fills in a missing image.
 */
#include "foundation/ui/effects/BaseMaterialEffect.h"

#include "engine/ui/Image.h"
#include "foundation/tween/TweenUtils.h"

namespace foundation {
namespace {

constexpr std::string_view kGlow = "_Glow";
constexpr std::string_view kShineLocation = "_ShineLocation";
constexpr std::string_view kShineGlow = "_ShineGlow";

} // namespace

REGISTER_COMPONENT(BaseMaterialEffect)

void BaseMaterialEffect::OnCreated() {
    if (!targetImage) targetImage = GetComponent<Image>();
    if (targetImage) return;
    Log::Error(TypeName(typeid(*this)) +
               ": No Image component found on this SceneObject. Please assign one or add an Image.");
    SetEnabled(false);
}

void BaseMaterialEffect::OnEnabled() {
    if (targetImage) StartEffect();
}

bool BaseMaterialEffect::HasMaterialProperty(std::string_view name) const {
    return targetImage && (name == kGlow || name == kShineLocation || name == kShineGlow);
}

void BaseMaterialEffect::SetMaterialFloat(std::string_view name, float value) {
    if (!HasMaterialProperty(name)) return;
    if (name == kGlow) return targetImage->SetGlow(value);
    (name == kShineLocation ? shineLocation : shineGlow) = value;
    // The image takes both shine values in one call, so the last of each is kept and sent along
    // when the other changes.
    targetImage->SetShine(shineLocation, shineGlow);
}

void BaseMaterialEffect::RequireProperty(const std::string& name) {
    // Without an image OnCreated has already logged an error and disabled the effect.
    if (!targetImage || HasMaterialProperty(name)) return;
    Log::Warning(fmt::format("{}: Material '{}' does not have a property named '{}'. "
                             "Please ensure your shader has this attribute.",
                             TypeName(typeid(*this)), targetImage->Owner()->Name(), name));
    SetEnabled(false);
}

Tween BaseMaterialEffect::Loop(float seconds, Ease ease, CycleMode mode, std::function<void(float)> write) {
    // A duration of zero or less is raised to `kEps` before it reaches the tween.
    return Tweens::Progress(this, std::max(seconds, TweenUtils::kEps), std::move(write),
                            {.ease = ease, .useUnscaledTime = true, .cycles = kEndlessCycles, .cycleMode = mode});
}

} // namespace foundation
