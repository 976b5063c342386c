/*
 * Tracks an object over a flat grid fixed at the last reset, and marks the cells that it leaves.
 * Each frame moves the current cell towards the object step by step, marking each cell before
 * leaving it, and then fades the marks and drops those that are too old. Marks are limited both by
 * number and by age.
 */
#include "battle/enemies/visuals/VirtualGridTrail.h"

#include "engine/render/world/WorldRenderer.h"

#include <algorithm>

namespace battle {

namespace {
constexpr int kMaxStepsPerFrame = 32;
}

REGISTER_COMPONENT(VirtualGridTrail)

void VirtualGridTrail::ResetGridOrigin() {
    ClearTrail();
    origin = GetTransform()->Position();
    // Only the turn about the vertical is taken, so the grid stays level under a tilted object.
    gridRotation = AngleAxis(GetTransform()->EulerAngles().y + gridRotationOffset, kUp);
    currentCell = Vec2i(0);
}

void VirtualGridTrail::ClearTrail() {
    while (!trails.empty())
        RemoveMark(trails.size() - 1);
}

void VirtualGridTrail::OnFrame() {
    // A fast object may cross several cells in a frame. What lies beyond 32 steps is caught up in
    // the next one, and the cap also ends the loop for a cell size of 0.
    for (int i = 0; i < kMaxStepsPerFrame; ++i) {
        const Vec2i step = NextStep();
        if (step == Vec2i(0)) break;
        PlaceMark();
        currentCell += step;
    }
    FadeMarks();
}

Vec3 VirtualGridTrail::CenterOf(Vec2i cell) const {
    return Vec3(cell.x, 0, cell.y) * cellSize;
}

Vec2i VirtualGridTrail::NextStep() const {
    // The conjugate undoes the grid's rotation, so the offset is measured along the grid's own
    // axes.
    const Vec3 away = glm::conjugate(gridRotation) * (GetTransform()->Position() - origin) - CenterOf(currentCell);
    const auto stepAlong = [this](float own, float other) {
        const bool hasLeft = std::abs(own) >= cellSize * moveThreshold;
        // With the default values, (1.0, 0.9) steps diagonally, while (1.2, 0.9) steps along x
        // alone, as 1.2 exceeds 0.9 + 0.15.
        const bool isOutrun = std::abs(other) > std::abs(own) + cellSize * axisThreshold;
        if (!hasLeft || isOutrun) return 0;
        return own < 0 ? -1 : 1;
    };
    return {stepAlong(away.x, away.z), stepAlong(away.z, away.x)};
}

void VirtualGridTrail::PlaceMark() {
    if (!trailTemplate || maxTrailCount < 1) return;
    // A cell that still has its mark keeps it, with its age not renewed.
    if (preventDuplicates && std::ranges::find(trails, currentCell, &Mark::cell) != trails.end()) return;
    const Vec3 position = origin + gridRotation * CenterOf(currentCell) + kUp * trailYOffset;
    const Ref<SceneObject> object = trailTemplate.Instantiate(position, gridRotation);
    trails.push_back({object, object->GetComponentsInChildren<WorldRenderer>(true), currentCell, Time::RealNow()});
    while (MarkCount() > maxTrailCount)
        RemoveMark(0);
}

void VirtualGridTrail::FadeMarks() {
    // Runs backwards, since a removal shifts only marks that have already been handled.
    for (size_t i = trails.size(); i-- > 0;) {
        const float age = static_cast<float>(Time::RealNow() - trails[i].spawnTime) / trailLifetime;
        if (!trails[i].object || age >= 1) {
            RemoveMark(i);
            continue;
        }
        for (const Ref<WorldRenderer>& renderer : trails[i].renderers) {
            // The full colour is set anew each frame, or the fade would multiply into itself.
            renderer->color = trailColor;
            renderer->color.a *= fadeCurve.Evaluate(Clamp01(age));
        }
    }
}

void VirtualGridTrail::RemoveMark(size_t index) {
    if (trails[index].object) trails[index].object->Destroy();
    trails.erase(trails.begin() + static_cast<ptrdiff_t>(index));
}

} // namespace battle
