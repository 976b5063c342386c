#include "engine/render/model/ShapeAttributes.h"

#include <algorithm>

namespace engine::shapes {
namespace {

constexpr int kMostSides = 96;
constexpr int kTorusSteps = 5;

Faces Moved(Faces faces, const Quat& rotation, const Vec3& offset = Vec3(0)) {
    for (Face& face : faces)
        for (Vec3& corner : face.corners)
            corner = rotation * corner + offset;
    return faces;
}

} // namespace

int RoundAttributes::Sides() const {
    if (sides < 3 || sides > kMostSides) throw JsonError("sides: from 3 to 96");
    return sides;
}

Faces LatheAttributes::Make() const {
    if (profile.size() < 2) throw JsonError("profile: at least two points, as \"radius height; radius height\"");
    return Lathe(profile, Sides(), caps);
}

Faces CylinderAttributes::Make() const {
    const float topRadius = top.value_or(radius);
    if (bevel <= 0) return Lathe({{radius, 0}, {topRadius, height}}, Sides());
    return Lathe({{radius, 0}, {topRadius, height - bevel}, {topRadius - bevel, height}}, Sides());
}

Faces ConeAttributes::Make() const {
    return Lathe({{radius, 0}, {0, height}}, Sides());
}

Faces SphereAttributes::Make() const {
    return Lathe(Arc(Vec2(0), radius, -90, 90, Sides() / 2 + (sides > 4 ? 1 : 0)), sides);
}

Faces DomeAttributes::Make() const {
    return Lathe(Arc(Vec2(0), radius, 0, 90, Sides() / 4 + 1), sides);
}

Faces TorusAttributes::Make() const {
    return Lathe(Arc({radius, 0}, thickness / 2, -180, 180, kTorusSteps), Sides());
}

Faces DiscAttributes::Make() const {
    return Disc(radius, inner, Sides());
}

Faces RodAttributes::Make() const {
    const float length = Distance(from, to);
    if (length <= 0) throw JsonError("from and to must differ");
    return Moved(Lathe({{radius.x, 0}, {radius.y, length}}, Sides()), Quat(kUp, (to - from) / length), from);
}

Faces BoxAttributes::Make() const {
    return Box(size, bevel, taper);
}

Faces ExtrudeAttributes::Make() const {
    if (outline.size() < 3) throw JsonError("outline: at least three points, as \"x y; x y; x y\"");
    Faces faces = Extrude(outline, depth, bevel);
    if (plane == OutlinePlane::zy) return Moved(std::move(faces), Euler(0, -90, 0));
    if (plane == OutlinePlane::xy) return faces;
    // Laid on the ground its back is on top, and strips count from the bottom.
    for (Face& face : faces)
        face.band = 2 - face.band;
    return Moved(std::move(faces), Euler(90, 0, 0));
}

} // namespace engine::shapes

namespace engine {

void Codec<shapes::Paint>::Read(shapes::Paint& paint, const Json& json, FieldReader& reader) {
    const std::string text = json.AsString();
    paint.surface.accents = {text == "accent", text == "accent2"};
    if (paint.surface.accents == Vec2(0)) Codec<Color>::Read(paint.surface.color, json, reader);
}

Json Codec<shapes::Paint>::Write(const shapes::Paint& paint, JsonForm form) {
    if (paint.surface.accents == Vec2(0)) return Codec<Color>::Write(paint.surface.color, form);
    return paint.surface.accents.x > 0 ? "accent" : "accent2";
}

} // namespace engine
