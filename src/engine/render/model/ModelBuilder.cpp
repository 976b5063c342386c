/*
 * Turns XML shapes into one mesh. BuildOnce looks the element up in a cache and otherwise walks
 * its children; AdderFor picks a function for each tag, and Copies makes a new Context for each
 * repeat, ring place and mirror image of a part. Shapes end in AddFaces, which paints, roughens
 * and places the corners, while groups and includes call AddChildren again with each new context.
 * Bad input throws JsonError.
 */
#include "engine/render/model/ModelBuilder.h"

#include "engine/assets/XmlRecords.h"
#include "engine/core/Random.h"
#include "engine/core/RunState.h"
#include "engine/render/model/ShapeAttributes.h"

#include <fmt/core.h>
#include <glm/ext/matrix_transform.hpp>

#include <algorithm>

namespace engine {
namespace {

using namespace shapes;

constexpr int kDeepestNesting = 16;
constexpr int kMostCopies = 1024;
/// Corners closer than the inverse of this are roughened alike, so that no cracks open between faces.
constexpr float kRoughGrid = 997;

RunState<std::map<const XmlElement*, std::shared_ptr<const Mesh>>> builtMeshes;

/// What the groups around a shape have settled.
struct Context {
    Mat4 toModel{1};
    Paint color;
    float shade = 1;
    float glow = 0;
    Finish finish = Finish::Inked;
    int depth = 0;
};

void AddChildren(Mesh& mesh, const XmlElement& element, const Context& context, bool amongObjects = false);

std::vector<Mat4> Placements(const PartAttributes& authored) {
    // Dividing avoids an overflow in the product, and `ring` is known to be at least 1 by then. A
    // ring of 3 allows 341 repeats.
    if (authored.repeat < 1 || authored.ring < 1 || authored.repeat > kMostCopies / authored.ring)
        throw JsonError("repeat and ring: at least 1, and at most 1024 copies in all");
    const Mat4 pose = glm::scale(glm::mat4_cast(authored.rot), authored.scale);
    std::vector<Mat4> placements;
    // Each copy is scaled, rotated, moved and last swung round the y axis: `at` (2,0,0) with
    // `step` (1,0,0) and three repeats stand at x 2, 3 and 4, and a ring of 4 sets out that row at
    // every 90 degrees.
    for (int turn = 0; turn < authored.ring; ++turn) {
        const Mat4 around = glm::mat4_cast(Euler(0, 360.0f * turn / authored.ring, 0));
        for (int copy = 0; copy < authored.repeat; ++copy)
            placements.push_back(glm::translate(around, authored.at + authored.step * static_cast<float>(copy)) * pose);
    }
    for (char axis : authored.mirror) {
        if (axis < 'x' || axis > 'z') throw JsonError("mirror: any of x, y and z");
        Vec3 flip(1);
        flip[axis - 'x'] = -1;
        // Each axis doubles what is there, so 6 copies with "xz" become 24. The count is taken
        // beforehand because the list grows in the loop. The flip stands on the left, so it
        // mirrors across the parent's origin and not the part's own.
        for (size_t i = 0, count = placements.size(); i < count; ++i)
            placements.push_back(glm::scale(Mat4(1), flip) * placements[i]);
    }
    return placements;
}

/// One context for each copy of the part.
std::vector<Context> Copies(const PartAttributes& authored, const Context& outer) {
    if (outer.depth >= kDeepestNesting) throw JsonError("the model nests too deeply, or includes itself");
    std::vector<Context> copies;
    for (const Mat4& placement : Placements(authored)) {
        // Shade multiplies down the nesting, 0.5 within 0.8 making 0.4, whereas an inner colour,
        // glow or finish replaces the outer one.
        copies.push_back({outer.toModel * placement, authored.color.value_or(outer.color), outer.shade * authored.shade,
                          authored.glow.value_or(outer.glow), authored.finish.value_or(outer.finish), outer.depth + 1});
    }
    return copies;
}

Vec3 Roughened(const Vec3& corner, float amount, const Context& context) {
    if (amount <= 0) return corner;
    uint64_t seed = 0;
    // The seed depends only on the corner and the part's place, so faces that share a corner move
    // it alike and each build gives the same bumps, while copies elsewhere get their own.
    for (const Vec3& point : {corner, Vec3(context.toModel[3])})
        for (int axis = 0; axis < 3; ++axis)
            seed = Rng(seed + static_cast<uint64_t>(RoundToInt(point[axis] * kRoughGrid))).NextBits();
    Rng rng(seed);
    // Braces fix the order of the three draws from left to right; parentheses would not.
    return corner + Vec3{rng.Range(-amount, amount), rng.Range(-amount, amount), rng.Range(-amount, amount)};
}

/// `height` runs from 0 at the shape's foot to 1 at its top.
SurfacePaint PaintAt(const PartAttributes& authored, const Context& context, int band, float height) {
    // Bands past the last colour keep it: with 3 colours, band 5 takes index 2.
    const Paint& base =
        authored.bands.empty() ? context.color : authored.bands[std::min<size_t>(band, authored.bands.size() - 1)];
    SurfacePaint paint = base.surface;
    if (authored.tip) {
        paint.color = Lerp(paint.color, authored.tip->surface.color, height);
        paint.accents = Lerp(paint.accents, authored.tip->surface.accents, height);
    }
    // Alpha is put back, so that shade does not change how clear the shape is.
    paint.color = (paint.color * context.shade).WithAlpha(paint.color.a);
    paint.glow = context.glow;
    return paint;
}

void AddFaces(Mesh& mesh, const Faces& faces, const PartAttributes& authored, const Context& context) {
    float foot = std::numeric_limits<float>::max();
    float top = -foot;
    for (const Face& face : faces) {
        for (const Vec3& corner : face.corners) {
            foot = std::min(foot, corner.y);
            top = std::max(top, corner.y);
        }
    }
    // A mirroring matrix reverses the winding, so the corners are reversed in turn to keep the
    // face pointing outward. The paints are made after that and so stay in step with them.
    const bool mirrored = glm::determinant(glm::mat3(context.toModel)) < 0;
    const size_t firstIndex = mesh.Indices().size();
    for (Face face : faces) {
        if (mirrored) std::ranges::reverse(face.corners);
        std::vector<SurfacePaint> paints;
        for (Vec3& corner : face.corners) {
            // Has to come before the corner is overwritten: the paint follows the height in the
            // shape's own space, without roughness or placement.
            paints.push_back(PaintAt(authored, context, face.band, InverseLerp(foot, top, corner.y)));
            corner = context.toModel * Vec4(Roughened(corner, authored.rough, context), 1);
        }
        mesh.AddFace(face.corners, paints);
    }
    if (context.finish == Finish::Ground) mesh.MarkAsGround();
    // A level shape, or one with no faces, has no height and gets neither ink nor a lump.
    if (context.finish == Finish::Inked && top > foot) mesh.InkShape(firstIndex);
}

template <class Attributes>
void AddShape(Mesh& mesh, const XmlElement& element, const Context& outer) {
    const auto authored = ReadAttributes<Attributes>(element);
    const Faces faces = authored.Make();
    for (const Context& context : Copies(authored, outer))
        AddFaces(mesh, faces, authored, context);
}

void AddGroup(Mesh& mesh, const XmlElement& element, const Context& outer) {
    for (const Context& context : Copies(ReadAttributes<PartAttributes>(element), outer))
        AddChildren(mesh, element, context);
}

void AddInclude(Mesh& mesh, const XmlElement& element, const Context& outer) {
    const auto authored = ReadAttributes<IncludeAttributes>(element);
    for (const Context& context : Copies(authored, outer))
        AddChildren(mesh, RequireXml("models", authored.mesh), context);
}

using PartAdder = void (*)(Mesh&, const XmlElement&, const Context&);

// IsShapeTag asks here as well, so a tag added to the table is both built and recognised.
PartAdder AdderFor(std::string_view tag) {
    static const std::map<std::string_view, PartAdder> adders{
        {"Lathe", AddShape<LatheAttributes>},
        {"Cylinder", AddShape<CylinderAttributes>},
        {"Cone", AddShape<ConeAttributes>},
        {"Sphere", AddShape<SphereAttributes>},
        {"Dome", AddShape<DomeAttributes>},
        {"Torus", AddShape<TorusAttributes>},
        {"Disc", AddShape<DiscAttributes>},
        {"Rod", AddShape<RodAttributes>},
        {"Box", AddShape<BoxAttributes>},
        {"Extrude", AddShape<ExtrudeAttributes>},
        {"Group", AddGroup},
        {"Include", AddInclude},
    };
    const auto found = adders.find(tag);
    return found != adders.end() ? found->second : nullptr;
}

void AddChildren(Mesh& mesh, const XmlElement& element, const Context& context, bool amongObjects) {
    ForEachChild(element, [&](const XmlElement& child) {
        const PartAdder add = AdderFor(child.name);
        // Holds for the top level alone: AddGroup and AddInclude leave `amongObjects` false, so a
        // strange tag inside them throws.
        if (!add && amongObjects) return;
        if (!add) throw JsonError(fmt::format("<{}> is not a shape", child.name));
        add(mesh, child, context);
    });
}

std::shared_ptr<const Mesh> BuildOnce(const XmlElement& element, bool amongObjects) {
    // The key is the element's address, so the element must stay put while the entry is in use. If
    // AddChildren throws, the entry stays null and the next call tries again.
    std::shared_ptr<const Mesh>& built = (*builtMeshes)[&element];
    if (built) return built;
    const auto mesh = std::make_shared<Mesh>();
    AddChildren(*mesh, element, {}, amongObjects);
    return built = mesh;
}

} // namespace

std::shared_ptr<const Mesh> ModelBuilder::Load(const std::string& path) {
    return BuildOnce(RequireXml("models", path), false);
}

std::shared_ptr<const Mesh> ModelBuilder::BuildInline(const XmlElement& element) {
    return BuildOnce(element, true);
}

bool ModelBuilder::IsShapeTag(std::string_view tag) {
    return AdderFor(tag) != nullptr;
}

} // namespace engine
