#include "engine/render/world/WorldPass.h"

#include "engine/render/gl/Device.h"
#include "engine/render/model/Mesh.h"

#include <algorithm>

namespace engine {
namespace {

constexpr Color kShadowColor{0.09f, 0.12f, 0.30f, 0.34f};
constexpr float kShadowLift = 0.012f;
/// As a share of the radius, away from the sun.
constexpr float kShadowShift = 0.3f;

float LargestScale(const Mat4& matrix) {
    return std::max({glm::length(Vec3(matrix[0])), glm::length(Vec3(matrix[1])), glm::length(Vec3(matrix[2]))});
}

} // namespace

void WorldPass::AddMesh(const Mesh& mesh, const Mat4& toWorld, const MeshLook& look, const DrawOrder& order) {
    if (mesh.Indices().empty() || look.color.a <= 0 || look.dissolve >= 1 || look.fill <= 0) return;
    const Vec3 center = toWorld * Vec4((mesh.Min() + mesh.Max()) / 2.0f, 1);
    const float radius = glm::distance(mesh.Min(), mesh.Max()) / 2 * LargestScale(toWorld);
    if (radius <= 0 || !view.Sees(center, radius)) return;

    const bool seeThrough = look.additive || mesh.IsSeeThrough();
    const MeshBatch batch{
        .blended = seeThrough || look.color.a < 1 || order.onTop,
        .order = order,
        .writesDepth = !seeThrough && (look.color.a >= 1 || look.glow < 1),
        .carved = look.dissolve > 0 || look.fill < 1,
        .mirrored = glm::determinant(glm::mat3(toWorld)) < 0,
        .meshId = mesh.Id(),
        .mesh = &mesh,
    };
    const Mat4 rows = glm::transpose(toWorld);
    meshes[batch].push_back({{rows[0], rows[1], rows[2]},
                             Pixel::From(look.color),
                             Pixel::From(look.accent),
                             Pixel::From(look.accent2),
                             Pixel::From(look.flash),
                             Pixel::From({look.dissolve, look.fill, look.glow, look.additive ? 1.0f : 0.0f})});
}

DrawList& WorldPass::Flat(const DrawOrder& order, bool additive) {
    DrawList& list = flats[order];
    list.SetTransform(Mat4(1));
    list.SetAdditive(additive);
    return list;
}

void WorldPass::AddBlobShadow(const Vec3& groundPoint, float radius, float opacity) {
    static const Sprite blob("fx/shadow");
    if (!view.Sees(groundPoint, 2 * radius)) return;
    const Vec3 toLight = view.ToLight();
    const Vec3 center = groundPoint + Vec3(-toLight.x, 0, -toLight.z) * radius * kShadowShift + kUp * kShadowLift;
    const Color color = kShadowColor.WithAlpha(kShadowColor.a * opacity);
    Flat({.order = DrawOrder::kShadows}).AddQuad(blob, center, kRight * radius, kForward * radius, color);
}

void WorldPass::Draw(gl::Device& device) const {
    std::vector<MeshInstance> allInstances;
    for (const auto& [batch, instances] : meshes)
        allInstances.insert(allInstances.end(), instances.begin(), instances.end());
    device.SetView(view);
    device.UploadInstances(allInstances);

    const Mat4 viewProjection = view.ViewProjection();
    auto flat = flats.begin();
    size_t first = 0;
    for (const auto& [batch, instances] : meshes) {
        for (; batch.blended && flat != flats.end() && flat->first < batch.order; ++flat)
            device.DrawFlat(flat->second, viewProjection, flat->first);
        device.DrawMeshes(batch, first, instances.size());
        first += instances.size();
    }
    for (; flat != flats.end(); ++flat)
        device.DrawFlat(flat->second, viewProjection, flat->first);
}

} // namespace engine
