#include "battle/ui/hand/DeckItemStar.h"

#include "engine/ui/Image.h"

namespace battle {

REGISTER_COMPONENT(DeckItemStar)

void DeckItemStar::ShowImages(bool filled, bool animated) {
    activeStar->SetActive(filled);
    animatedStar->SetActive(animated);
}

} // namespace battle
