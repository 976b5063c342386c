#include "menu/chests/rewards/RewardPanelCard.h"

namespace menu {

REGISTER_COMPONENT(RewardPanelCard)

void RewardPanelCard::InitView() {
    for (const Ref<SceneObject>& card : rewarsCards)
        card->SetActive(false);
}

} // namespace menu
