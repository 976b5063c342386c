#pragma once

#include "battle/ui/waves/WavePreviewRowData.h"

namespace data {
struct WaveData;
}

namespace battle {

/// Lists what a wave holds: a row for each enemy type, then one for each boss type.
class WavePreviewDataFactory {
public:
    /// Replaces `rows` with those of the running battle's next wave; false when there are none.
    static bool TryBuildUpcomingWaveRows(std::vector<WavePreviewRowData>& rows);
    static std::vector<WavePreviewRowData> BuildRows(const WaveData& wave);
};

} // namespace battle
