#pragma once

#include "foundation/Prelude.h"

namespace app {

ENUM(GraphicsPresetMode, Auto = 0, Performance = 1, Quality = 2)

/// Keeps the player's graphics choice in the preference store.
namespace GraphicsPresetPreferences {

/// A missing, invalid or older entry is replaced by what the old on/off preference amounts to.
GraphicsPresetMode LoadOrMigrate();
void Save(GraphicsPresetMode mode);

} // namespace GraphicsPresetPreferences
} // namespace app
