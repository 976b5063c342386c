#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Collider;
}

namespace battle {

class Road;

/// Decides whether a held road may be dropped where it lies.
class RoadRules {
public:
    struct Verdict {
        bool isValid = false;
        /// The last road of a path whose open end the piece covers without meeting it.
        Ref<Road> blockedRoad;
    };

    Verdict EvaluatePlacement(const Road& piece) const;
    /// One of its ends meets an end of another road.
    static bool IsConnected(const Road& piece);

private:
    bool IsAnyTileOverObstacle(const Road& piece) const;
    bool IsAnyObstacleNear(Vec3 end) const;
    bool IsBlockingSelfHead(Vec3 end) const;

    LayerMask obstacleLayer;
    float collisionCheckRadius = 0.25f;
    FIELDS(obstacleLayer, collisionCheckRadius)
};

} // namespace battle
