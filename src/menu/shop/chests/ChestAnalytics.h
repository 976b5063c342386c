#pragma once

#include "menu/chests/slots/ChestSlotTypes.h"

namespace menu {

void LogChestUnlockStart(const ActiveChest& chest);
void LogChestOpened(const ActiveChest& chest, ChestOpenType openType);
/// An empty text is reported as "UNKNOWN".
void LogChestOpened(const std::string& chestType, const std::string& wave, const std::string& ratio,
                    const std::string& chapter, ChestOpenType openType);

} // namespace menu
