#pragma once

#include "foundation/Prelude.h"

namespace menu {

/// Starts the current chapter's battle from the menu.
namespace BattleLaunch {

/// The text key of what keeps the current deck out of a battle; nothing for a deck that is ready.
std::optional<std::string> FindDeckProblem();
/// Checks the deck, warns of full chest slots, and then launches.
void OnBattleButtonClicked();
/// Abandons an unfinished run, and loads the battle.
void LoadGame();

} // namespace BattleLaunch

} // namespace menu
