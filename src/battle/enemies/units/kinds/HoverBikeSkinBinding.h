#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Animator;
class ParticleSystem;
} // namespace engine

namespace battle {

class WheelRotator;

/// The moving parts of one hover bike skin.
struct HoverBikeParts {
    OptionalRef<Animator> frontRiderAnimator;
    OptionalRef<Animator> rearAttackerAnimator;
    OptionalRef<ParticleSystem> muzzleVfx;
    OptionalRef<WheelRotator> frontWheel;
    OptionalRef<WheelRotator> rearWheel;
    FIELDS(frontRiderAnimator, rearAttackerAnimator, muzzleVfx, frontWheel, rearWheel)
};

/// On a hover bike skin: names its parts outright.
class HoverBikeSkinBinding : public Component, public HoverBikeParts {
public:
    /// The parts that the skin's binding names; the others are looked for by their objects' names, then by order.
    static HoverBikeParts Resolve(const SceneObject& skin, std::string_view frontKeyword, std::string_view rearKeyword);

private:
    FIELDS(frontRiderAnimator, rearAttackerAnimator, muzzleVfx, frontWheel, rearWheel)
};

} // namespace battle
