#pragma once

namespace foundation::NetworkUtils {

/// Whether the device has some path to the internet, which says nothing about whether a server answers.
bool HasInternetConnection();

} // namespace foundation::NetworkUtils
