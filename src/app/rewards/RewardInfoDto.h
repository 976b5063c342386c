#pragma once

#include <string>

namespace app {

/// The two texts of the reward bubble.
struct RewardInfoDto {
    std::string Title;
    std::string Description;
    /// Whether they are text keys, still to be looked up.
    bool Localize = false;
};

} // namespace app
