/*
 * Tells the two modes apart; Normal is also the zero value.
 */
#pragma once

#include "engine/core/Enum.h"

namespace data {

ENUM(GameMode, Normal = 0, Epic = 1)

} // namespace data
