#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class ParticleSystem;
}

namespace menu {

/// What an upgrade feels like: whatever has grown hops and throws stars.
class UpgradeFlash : public Component {
public:
    void Play();

private:
    Ref<Transform> grown;
    Ref<ParticleSystem> stars;
    FIELDS(grown, stars)

    Tween hop;
};

} // namespace menu
