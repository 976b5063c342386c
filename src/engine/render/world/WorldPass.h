#pragma once

#include "engine/render/DrawList.h"
#include "engine/render/View.h"
#include "engine/render/world/CastShadows.h"
#include "engine/render/world/Looks.h"

#include <map>
#include <unordered_map>

namespace engine {

class Mesh;
namespace gl {
class Device;
}

/// One mesh in the world, as its shader reads it.
struct MeshInstance {
    Vec4 rows[3];
    Pixel tint;
    Pixel accent;
    Pixel accent2;
    Pixel flash;
    /// Dissolve, fill, glow, additive.
    Pixel effects;
};

/// What instances must have in common to be one draw call.
struct MeshBatch {
    /// Solid meshes come before everything that is blended.
    bool blended = false;
    /// The ground is the last solid, so that it marks for the shadows only what is seen of it.
    bool ground = false;
    DrawOrder order;
    bool writesDepth = true;
    bool carved = false;
    bool mirrored = false;
    int meshId = 0;
    const Mesh* mesh = nullptr;
    const SurfaceCoat* coat = nullptr;

    auto operator<=>(const MeshBatch&) const = default;
};

/// Gathers what one view shows and draws it in few calls: solid meshes first, then by `DrawOrder` the see-through
/// meshes and the flat things.
class WorldPass {
public:
    explicit WorldPass(const View& view) : view(view), shadows(view.ToLight()) {}

    const View& GetView() const { return view; }
    /// The mesh must live until the pass is drawn.
    void AddMesh(const Mesh& mesh, const Mat4& toWorld, const MeshLook& look, const DrawOrder& order);
    /// The list for flat things of that order, set to take world coordinates.
    DrawList& Flat(const DrawOrder& order, bool additive = false);
    void AddBlobShadow(const Vec3& groundPoint, float radius, float opacity);
    /// How much of an area, in view space, lies under one that was claimed and is at least as wide; 0 to 1.
    float ClaimedShare(const Rect& area) const;
    void Claim(const Rect& area) { claimed.push_back(area); }
    /// False when the same number already stands within that distance, in view space; else it now stands here.
    bool ClaimNumber(int number, Vec2 place, float distance);

    /// Draws what was added, and forgets it.
    void Draw(gl::Device& device);

private:
    std::vector<MeshInstance>& InstancesOf(const MeshBatch& batch);
    /// Past a budget of draw calls, moves the smallest solid batches into one mesh.
    void MergeSmallBatches(Mesh& merged);

    View view;
    CastShadows shadows;
    std::vector<Rect> claimed;
    std::vector<std::pair<int, Vec2>> numbers;
    std::map<MeshBatch, std::vector<MeshInstance>> meshes;
    /// The batch that each mesh was last added to, which is mostly its only one.
    std::unordered_map<const Mesh*, std::pair<const MeshBatch, std::vector<MeshInstance>>*> lastBatches;
    std::map<DrawOrder, DrawList> flats;
};

} // namespace engine
