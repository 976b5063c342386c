#pragma once

#include "support/Boot.h"

namespace support {

/// Boots a player far enough on to have every part of the collection page, and turns the menu to that page.
/// The deck holds six towers and RainBomb; the collection holds Laser, three Bowlings, a better Cannon and Shield.
void BootAsCardCollector(Harness& game, int page);

} // namespace support
