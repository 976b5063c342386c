#pragma once

#include "foundation/Prelude.h"

namespace engine {
class RectTransform;
} // namespace engine

namespace foundation {

/// The tail of a bubble, which leads from the edge of its parent to the thing that the bubble is about. It is authored
/// pointing down, with its pivot where it leaves the bubble.
class BubbleTail : public Component {
public:
    /// Turns the tail of a bubble, if it has one, to a point in the bubble's own space. Hides it for one inside.
    static void PointAt(Ref<SceneObject> bubble, Vec2 point);
    void OnLateFrame() override;

private:
    void Reach(Vec2 point);

    /// Followed on its own, for a bubble that is always about the same thing.
    OptionalRef<RectTransform> subject;

    /// From the bubble's corners.
    float margin = 66;
    FIELDS(subject, margin)
};

} // namespace foundation
