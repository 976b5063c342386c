#pragma once

struct FT_Outline_;

namespace engine {

/// The running face draws the three dots under a letter small, down to half of a single one, and in some of the
/// letter's forms with the tip up. This makes them as large as those above a letter, with the tip down, as Persian
/// has them.
void MendTripleDots(FT_Outline_& outline, float unitsPerEm);

} // namespace engine
