/*
 * Copies a joker's rarity colour, picture and ready-made number text into its tile, with no
 * formatting here.
 */
#include "menu/cards/collection/views/JokerItemView.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace menu {

REGISTER_COMPONENT(JokerItemView)

void JokerItemView::Show(const JokerItemViewData& data) {
    itemBackGroundImage->SetColor(data.rarityColor);
    itemImage->SetSprite(data.item);
    numberText->SetText(data.number);
}

} // namespace menu
