#pragma once

#include "battle/ui/screen/modes/UIBaseState.h"

namespace battle {

/// Normal play: the abilities, the speed and the boosters' opener.
class UIGamePlayState : public UIBaseState {
public:
    using UIBaseState::UIBaseState;
    GameUIState State() const override { return GameUIState::GamePlayState; }
    void EnterState() override;
};

/// The booster panel without its opener.
class UIBoosterCardsSate : public UIBaseState {
public:
    using UIBaseState::UIBaseState;
    GameUIState State() const override { return GameUIState::BoosterCardsSate; }
    void EnterState() override;
};

/// The booster panel is open.
class UISelectDeckCardByBoosterState : public UIBaseState {
public:
    using UIBaseState::UIBaseState;
    GameUIState State() const override { return GameUIState::SelectDeckCardByBoosterState; }
    void EnterState() override;
};

/// A placed item is selected.
class UIItemControllerState : public UIBaseState {
public:
    using UIBaseState::UIBaseState;
    GameUIState State() const override { return GameUIState::ItemController; }
    void EnterState() override;
};

/// A tower with a rally flag is selected.
class UIItemControllerWithFlagState : public UIBaseState {
public:
    using UIBaseState::UIBaseState;
    GameUIState State() const override { return GameUIState::ItemControllerWithFlag; }
    void EnterState() override;
};

/// Two towers are being chosen for a swap.
class UIPlacementSwapState : public UIBaseState {
public:
    using UIBaseState::UIBaseState;
    GameUIState State() const override { return GameUIState::PlacementSwap; }
    void EnterState() override;
};

/// An item that cannot be turned is being placed.
class UIPlacementState : public UIBaseState {
public:
    using UIBaseState::UIBaseState;
    GameUIState State() const override { return GameUIState::PlacementState; }
    void EnterState() override;
};

/// An item that can be turned is being placed.
class UIRotatablePlacementState : public UIBaseState {
public:
    using UIBaseState::UIBaseState;
    GameUIState State() const override { return GameUIState::RotatablePlacementState; }
    void EnterState() override;
};

/// An ability is being aimed; the side bar stays as it was.
class UISelectAbilityState : public UIBaseState {
public:
    using UIBaseState::UIBaseState;
    GameUIState State() const override { return GameUIState::SelectAbility; }
};

/// Cards are on offer.
class UISelectCardState : public UIBaseState {
public:
    using UIBaseState::UIBaseState;
    GameUIState State() const override { return GameUIState::SelectCardState; }
    void EnterState() override;
};

/// A tower that can be turned is selected.
class UIItemControllerWithRotationState : public UIBaseState {
public:
    using UIBaseState::UIBaseState;
    GameUIState State() const override { return GameUIState::ItemControllerWithRotation; }
    void EnterState() override;
};

} // namespace battle
