#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Image;
}

namespace foundation {

/// The base of an effect that animates the light on one image, while it is enabled. An image has the float
/// properties "_Glow", "_ShineLocation" and "_ShineGlow", and shares them with no other.
class BaseMaterialEffect : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { StopEffectAndReset(); }

protected:
    virtual void StartEffect() = 0;
    virtual void StopEffectAndReset() = 0;

    bool HasMaterialProperty(std::string_view name) const;
    void SetMaterialFloat(std::string_view name, float value);
    /// Warns, and disables the effect, when the image lacks the property.
    void RequireProperty(const std::string& name);
    /// Calls `write` with 0 to 1, again and again, on real time.
    Tween Loop(float seconds, Ease ease, CycleMode mode, std::function<void(float)> write);

    /// The one on its own object unless set.
    OptionalRef<Image> targetImage;
    FIELDS(targetImage)

private:
    float shineLocation = 0;
    float shineGlow = 0;
};

} // namespace foundation
