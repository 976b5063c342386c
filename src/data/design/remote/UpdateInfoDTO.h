#pragma once

#include <string>

#include "foundation/Prelude.h"

namespace data {

/// The remote description of the required and the newest app version.
struct UpdateInfoDTO {
    int minBundleVersion = 0;
    int currentBundleVersion = 0;
    std::string currentReleaseVersion;

    FIELDS(minBundleVersion, currentBundleVersion, currentReleaseVersion)
};

} // namespace data
