#pragma once

#include <string>

// The testers' way into the cheat console.

namespace support {

class Harness;

void SetConsolePassword(Harness& game, const std::string& password);
/// Holds that many fingers on the screen's edge, then taps three times.
void MakeConsoleGesture(Harness& game, int fingers = 10, double seconds = 3.1);
void EnterConsolePassword(Harness& game, const std::string& password);
/// All three steps.
void OpenCheatConsole(Harness& game);

} // namespace support
