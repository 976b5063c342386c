#pragma once

#include "foundation/Prelude.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

/// Shows a tower's reach on the ground. Each shape's scale is its size, and it grows in and shrinks out.
class RangeRadius : public Component {
public:
    void ActiveRadius(bool active, float targetRadius, bool isExtraRange = false);
    void ActiveMinRange(bool active, float targetRadius);
    void ActiveRectangle(bool active);
    void ActiveRectangleColor(bool active, float size, bool canPlace);
    void ToggleRectangleVariant(bool canPlace);

private:
    void ActiveTarget(Ref<Transform> target, bool active, float size);
    void PlayOutlines();

    Ref<Transform> vfx, vfxExtra;
    OptionalRef<Transform> minRange;
    /// Its first child shows where the item can be placed, its second where it cannot.
    OptionalRef<Transform> rectangle;
    std::vector<Ref<ParticleSystem>> outlines;
    FIELDS(vfx, vfxExtra, minRange, rectangle, outlines)
};

} // namespace battle
