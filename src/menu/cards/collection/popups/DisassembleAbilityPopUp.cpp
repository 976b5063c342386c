#include "menu/cards/collection/popups/DisassembleAbilityPopUp.h"

#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/collection/views/CardFace.h"
#include "menu/shop/rewards/RewardView.h"

namespace menu {

REGISTER_COMPONENT(DisassembleAbilityPopUp)

} // namespace menu
