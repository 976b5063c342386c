#include "menu/share/ShareGameStatPopup.h"

#include "engine/ui/Text.h"

namespace menu {

REGISTER_COMPONENT(ShareGameStatPopup)

void ShareGameStatPopup::Show(ScreenDataPtr) {
    titleLable->SetKey("gameState");
}

} // namespace menu
