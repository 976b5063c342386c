#pragma once

#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"

namespace engine {
class RectTransform;
} // namespace engine

namespace menu {

/// The download arrow of the update prompt, which bobs while it is shown.
class NewUpdateHeaderView : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Ref<RectTransform> downloadArrow;
    float arrowFloatDistance = 14;
    float arrowFloatDuration = 0.55f;
    FIELDS(downloadArrow, arrowFloatDistance, arrowFloatDuration)

    Vec2 arrowStartPosition{0};
    Sequence arrowSequence;
};

} // namespace menu
