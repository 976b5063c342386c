/*
 * Draws the enabled renderers that a view can see, from back to front. A renderer joins a shared
 * list when it is enabled and leaves it when it is disabled or destroyed; while it is listed, its
 * slot holds its index. DrawAll filters that list, sorts what is left and only then draws.
 */
#include "engine/render/world/WorldRenderer.h"

#include "engine/render/world/WorldPass.h"
#include "engine/scene/Registry.h"

#include <algorithm>

namespace engine {
namespace {

/// How far from its object's position a renderer may reach and still count on being drawn.
constexpr float kLargestReach = 200;

/// Never destroyed, so that renderers can leave it at any point of the program's end.
std::vector<WorldRenderer*>& Listed() {
    static auto* renderers = new std::vector<WorldRenderer*>();
    return *renderers;
}

} // namespace

REGISTER_COMPONENT(WorldRenderer)

void WorldRenderer::DrawAll(WorldPass& pass, LayerMask layers) {
    struct Entry {
        float depth;
        int objectId;
        size_t slot;
        const WorldRenderer* renderer;
    };
    std::vector<Entry> entries;
    for (const WorldRenderer* renderer : Listed()) {
        if (!renderer->HasAnythingToDraw()) continue;
        const SceneObject* object = renderer->Owner().Get();
        if (!object || !layers.Has(object->GetLayer())) continue;
        const Vec3 position = object->GetTransform()->Position();
        if (!pass.GetView().Sees(position, kLargestReach)) continue;
        entries.push_back({pass.GetView().ToViewSpace(position).z, object->Id(), *renderer->slot, renderer});
    }
    // Negated depths put the larger one first: 30 and 12 become -30 and -12. Ties go to the lower
    // object id, then to the lower slot.
    std::ranges::sort(entries, {},
                      [](const Entry& entry) { return std::tuple(-entry.depth, entry.objectId, entry.slot); });
    for (const Entry& entry : entries)
        RunGuarded(entry.renderer, [&] { entry.renderer->Draw(pass); });
}

WorldRenderer::~WorldRenderer() {
    Unlist();
}

void WorldRenderer::OnEnabled() {
    if (slot) return;
    slot = Listed().size();
    Listed().push_back(this);
}

void WorldRenderer::OnDisabled() {
    Unlist();
}

void WorldRenderer::Unlist() {
    if (!slot) return;
    // The last renderer moves into the gap, so the others keep their slots. When this one is
    // itself the last, it is assigned to its own place, so its slot has to be cleared after these
    // lines.
    Listed()[*slot] = Listed().back();
    Listed().back()->slot = slot;
    Listed().pop_back();
    slot.reset();
}

} // namespace engine
