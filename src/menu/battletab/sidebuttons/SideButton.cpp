/*
 * Registers a component that only holds references for other code.
 */
#include "menu/battletab/sidebuttons/SideButton.h"

#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"

namespace menu {

REGISTER_COMPONENT(SideButton)

} // namespace menu
