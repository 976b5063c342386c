#pragma once

#include "data/enums/FeatureType.h"
#include "foundation/text/Messages.h"

#include <string>

namespace menu {

/// Tells which chapter must be won to open a feature. The number is the unlock schedule's, and replaces "#1" in the
/// text.
std::string WhyLocked(data::FeatureType feature, std::string_view textKey = foundation::Messages::UnlockAtChapter);

} // namespace menu
