#pragma once

#include "foundation/Prelude.h"

namespace battle {

/// The modes of the battle screen: each decides which controls are visible.
ENUM(GameUIState, None = 0, GamePlayState = 1, SelectCardState = 2, RotatablePlacementState = 3, PlacementState = 4,
     PlacementSwap = 5, BoosterCardsSate = 6, SelectDeckCardByBoosterState = 7, ItemController = 8,
     ItemControllerWithFlag = 9, SelectAbility = 10, ItemControllerWithRotation = 11)

/// The placement button that the tutorial highlights.
ENUM(TutorialUIPulseTarget, None = 0, Confirm = 1, Rotate = 2)

} // namespace battle
