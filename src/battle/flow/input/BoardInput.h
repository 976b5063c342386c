#pragma once

#include "foundation/Prelude.h"

namespace battle {

class BaseTurret;
class DeckItem;
class ExtraRange;
class GameManager;
class TowerSwap;
enum class GameUIState : int32_t;

/// Decides what a touch on the board means at the moment, and keeps the placed item that a tap has selected.
class BoardInput : public Component {
public:
    void ChangeUIState(GameUIState mode);
    // Each replaces the listeners of the others.
    void InputState_Play();
    void InputState_Edit();
    void InputState_Swap();
    void InputState_Move();
    void RemoveInputListeners();

    bool HasSelectedDeckItem() const { return selectedTurret || selectedExtraRange; }
    void DeselectDeckItem();

private:
    void HandlePlayClick();
    void HandleSwapClick();
    void HandleMoveClick();
    void SelectTurret(Ref<BaseTurret> turret);
    void SelectExtraRange(Ref<ExtraRange> range);
    void HoldForInspection(Ref<DeckItem> item);

    Ref<GameManager> game;
    Ref<TowerSwap> swap;
    FIELDS(game, swap)

    Ref<BaseTurret> selectedTurret;
    Ref<ExtraRange> selectedExtraRange;
};

} // namespace battle
