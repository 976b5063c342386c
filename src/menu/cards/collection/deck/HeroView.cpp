/*
 * Puts the hero sprite from the view data into the panel's image.
 */
#include "menu/cards/collection/deck/HeroView.h"

#include "engine/ui/Image.h"

namespace menu {

REGISTER_COMPONENT(HeroView)

void HeroView::Show(const HeroViewData& data) {
    heroImage->SetSprite(data.hero);
}

} // namespace menu
