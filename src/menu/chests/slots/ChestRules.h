#pragma once

#include "menu/chests/slots/ChestSlotTypes.h"

namespace data {
struct ChestData;
}

/// The states, times and gem prices of the chests in the slots.
namespace menu::ChestRules {

inline constexpr float GEMS_PER_MINUTE = 0.4f;

/// Null for a kind without a definition.
const ChestData* GetChestDataByType(ChestType chestType);

/// Zero when the unlock was never started, or is over.
TimeSpan RemainingTime(const ActiveChest& chest, DateTime now);
bool HasFinishedUnlocking(const ActiveChest& chest, DateTime now);
/// Null when no unlock is running.
ChestPtr FindUnlockingChest(const std::vector<ChestPtr>& chests, DateTime now);
ChestViewState CalculateChestState(const ChestPtr& chest, const ChestPtr& unlockingChest, DateTime now);
/// Much shorter while the logger's switch is on, for trying chests out.
TimeSpan UnlockDuration(ChestType chestType);

/// The price of the time that remains.
int CalculateGemCostForChest(const ActiveChest& chest, DateTime now);
/// The price of a whole unlock.
int FullGemCost(ChestType chestType);

} // namespace menu::ChestRules
