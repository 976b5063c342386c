#pragma once

#include "engine/core/Enum.h"

namespace data {

/// The cloud slot of a save text.
ENUM(ESaveJsonKey, UserProfile = 0, UserAccount = 1)

} // namespace data
