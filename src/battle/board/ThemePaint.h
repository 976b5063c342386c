#pragma once

#include "foundation/Prelude.h"

namespace battle {

ENUM(ThemeSurface, RoadBed, StraightPaving, CornerPaving, Cliff, Turf)

/// Gives the model beside it the two colours that the chapter's theme has for a surface, and a paving its picture.
class ThemePaint : public Component {
public:
    void OnCreated() override;

private:
    ThemeSurface surface = ThemeSurface::Cliff;
    FIELDS(surface)
};

} // namespace battle
