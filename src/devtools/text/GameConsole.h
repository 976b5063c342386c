#pragma once

#include <string_view>

namespace devtools {

namespace ConsoleCommands {
inline constexpr std::string_view Exit = "exit";
inline constexpr std::string_view AddTurret = "add_turret_";
inline constexpr std::string_view AddAbility = "add_ability_";
inline constexpr std::string_view LoadChapter = "load_chapter_";
} // namespace ConsoleCommands

/// Runs a tester's typed command, such as `add_turret_Cannon_Rare_5`. It answers in the error popup.
namespace GameConsole {
bool CanProcessInput(std::string_view text);
void ProcessInput(std::string_view text);
} // namespace GameConsole

} // namespace devtools
