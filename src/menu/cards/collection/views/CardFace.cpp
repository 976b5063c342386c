/*
 * Draws the parts common to card views by passing colours, sprites and the level to child
 * components. Show leaves the level label and the class background's tint alone, so callers set
 * those separately.
 */
#include "menu/cards/collection/views/CardFace.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "menu/cards/collection/views/CardDisplay.h"

namespace menu {

REGISTER_COMPONENT(CardFace)

void CardFace::Show(Color rarityColor, const Sprite& picture, const Sprite& classIcon, const Sprite& classBackground) {
    backGroundImage->SetColor(rarityColor);
    pictureImage->SetSprite(picture);
    typeImage->SetSprite(classIcon);
    typeBackGroundImage->SetSprite(classBackground);
}

void CardFace::TintClassBackground(Color color) {
    typeBackGroundImage->SetColor(color);
}

void CardFace::ShowLevel(int level) {
    levelText->SetText(CardLevelLabel(level));
}

// Marker and label background change together, so passing false fully restores the normal look.
void CardFace::SetLevelUpLook(bool on) {
    levelUpView->SetActive(on);
    levelBackGroundImage->SetColor(on ? levelUpColor : normalColor);
}

} // namespace menu
