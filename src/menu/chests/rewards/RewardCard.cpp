#include "menu/chests/rewards/RewardCard.h"

#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace menu {

REGISTER_COMPONENT(RewardCard)

void RewardCard::UpdateRewardCard(const Sprite& picture, const std::string& text) {
    iconImage->SetSprite(picture);
    amountText->SetText(text);
}

} // namespace menu
