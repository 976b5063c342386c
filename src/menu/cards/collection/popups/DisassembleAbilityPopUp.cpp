/*
 * Registers the ability variant as a component; filling, confirming and closing come from
 * DisassemblePopUp.
 */
#include "menu/cards/collection/popups/DisassembleAbilityPopUp.h"

#include "app/rewards/RewardView.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/collection/views/CardFace.h"

namespace menu {

REGISTER_COMPONENT(DisassembleAbilityPopUp)

} // namespace menu
