#pragma once

namespace data {

/// Gives the profile in force whatever a new or older save lacks: cards and starting gems, main-hall levels, chests,
/// reached events and progression. It bounds absurd levels, then makes the last unlocked chapter the current one.
void CompleteProfile();

} // namespace data
