#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace menu {

/// Keeps the glow behind the bought upgrades level with the last of them; it trails a little while the list moves.
class SkillTabBackgroundHandler : public Component {
public:
    /// `target` is a world position.
    void SyncPosition(Vec3 target);

private:
    Ref<Transform> content;
    FIELDS(content)

    Tween moveTween;
};

} // namespace menu
