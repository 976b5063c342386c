#pragma once

#include "foundation/Prelude.h"

namespace app {

/// The looks of the loading overlay.
ENUM(ELoadingType, Normal = 0, LoadingAd = 1, Connection = 2, Purchase = 3)

} // namespace app
