#pragma once

#include "engine/render/Sprite.h"
#include "engine/render/world/WorldRenderer.h"

namespace engine {

/// A strip through points that faces the viewer: a beam, a rope, a bolt of lightning.
class LineRenderer : public WorldRenderer {
public:
    /// Grows the list as needed.
    void SetPosition(size_t index, const Vec3& position);
    Vec3 GetPosition(size_t index) const { return index < points.size() ? points[index] : Vec3(0); }
    void Draw(WorldPass& pass) const override;

    std::vector<Vec3> points;
    bool worldSpace = true;
    bool loop = false;
    /// At the first point and at the last.
    Vec2 width{0.1f};
    Sprite sprite;
    /// Above 0, a white core of this share of the width is drawn along its middle.
    float core = 0;
    /// Above 0, the line crackles this far to the sides.
    float jitter = 0;
    FIELDS(points, worldSpace, loop, width, sprite, core, jitter)
};

} // namespace engine
