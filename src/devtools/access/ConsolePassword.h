#pragma once

#include <string_view>

/// The console's password. Only its SHA-256 digest is known to the game, from a setting.
namespace devtools::ConsolePassword {

inline constexpr const char* kSetting = "console.passwordSha256";

/// Without one, only a build in the mode `Debug` has a console.
bool IsSet();
bool Matches(std::string_view typed);

} // namespace devtools::ConsolePassword
