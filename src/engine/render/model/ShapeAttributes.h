#pragma once

#include "engine/core/Enum.h"
#include "engine/core/Fields.h"
#include "engine/render/model/Mesh.h"
#include "engine/render/model/Shapes.h"

/// The attributes of the elements that a model is written in.
namespace engine::shapes {

/// A colour, or "accent" or "accent2" for one that the renderer chooses.
struct Paint {
    SurfacePaint surface;
};

/// An `Inked` shape has an outline and casts a shadow, which falls on `Ground`. A `Plain` one has no part in either.
ENUM(Finish, Inked, Plain, Ground)

/// What every shape and group takes. Paint, shade, glow and finish pass down from a group to its shapes.
struct PartAttributes {
    Vec3 at{0};
    Quat rot = kNoRotation;
    Vec3 scale{1};
    std::optional<Paint> color;
    /// The colour at its top, when it should run from `color` at its foot.
    std::optional<Paint> tip;
    /// One colour for each strip from the bottom; the last one goes on.
    std::vector<Paint> bands;
    float shade = 1;
    std::optional<float> glow;
    std::optional<Finish> finish;
    /// Moves each corner by up to this much, for rocks and foliage.
    float rough = 0;
    /// Copies: `repeat` of them a `step` apart, those `ring` times about y, and those across the planes of `mirror`.
    int repeat = 1;
    Vec3 step{0};
    int ring = 1;
    std::string mirror;
    FIELDS(at, rot, scale, color, tip, bands, shade, glow, finish, rough, repeat, step, ring, mirror)
};

struct IncludeAttributes : PartAttributes {
    std::string mesh;
    FIELDS_WITH_BASE(PartAttributes, mesh)
};

struct RoundAttributes : PartAttributes {
    int sides = 8;
    FIELDS_WITH_BASE(PartAttributes, sides)

    int Sides() const;
};

struct LatheAttributes : RoundAttributes {
    std::vector<Vec2> profile;
    bool caps = true;
    FIELDS_WITH_BASE(RoundAttributes, profile, caps)

    Faces Make() const;
};

struct CylinderAttributes : RoundAttributes {
    float radius = 0.5f;
    std::optional<float> top;
    float height = 1;
    float bevel = 0;
    FIELDS_WITH_BASE(RoundAttributes, radius, top, height, bevel)

    Faces Make() const;
};

struct ConeAttributes : RoundAttributes {
    float radius = 0.5f;
    float height = 1;
    FIELDS_WITH_BASE(RoundAttributes, radius, height)

    Faces Make() const;
};

struct SphereAttributes : RoundAttributes {
    float radius = 0.5f;
    FIELDS_WITH_BASE(RoundAttributes, radius)

    Faces Make() const;
};

struct DomeAttributes : SphereAttributes {
    FIELDS_WITH_BASE(SphereAttributes)

    Faces Make() const;
};

struct TorusAttributes : RoundAttributes {
    float radius = 0.5f;
    float thickness = 0.1f;
    FIELDS_WITH_BASE(RoundAttributes, radius, thickness)

    Faces Make() const;
};

struct DiscAttributes : RoundAttributes {
    float radius = 0.5f;
    float inner = 0;
    FIELDS_WITH_BASE(RoundAttributes, radius, inner)

    Faces Make() const;
};

struct RodAttributes : RoundAttributes {
    Vec3 from{0};
    Vec3 to = kUp;
    /// At `from` and at `to`.
    Vec2 radius{0.05f};
    FIELDS_WITH_BASE(RoundAttributes, from, to, radius)

    Faces Make() const;
};

struct BoxAttributes : PartAttributes {
    Vec3 size{1};
    float bevel = 0;
    Vec2 taper{1};
    FIELDS_WITH_BASE(PartAttributes, size, bevel, taper)

    Faces Make() const;
};

/// The axes that an outline's two numbers run along.
ENUM(OutlinePlane, xy, xz, zy)

struct ExtrudeAttributes : PartAttributes {
    std::vector<Vec2> outline;
    OutlinePlane plane = OutlinePlane::xy;
    float depth = 0.1f;
    float bevel = 0;
    FIELDS_WITH_BASE(PartAttributes, outline, plane, depth, bevel)

    Faces Make() const;
};

} // namespace engine::shapes

namespace engine {
ENGINE_DECLARE_CODEC(shapes::Paint);
}
