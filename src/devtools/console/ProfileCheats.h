#pragma once

#include "data/enums/CurrencyType.h"
#include "data/records/CardItems.h"
#include "devtools/Prelude.h"

/// The console's commands on the player's holdings and progress. They refresh the menu's views where those exist.
namespace devtools::ProfileCheats {

void AddCurrency(CurrencyType type, int amount);
void AddBlueprint(TurretType type, int amount);
void AddGreenBlueprint(AbilityType type, int amount);
/// `cardLevel` is the level as screens show it; one outside 1 to 70 counts as 1.
void AddTurret(TurretType type, RarityType rarity, int cardLevel, int amount);
void AddAbility(AbilityType type, RarityType rarity, int cardLevel, int amount);
void AddJoker(JokerKind kind, RarityType rarity, int amount);
/// At most about 596 hours at once.
void AddTime(double hours);
/// Counted from 1. The first chapter, and one that does not exist, change nothing.
void SetChapter(int number);
void ClearInventory();
void ResetUnlockedDeckCount();
void GainDailyMedal();
void GainWeeklyMedal();

} // namespace devtools::ProfileCheats
