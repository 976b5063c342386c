#include "menu/battletab/chapters/CardToUnlockView.h"

#include "engine/ui/Image.h"
#include "menu/frame/MenuViewData.h"

namespace menu {

REGISTER_COMPONENT(CardToUnlockView)

void CardToUnlockView::Show(ScreenDataPtr data) {
    const auto pictures = std::dynamic_pointer_cast<CardToUnlockViewData>(data);
    if (!pictures) return;
    backGroundImage->SetSprite(pictures->backGround);
    cardImage->SetSprite(pictures->card);
    typeImage->SetSprite(pictures->type);
}

} // namespace menu
