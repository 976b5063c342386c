#pragma once

#include "engine/tween/Curve.h"
#include "foundation/Prelude.h"

namespace engine {
class WorldRenderer;
}

namespace battle {

/// Leaves fading marks on the cells of a grid of its own, behind a moving object.
class VirtualGridTrail : public Component {
public:
    /// Clears the marks and lays the grid anew, from where the object stands.
    void ResetGridOrigin();
    void ClearTrail();
    Vec2i CurrentCell() const { return currentCell; }
    int MarkCount() const { return static_cast<int>(trails.size()); }

    void OnFirstFrame() override { ResetGridOrigin(); }
    void OnFrame() override;
    void OnDisabled() override { ClearTrail(); }

private:
    struct Mark {
        Ref<SceneObject> object;
        std::vector<Ref<WorldRenderer>> renderers;
        Vec2i cell{0};
        double spawnTime = 0;
    };

    Vec3 CenterOf(Vec2i cell) const;
    Vec2i NextStep() const;
    void PlaceMark();
    void FadeMarks();
    void RemoveMark(size_t index);

    Prefab trailTemplate;
    int maxTrailCount = 3;
    Color trailColor{1, 0, 0, 1};
    /// Real seconds.
    float trailLifetime = 1;
    Curve fadeCurve = Curve::Linear(0, 1, 1, 0);
    float cellSize = 1;
    float trailYOffset = 0.01f;
    float gridRotationOffset = 0;
    /// In cells: how far from its cell's centre the object leaves it, and by how much one axis must lead to step alone.
    float moveThreshold = 0.8f;
    float axisThreshold = 0.15f;
    bool preventDuplicates = true;
    FIELDS(trailTemplate, maxTrailCount, trailColor, trailLifetime, fadeCurve, cellSize, trailYOffset,
           gridRotationOffset, moveThreshold, axisThreshold, preventDuplicates)

    Vec3 origin{0};
    Quat gridRotation = kNoRotation;
    Vec2i currentCell{0};
    /// Oldest first.
    std::vector<Mark> trails;
};

} // namespace battle
