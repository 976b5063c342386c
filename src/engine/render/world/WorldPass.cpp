/*
 * Callers add meshes, flat things and claims, which wait in containers until Draw. Both maps are
 * sorted by what must be drawn first, so the order of the fields in their keys is the order of
 * drawing. Draw merges small batches, uploads all instances as one array, draws the solid meshes
 * and the shadows on the ground, then weaves blended meshes and flat lists together. At the end it
 * empties everything for the next use.
 */
#include "engine/render/world/WorldPass.h"

#include "engine/render/gl/Device.h"
#include "engine/render/model/Mesh.h"

#include <algorithm>
#include <array>

namespace engine {
namespace {

constexpr Color kShadowColor{0.09f, 0.12f, 0.30f, 0.22f};
constexpr float kShadowLift = 0.012f;
constexpr float kNearlyAsWide = 0.9f;
constexpr size_t kSolidCallBudget = 44;

// The columns' lengths are the scales along the three axes; the largest keeps a bounding sphere
// big enough under uneven scaling.
float LargestScale(const Mat4& matrix) {
    return std::max({glm::length(Vec3(matrix[0])), glm::length(Vec3(matrix[1])), glm::length(Vec3(matrix[2]))});
}

/// Does to the vertices what the shader would do with the instance, all but the lighting.
void AppendBaked(Mesh& merged, const Mesh& mesh, const MeshInstance& instance) {
    // The instance holds only the upper three rows of the matrix, so the constant fourth is put
    // back.
    const Mat4 toWorld = glm::transpose(Mat4(instance.rows[0], instance.rows[1], instance.rows[2], Vec4(0, 0, 0, 1)));
    // The inverse transpose keeps normals square to their surface under uneven scaling.
    const glm::mat3 toFacing = glm::transpose(glm::inverse(glm::mat3(toWorld)));
    const Color tint = instance.tint.ToColor();
    const Color flash = instance.flash.ToColor();
    // White tints and no flash leave the paint as it is, which saves the way through float colours
    // for every vertex.
    const bool keepsPaint =
        std::ranges::all_of(std::array{instance.tint, instance.accent, instance.accent2},
                            [](const Pixel& color) { return color == Pixel{255, 255, 255, 255}; }) &&
        instance.flash.a == 0;
    const auto paint = [&](const Mesh::Vertex& vertex) {
        if (keepsPaint) return Pixel{vertex.color.r, vertex.color.g, vertex.color.b, 255};
        // The vertex's red and green say how far each accent applies: 0 leaves white, 255 takes
        // the accent in full.
        const Color accents = Lerp(Color::White(), instance.accent.ToColor(), vertex.surface.r / 255.0f) *
                              Lerp(Color::White(), instance.accent2.ToColor(), vertex.surface.g / 255.0f);
        return Pixel::From(Lerp(vertex.color.ToColor() * tint * accents, flash, flash.a).WithAlpha(1));
    };

    // Neighbouring corners mostly have the same paint and normal.
    const Mesh::Vertex* last = nullptr;
    // Lives outside the callback so that a normal or paint worked out for one corner carries over
    // to the next equal one.
    Mesh::Vertex baked{};
    merged.Append(mesh, [&](const Mesh::Vertex& vertex) {
        baked.position = toWorld * Vec4(vertex.position, 1);
        if (!last || last->normal != vertex.normal)
            baked.normal = Vec4(Normalized(toFacing * Vec3(vertex.normal)) * Mesh::kNormalLength, 0);
        if (!last || last->color != vertex.color || last->surface != vertex.surface) {
            baked.color = paint(vertex);
            // Red and green become 0 because the accents are already in the colour; blue takes the
            // strongest of the vertex's own, the instance's glow and the flash.
            baked.surface = {0, 0, std::max({vertex.surface.b, instance.effects.b, instance.flash.a}),
                             vertex.surface.a};
        }
        last = &vertex;
        return baked;
    });
}

} // namespace

void WorldPass::AddMesh(const Mesh& mesh, const Mat4& toWorld, const MeshLook& look, const DrawOrder& order) {
    if (mesh.Indices().empty() || look.color.a <= 0 || look.dissolve >= 1 || look.fill <= 0) return;
    const Vec3 center = toWorld * Vec4((mesh.Min() + mesh.Max()) / 2.0f, 1);
    // Half the diagonal of the bounds, scaled, gives a sphere that holds the whole mesh.
    const float radius = glm::distance(mesh.Min(), mesh.Max()) / 2 * LargestScale(toWorld);
    if (radius <= 0 || !view.Sees(center, radius)) return;

    const bool seeThrough = look.additive || mesh.IsSeeThrough();
    // What shows on top counts as blended even when opaque, so that it comes after all the solids.
    const bool blended = seeThrough || look.color.a < 1 || order.onTop;
    // A faded mesh still writes depth unless it glows in full. A negative determinant means that
    // the matrix mirrors the mesh, which turns its triangles' winding round.
    const MeshBatch batch{
        .blended = blended,
        .ground = mesh.IsGround() && !blended,
        .order = order,
        .writesDepth = !seeThrough && (look.color.a >= 1 || look.glow < 1),
        .carved = look.dissolve > 0 || look.fill < 1,
        .mirrored = glm::determinant(glm::mat3(toWorld)) < 0,
        .meshId = mesh.Id(),
        .mesh = &mesh,
        .coat = look.coat,
    };
    // A blended or partly cut away mesh throws no shadow here, as the polygon would be that of the
    // whole solid shape.
    if (!blended && !batch.carved) shadows.Add(mesh, toWorld);
    const Mat4 rows = glm::transpose(toWorld);
    InstancesOf(batch).push_back({{rows[0], rows[1], rows[2]},
                                  Pixel::From(look.color),
                                  Pixel::From(look.accent),
                                  Pixel::From(look.accent2),
                                  Pixel::From(look.flash),
                                  Pixel::From({look.dissolve, look.fill, look.glow, look.additive ? 1.0f : 0.0f})});
}

std::vector<MeshInstance>& WorldPass::InstancesOf(const MeshBatch& batch) {
    // Map entries stay where they are when others are added, so the pointer holds until its entry
    // is erased. Whoever erases from `meshes` must clear this cache.
    auto*& last = lastBatches[batch.mesh];
    if (!last || last->first != batch) last = &*meshes.try_emplace(batch).first;
    return last->second;
}

DrawList& WorldPass::Flat(const DrawOrder& order, bool additive) {
    // Everything of one order shares this list, so what the last caller set is reset here; set a
    // transform after this call, not before.
    DrawList& list = flats[order];
    list.SetTransform(Mat4(1));
    list.SetAdditive(additive);
    return list;
}

void WorldPass::AddBlobShadow(const Vec3& groundPoint, float radius, float opacity) {
    static const Sprite blob("fx/shadow");
    // Twice the radius leaves room for the quad's corners, about 1.41 radii out, and for some
    // shift.
    if (!view.Sees(groundPoint, 2 * radius)) return;
    const Vec3 toLight = view.ToLight();
    // Moves the blob away from the light along the ground and lifts it a little off the surface.
    const Vec3 center = groundPoint + Vec3(-toLight.x, 0, -toLight.z) * radius * view.shadowShift + kUp * kShadowLift;
    const Color color = kShadowColor.WithAlpha(kShadowColor.a * opacity);
    Flat({.order = DrawOrder::kShadows}).AddQuad(blob, center, kRight * radius, kForward * radius, color);
}

float WorldPass::ClaimedShare(const Rect& area) const {
    float largest = 0;
    for (const Rect& other : claimed) {
        // Narrower claims are passed over: for an area 1 wide, those under 0.9.
        if (other.width < area.width * kNearlyAsWide) continue;
        const Vec2 common = glm::min(area.Max(), other.Max()) - glm::max(area.Min(), other.Min());
        if (common.x > 0 && common.y > 0) largest = std::max(largest, common.x * common.y);
    }
    // Only the largest single overlap counts, not their sum. A common part of 0.5 by 0.1 on an
    // area of 1 by 0.2 gives 0.25. An overlap above 0 also means that the divisor is above 0.
    return largest > 0 ? largest / (area.width * area.height) : 0;
}

bool WorldPass::ClaimNumber(int number, Vec2 place, float distance) {
    const auto isThisNear = [&](const auto& other) {
        return other.first == number && glm::distance(other.second, place) < distance;
    };
    // The first to ask gets the place, so the order of calls decides; a refused number is not
    // remembered.
    if (std::ranges::any_of(numbers, isThisNear)) return false;
    numbers.emplace_back(number, place);
    return true;
}

void WorldPass::MergeSmallBatches(Mesh& merged) {
    std::vector<std::pair<size_t, decltype(meshes)::iterator>> bySize;
    for (auto entry = meshes.begin(); entry != meshes.end(); ++entry) {
        const auto& [batch, instances] = *entry;
        // Plain means that all but the mesh is at its default: solid, no ground, not carved or
        // mirrored, without a coat, in the default order. Only such batches can share one draw
        // call after baking.
        const bool isPlain = batch == MeshBatch{.meshId = batch.meshId, .mesh = batch.mesh};
        if (isPlain) bySize.emplace_back(batch.mesh->Vertices().size() * instances.size(), entry);
    }
    if (bySize.size() <= kSolidCallBudget) return;
    std::ranges::stable_sort(bySize, {}, [](const auto& sized) { return sized.first; });
    // Of 50 plain batches, the 50 - 44 + 1 = 7 with the fewest vertices are merged; 43 stay and
    // the merged one makes 44.
    bySize.resize(bySize.size() - kSolidCallBudget + 1);
    for (const auto& [size, entry] : bySize) {
        for (const MeshInstance& instance : entry->second)
            AppendBaked(merged, *entry->first.mesh, instance);
        // Erasing one map entry leaves the iterators to the others valid.
        meshes.erase(entry);
    }
    // Some of these pointers may lead to erased entries, and the AddMesh below looks here.
    lastBatches.clear();
    // The vertices are already in world space, so the identity places them.
    AddMesh(merged, Mat4(1), {}, {});
}

void WorldPass::Draw(gl::Device& device) {
    // Declared here because its batch keeps a pointer to it until the drawing below is done.
    Mesh merged;
    MergeSmallBatches(merged);
    std::vector<MeshInstance> allInstances;
    // Instances are joined in map order, and the loops below must walk the same order: batches of
    // 3 and 2 start at 0 and 3.
    for (const auto& [batch, instances] : meshes)
        allInstances.insert(allInstances.end(), instances.begin(), instances.end());
    device.SetView(view);
    device.UploadInstances(allInstances);

    const Mat4 viewProjection = view.ViewProjection();
    auto batch = meshes.begin();
    size_t first = 0;
    const auto drawBatch = [&] {
        device.DrawMeshes(batch->first, first, batch->second.size());
        first += batch->second.size();
    };
    bool hasGround = false;
    for (; batch != meshes.end() && !batch->first.blended; ++batch) {
        hasGround |= batch->first.ground;
        drawBatch();
    }
    // Ground batches sort last among the solids, so by now all of them are drawn and nothing
    // blended is.
    if (hasGround) device.DrawShadows(shadows.List(), viewProjection);

    auto flat = flats.begin();
    for (; batch != meshes.end(); ++batch) {
        // The strict comparison puts meshes before flat things of the same order.
        for (; flat != flats.end() && flat->first < batch->first.order; ++flat)
            device.DrawFlat(flat->second, viewProjection, flat->first);
        drawBatch();
    }
    for (; flat != flats.end(); ++flat)
        device.DrawFlat(flat->second, viewProjection, flat->first);
    // The batches must go before `merged` does, and the cached pointers along with them.
    meshes.clear();
    lastBatches.clear();
    flats.clear();
    shadows.Clear();
    claimed.clear();
    numbers.clear();
}

} // namespace engine
