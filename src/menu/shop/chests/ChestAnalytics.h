#pragma once

#include "data/records/ChestRecords.h"

namespace menu {

/// How a chest is opened. The names go to analytics.
ENUM(ChestOpenType, None = 0, Ad = 1, Time = 2, Gem = 3, SilverKey = 4, GoldenKey = 5)

void LogChestUnlockStart(const ActiveChest& chest);
void LogChestOpened(const ActiveChest& chest, ChestOpenType openType);
/// An empty text is reported as "UNKNOWN".
void LogChestOpened(const std::string& chestType, const std::string& wave, const std::string& ratio,
                    const std::string& chapter, ChestOpenType openType);

} // namespace menu
