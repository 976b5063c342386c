/*
 * Turns the points into a world-space path, closes it for a loop, kinks it for jitter, then lays
 * one or two ribbons along it.
 */
#include "engine/render/world/LineRenderer.h"

#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/render/world/Ribbon.h"
#include "engine/render/world/WorldPass.h"
#include "engine/scene/Registry.h"

#include <algorithm>

namespace engine {
namespace {

constexpr float kKinkSpacing = 0.28f;
constexpr int kMostKinks = 32;
constexpr double kCracklesPerSecond = 18;

// Needs at least one point. The given points stay in place and only those put between them move,
// in the view's plane. A segment 1 long makes 1 / 0.28, rounded up to 4 pieces, so three kinks.
std::vector<Vec3> Crackled(const std::vector<Vec3>& path, float jitter, const View& view, Rng rng) {
    std::vector<Vec3> kinked{path.front()};
    for (size_t i = 1; i < path.size(); ++i) {
        const int pieces = std::clamp(CeilToInt(glm::distance(path[i - 1], path[i]) / kKinkSpacing), 1, kMostKinks);
        for (int piece = 1; piece < pieces; ++piece) {
            const Vec3 offset = view.right * rng.Range(-jitter, jitter) + view.up * rng.Range(-jitter, jitter);
            kinked.push_back(glm::mix(path[i - 1], path[i], static_cast<float>(piece) / pieces) + offset);
        }
        kinked.push_back(path[i]);
    }
    return kinked;
}

} // namespace

REGISTER_COMPONENT(LineRenderer)

void LineRenderer::SetPosition(size_t index, const Vec3& position) {
    // Points skipped over by the growth take this position too.
    if (index >= points.size()) points.resize(index + 1, position);
    points[index] = position;
}

void LineRenderer::Draw(WorldPass& pass) const {
    if (points.size() < 2) return;
    std::vector<Vec3> path;
    for (const Vec3& point : points)
        path.push_back(worldSpace ? point : GetTransform()->TransformPoint(point));
    if (loop) path.push_back(path.front());
    if (jitter > 0) {
        // The seed changes 18 times for each unit of time, so the kinks hold still between steps,
        // and the id gives each object its own.
        const uint64_t seed = uint64_t(Owner()->Id()) << 32 | uint32_t(FloorToInt(Time::Now() * kCracklesPerSecond));
        path = Crackled(path, jitter, pass.GetView(), Rng(seed));
    }

    const auto drawStrip = [&](float widthShare, const Color& stripColor) {
        std::vector<RibbonPoint> ribbon;
        for (const Vec3& point : path) {
            // The share counts points, not length: the third of five is at 2 / 4, with the mean of
            // both widths.
            const float along = static_cast<float>(ribbon.size()) / static_cast<float>(path.size() - 1);
            ribbon.push_back({point, glm::mix(width.x, width.y, along) * widthShare, stripColor});
        }
        AddRibbon(pass.Flat(Order(), additive), sprite, ribbon, pass.GetView().forward);
    };
    drawStrip(1, color);
    if (core > 0) drawStrip(core, Color::White().WithAlpha(color.a));
}

} // namespace engine
