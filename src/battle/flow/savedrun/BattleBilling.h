#pragma once

#include "data/enums/CurrencyType.h"
#include "data/save/run/SaveChapterModel.h"

/// What is paid in a battle buys something for this battle alone, and its rewards are paid at its end. The battle lies
/// in the saved run and the money in the profile, so each names the battle and what was paid in it. A game that was
/// killed falls back to the saved run, or to none, and gives back what was paid since; a run whose battle is over is
/// not played again.
namespace battle::BattleBilling {

/// Due when a battle is set up, with the run that it goes on with.
void Open(const std::optional<SaveChapterModel>& run);
void Pay(int amount, CurrencyType currency, SinkSourceReason reason);
/// Due in the very frame that pays the rewards, or in which the player gives the battle up.
void Close();
/// Due when the player does not go on with the saved run. It ends, whatever battle it belongs to.
void GiveUpRun();
bool IsClosed(const SaveChapterModel& run);
/// Due at the start of the game.
void GiveBackWhatWasLost();

} // namespace battle::BattleBilling
