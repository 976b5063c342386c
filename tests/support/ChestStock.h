/*
 * Builds chest records that are locked, unlocking or ready, and puts a list of them into the
 * profile in force.
 */
#pragma once

#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"

// Chests for the slots of a player who is being installed: call these from `PlayerSetup::edit`.
namespace support {

inline data::ActiveChest LockedChest(data::ChestType type) {
    return {.ChestType = type, .chapterIndex = 1, .waveIndex = 9};
}

inline data::ActiveChest UnlockingChest(data::ChestType type, double minutesLeft) {
    data::ActiveChest chest = LockedChest(type);
    // With 30 minutes left, the chest is selected and its time lies ahead. With -1, as ReadyChest
    // passes, it is not selected and its time is a minute past.
    chest.isSelected = minutesLeft > 0;
    chest.SetChestSaveTime(app::TimeManager::UtcNow().AddMinutes(minutesLeft));
    return chest;
}

inline data::ActiveChest ReadyChest(data::ChestType type) {
    return UnlockingChest(type, -1);
}

// Replaces the profile's whole list, and copies each chest so that the caller's records stay
// apart.
inline void StockChests(const std::vector<data::ActiveChest>& chests) {
    const auto list = std::make_shared<data::ChestListWrapper>();
    for (const data::ActiveChest& chest : chests)
        list->Chests.push_back(std::make_shared<data::ActiveChest>(chest));
    data::CurrentProfile().chestData = list;
}

} // namespace support
