#pragma once

#include "engine/core/Enum.h"

namespace foundation {

// The game's signals on the event bus; neither carries an argument.
ENUM(EEventType, OnShareClick = 1, OnCheckForUpdate = 2)

} // namespace foundation
