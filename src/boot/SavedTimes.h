#pragma once

/// The times in the save, which a wrong clock may have left in the future.
namespace boot::SavedTimes {

/// Pulls each one back that keeps the player waiting for longer than its own wait can last from now. Due whenever a
/// server has told the time.
void Heal();

} // namespace boot::SavedTimes
