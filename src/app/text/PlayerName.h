#pragma once

#include <string>

namespace app {

/// The player's name for the screen. The default one is a word, and so follows the language; the save keeps it as it
/// is.
std::string PlayerDisplayName();

} // namespace app
