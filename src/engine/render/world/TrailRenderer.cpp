/*
 * Each late frame lays a mark where the object is and drops the expired ones; Draw makes a ribbon
 * of the rest, oldest first, thinner and fainter with age.
 */
#include "engine/render/world/TrailRenderer.h"

#include "engine/core/Time.h"
#include "engine/render/Renderer.h"
#include "engine/render/world/Ribbon.h"
#include "engine/render/world/WorldPass.h"
#include "engine/scene/Registry.h"

namespace engine {
namespace {

constexpr float kMarkSpacing = 0.04f;

} // namespace

REGISTER_COMPONENT(TrailRenderer)

void TrailRenderer::OnDisabled() {
    WorldRenderer::OnDisabled();
    Clear();
}

void TrailRenderer::OnLateFrame() {
    if (!Renderer::IsRunning()) return;
    const Vec3 position = GetTransform()->Position();
    // An object at rest adds no marks while its last one lives, so its trail runs out.
    if (marks.empty() || glm::distance(marks.back().position, position) > kMarkSpacing)
        marks.push_back({position, Time::Now()});
    std::erase_if(marks, [&](const Mark& mark) { return Time::Now() - mark.time >= seconds; });
}

void TrailRenderer::Draw(WorldPass& pass) const {
    std::vector<RibbonPoint> ribbon;
    for (const Mark& mark : marks) {
        // With the default values, a mark 0.125 old is at 0.5: 0.06 wide, at half the alpha.
        const float age = Clamp01(static_cast<float>(Time::Now() - mark.time) / seconds);
        ribbon.push_back({mark.position, glm::mix(width.x, width.y, age), color.WithAlpha(color.a * (1 - age))});
    }
    AddRibbon(pass.Flat(Order(), additive), sprite, ribbon, pass.GetView().forward);
}

} // namespace engine
