#pragma once

#include "platform/Platform.h"

#include <string>

namespace platform {

/// A platform with what every kind has alike: the files, preferences, protected storage, settings and HTTP.
/// Throws StartupError.
Platform MakeCommonServices(std::shared_ptr<Files> files, const std::string& defaultSettingsPath, bool useEnvironment);

} // namespace platform
