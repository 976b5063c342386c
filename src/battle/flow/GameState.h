#pragma once

#include "foundation/Prelude.h"

namespace battle {

ENUM(GameState, None = 0, Play = 1, Win = 2, Lose = 3, Edit = 4, Pause = 5, SuggestCard = 6, Swap = 7, Move = 8,
     ReviveConfirmation = 9, PlayAfterRevive = 10, EditFlag = 11)

/// The player puts something on the board, or chooses what to move there.
inline bool IsPlacing(GameState state) {
    return state == GameState::Edit || state == GameState::Swap || state == GameState::Move;
}

/// A battle never leaves these two.
inline bool IsFinal(GameState state) {
    return state == GameState::Win || state == GameState::Lose;
}

/// Nothing that the player does can reach the battle: it is decided, or the hall is down.
inline bool IsOutOfHand(GameState state) {
    return IsFinal(state) || state == GameState::ReviveConfirmation;
}

} // namespace battle
