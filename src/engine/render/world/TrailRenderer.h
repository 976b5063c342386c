#pragma once

#include "engine/render/Sprite.h"
#include "engine/render/world/WorldRenderer.h"

namespace engine {

/// A strip that follows its object and thins away behind it. It starts afresh whenever it is enabled.
class TrailRenderer : public WorldRenderer {
public:
    /// Call it after moving the object in one jump.
    void Clear() { marks.clear(); }
    void Draw(WorldPass& pass) const override;
    void OnDisabled() override;
    void OnLateFrame() override;

    float seconds = 0.25f;
    /// At the object and at the tail.
    Vec2 width{0.12f, 0};
    Sprite sprite;
    FIELDS(seconds, width, sprite)

private:
    struct Mark {
        Vec3 position;
        double time;
    };

    std::vector<Mark> marks;
};

} // namespace engine
