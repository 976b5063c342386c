#pragma once

namespace menu {

/// The closing steps of a claim: refreshes the header, the badges and the collection, and starts a save.
void CompleteRewardClaim();

} // namespace menu
