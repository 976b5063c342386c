#include "engine/render/model/Shapes.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace engine::shapes {
namespace {

constexpr float kSamePoint = 1e-5f;
/// Keeps a bevel from shooting out of a sharp corner.
constexpr float kSmallestMitre = 0.25f;

using Ring = std::vector<Vec3>;

void AddFace(Faces& faces, Ring corners, int band) {
    const auto same = [](const Vec3& a, const Vec3& b) { return glm::distance(a, b) < kSamePoint; };
    corners.erase(std::unique(corners.begin(), corners.end(), same), corners.end());
    if (corners.size() > 1 && same(corners.front(), corners.back())) corners.pop_back();
    if (corners.size() >= 3) faces.push_back({std::move(corners), band});
}

/// Skins rings of equally many points. Each runs clockwise as seen from the ring after it.
Faces Loft(const std::vector<Ring>& rings) {
    Faces faces;
    for (size_t band = 0; band + 1 < rings.size(); ++band) {
        const Ring& low = rings[band];
        const Ring& high = rings[band + 1];
        for (size_t i = 0; i < low.size(); ++i) {
            const size_t next = (i + 1) % low.size();
            AddFace(faces, {low[i], low[next], high[next], high[i]}, static_cast<int>(band));
        }
    }
    return faces;
}

void AddCaps(Faces& faces, const std::vector<Ring>& rings) {
    AddFace(faces, Ring(rings.front().rbegin(), rings.front().rend()), 0);
    AddFace(faces, rings.back(), static_cast<int>(rings.size()) - 2);
}

Ring Circle(Vec2 radiusAndHeight, int sides) {
    Ring ring;
    for (int i = 0; i < sides; ++i) {
        const float angle = glm::radians(360.0f) * (i + 0.5f) / sides;
        ring.emplace_back(radiusAndHeight.x * std::sin(angle), radiusAndHeight.y, radiusAndHeight.x * std::cos(angle));
    }
    return ring;
}

Ring CutRectangle(Vec2 half, float cut, float y) {
    const Vec2 in = half - cut;
    return {{in.x, y, half.y},   {half.x, y, in.y},   {half.x, y, -in.y}, {in.x, y, -half.y},
            {-in.x, y, -half.y}, {-half.x, y, -in.y}, {-half.x, y, in.y}, {-in.x, y, half.y}};
}

float Turn(Vec2 a, Vec2 b, Vec2 c) {
    return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
}

/// Positive when the points run with x turning towards y.
float SignedArea(const std::vector<Vec2>& points) {
    float area = 0;
    for (size_t i = 0; i < points.size(); ++i)
        area += Turn(Vec2(0), points[i], points[(i + 1) % points.size()]);
    return area / 2;
}

std::vector<glm::uvec3> Triangulate(const std::vector<Vec2>& outline) {
    std::vector<unsigned> left(outline.size());
    std::iota(left.begin(), left.end(), 0u);
    const auto cornerAt = [&](size_t i) {
        return glm::uvec3(left[(i + left.size() - 1) % left.size()], left[i], left[(i + 1) % left.size()]);
    };
    const auto isEar = [&](glm::uvec3 corner) {
        const Vec2 a = outline[corner.x], b = outline[corner.y], c = outline[corner.z];
        return Turn(a, b, c) > 0 && std::ranges::none_of(left, [&](unsigned other) {
                   const Vec2 p = outline[other];
                   return p != a && p != b && p != c && Turn(a, b, p) >= 0 && Turn(b, c, p) >= 0 && Turn(c, a, p) >= 0;
               });
    };

    std::vector<glm::uvec3> triangles;
    while (left.size() >= 3) {
        size_t ear = 0;
        while (ear + 1 < left.size() && !isEar(cornerAt(ear)))
            ++ear;
        triangles.push_back(cornerAt(ear));
        left.erase(left.begin() + static_cast<ptrdiff_t>(ear));
    }
    return triangles;
}

Ring Inset(const std::vector<Vec2>& outline, float distance, float z) {
    const auto inward = [](Vec2 from, Vec2 to) { return glm::normalize(Vec2(from.y - to.y, to.x - from.x)); };
    Ring ring;
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vec2 before = inward(outline[(i + outline.size() - 1) % outline.size()], outline[i]);
        const Vec2 after = inward(outline[i], outline[(i + 1) % outline.size()]);
        const Vec2 mitre = (before + after) / std::max(1 + glm::dot(before, after), kSmallestMitre);
        ring.emplace_back(outline[i] + mitre * distance, z);
    }
    return ring;
}

} // namespace

