/*
 * Registers the turret variant as a component; filling, confirming and closing come from
 * DisassemblePopUp.
 */
#include "menu/cards/collection/popups/DisassembleTurretPopUp.h"

#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/collection/views/CardFace.h"
#include "menu/shop/rewards/RewardView.h"

namespace menu {

REGISTER_COMPONENT(DisassembleTurretPopUp)

} // namespace menu
