#pragma once

#include "features/seasonpass/service/SeasonPassSnapshot.h"

namespace features {

class SeasonPassHeaderView;
class SeasonPassPaidTrackOfferView;
class SeasonPassRewardTrackView;

/// Moves the page: its entrance, the breathing of the header and the offers, and the rise from level to level.
class SeasonPassMotionController : public Component {
public:
    Task<> PlayEntranceAsync(int reachedLevel, int maximumLevel);
    /// Fills and celebrates each level in turn while the header counts up. The config must outlive the task.
    Task<> PlayProgressAdvanceAsync(const SeasonPassConfigSO& config, SeasonPassProgress previous,
                                    SeasonPassProgress target, std::function<void(int)> levelReached);

    void OnFrame() override;

private:
    Ref<SeasonPassHeaderView> headerView;
    Ref<SeasonPassPaidTrackOfferView> epicOfferView;
    Ref<SeasonPassPaidTrackOfferView> legendaryOfferView;
    Ref<SeasonPassRewardTrackView> trackView;
    FIELDS(headerView, epicOfferView, legendaryOfferView, trackView)

    bool entrancePlaying = false;
};

} // namespace features
