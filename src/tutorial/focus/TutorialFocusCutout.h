#pragma once

#include "engine/ui/Graphic.h"
#include "foundation/Prelude.h"

namespace tutorial {

ENUM(TutorialFocusShape, Solid = 0, Rectangle = 1)

/// Fills the window of a `DarkBackground`, or leaves it open.
class TutorialFocusCutout : public Graphic {
public:
    void SetShape(TutorialFocusShape value) { _shape = value; }
    void Paint(DrawList& list, float alpha) override;

private:
    TutorialFocusShape _shape = TutorialFocusShape::Rectangle;
};

} // namespace tutorial
