// The interface objects that templates can create by name, and the components that are all header.
#include "engine/scene/Registry.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/GridLayout.h"
#include "engine/ui/layout/LinearLayout.h"

namespace engine {

REGISTER_COMPONENT(Mask)

REGISTER_ELEMENT(Canvas, RectTransform, Canvas)
REGISTER_ELEMENT(Rect, RectTransform)
REGISTER_ELEMENT(Panel, RectTransform, Backdrop)
REGISTER_ELEMENT(Image, RectTransform, Image)
REGISTER_ELEMENT(Icon, RectTransform, Icon)
REGISTER_ELEMENT(Text, RectTransform, Text)
REGISTER_ELEMENT(Row, RectTransform, Backdrop, HorizontalLayout)
REGISTER_ELEMENT(Column, RectTransform, Backdrop, VerticalLayout)
REGISTER_ELEMENT(Grid, RectTransform, Backdrop, GridLayout)

} // namespace engine