Faces Lathe(std::vector<Vec2> profile, int sides, bool capped) {
    if (profile.size() < 2) return {};
    const bool loops = glm::distance(profile.front(), profile.back()) < kSamePoint;
    std::vector<Vec2> section = profile;
    if (!loops) section.insert(section.end(), {{0, profile.back().y}, {0, profile.front().y}});
    const bool downward = SignedArea(section) < 0;
    if (downward) std::ranges::reverse(profile);

    std::vector<Ring> rings;
    for (Vec2 point : profile)
        rings.push_back(Circle(point, sides));
    Faces faces = Loft(rings);
    if (capped && !loops) AddCaps(faces, rings);
    if (downward) {
        for (Face& face : faces)
            face.band = static_cast<int>(profile.size()) - 2 - face.band;
    }
    return faces;
}

Faces Box(const Vec3& size, float bevel, Vec2 taper) {
    const Vec3 half = size / 2.0f;
    const Vec2 base(half.x, half.z);
    bevel = std::clamp(bevel, 0.0f, std::min({half.x, half.y, half.z}));
    std::vector<Ring> rings{CutRectangle(base, bevel, bevel - half.y), CutRectangle(base, bevel, half.y - bevel)};
    if (bevel > 0) {
        rings.insert(rings.begin(), CutRectangle(base - bevel, 0, -half.y));
        rings.push_back(CutRectangle(base - bevel, 0, half.y));
    }
    for (Ring& ring : rings) {
        const Vec2 scale = glm::mix(Vec2(1), taper, half.y > 0 ? (ring[0].y + half.y) / size.y : 0);
        for (Vec3& point : ring)
            point *= Vec3(scale.x, 1, scale.y);
    }
    Faces faces = Loft(rings);
    AddCaps(faces, rings);
    // Bottom, sides and top can be coloured apart whether or not there is a bevel.
    for (Face& face : faces) {
        const auto reaches = [&](float y) { return std::ranges::count(face.corners, y, [](Vec3 p) { return p.y; }); };
        const bool top = reaches(half.y) > 0;
        const bool bottom = reaches(-half.y) > 0;
        face.band = top == bottom ? 1 : (top ? 2 : 0);
    }
    return faces;
}

Faces Extrude(std::vector<Vec2> outline, float depth, float bevel) {
    outline.erase(std::unique(outline.begin(), outline.end()), outline.end());
    if (outline.size() > 1 && outline.front() == outline.back()) outline.pop_back();
    if (outline.size() < 3) return {};
    if (SignedArea(outline) < 0) std::ranges::reverse(outline);

    const float half = depth / 2;
    const float edge = std::max(half - bevel, 0.0f);
    const std::vector<Ring> rings{Inset(outline, bevel, -half), Inset(outline, 0, -edge), Inset(outline, 0, edge),
                                  Inset(outline, bevel, half)};
    Faces faces = Loft(rings);
    for (glm::uvec3 triangle : Triangulate(outline)) {
        AddFace(faces, {rings[0][triangle.z], rings[0][triangle.y], rings[0][triangle.x]}, 0);
        AddFace(faces, {rings[3][triangle.x], rings[3][triangle.y], rings[3][triangle.z]}, 2);
    }
    return faces;
}

Faces Disc(float radius, float innerRadius, int sides) {
    if (innerRadius <= 0) return {{Circle({radius, 0}, sides), 0}};
    return Loft({Circle({radius, 0}, sides), Circle({innerRadius, 0}, sides)});
}

std::vector<Vec2> Arc(Vec2 center, float radius, float fromDegrees, float toDegrees, int steps) {
    std::vector<Vec2> profile;
    for (int i = 0; i <= steps; ++i) {
        const float angle = glm::radians(glm::mix(fromDegrees, toDegrees, static_cast<float>(i) / steps));
        profile.push_back(center + radius * Vec2(std::cos(angle), std::sin(angle)));
    }
    return profile;
}

} // namespace engine::shapes
