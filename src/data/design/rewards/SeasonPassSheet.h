#pragma once

#include "data/design/rewards/SeasonPassConfigSO.h"

namespace data {

/// The level table as read from the designers' sheet. It may be stored only if there are no errors.
struct SeasonPassSheet {
    /// The sheet comes as comma-separated values: a row of headings, and then for each level its number, followed by a
    /// reward id and an amount for each track.
    static SeasonPassSheet Read(std::string_view csv, const SeasonPassConfigSO& config);

    std::vector<SeasonPassLevelConfig> levels;
    std::vector<std::string> errors;
};

} // namespace data
