/*
 * Draws one quad over its whole rectangle when the shape is Solid, and nothing for Rectangle.
 */
#include "tutorial/focus/TutorialFocusCutout.h"

#include "engine/render/DrawList.h"
#include "engine/ui/RectTransform.h"

namespace tutorial {

void TutorialFocusCutout::Paint(DrawList& list, float alpha) {
    if (_shape == TutorialFocusShape::Solid) list.AddQuad({}, GetRectTransform().GetRect(), PaintColor(alpha));
}

} // namespace tutorial
