#pragma once

#include "support/Boot.h"

// Players for whom the menu's tutorials are due.
namespace support {

/// Has just won the first battle: a chest waits, and the deck is a tower short.
PlayerSetup NewcomerToTheMenu();
/// Has won the first chapters, and has all that the later tutorials ask for. Only these are still to do.
PlayerSetup PlayerDueFor(std::vector<std::string> tutorialKeys, int lastUnlockedChapter = 1);

} // namespace support
