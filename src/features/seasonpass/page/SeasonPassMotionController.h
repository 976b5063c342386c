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
    void AnimateOffer(Ref<SeasonPassPaidTrackOfferView> card, float phase) const;
    // Each of these takes its starting pose now, and gives the motion to await.
    Task<> PrepareOfferEntrance(Ref<SeasonPassPaidTrackOfferView> card, float delay);
    Task<> PrepareHeaderEntrance();

    Ref<SeasonPassHeaderView> headerView;
    Ref<SeasonPassPaidTrackOfferView> epicOfferView;
    Ref<SeasonPassPaidTrackOfferView> legendaryOfferView;
    Ref<SeasonPassRewardTrackView> trackView;

    float headerEntranceDuration = 0.58f;
    float headerEntranceStartScale = 1.12f;
    float offerEntranceDuration = 0.46f;
    float offerEntranceStartScale = 0.72f;
    float epicEntranceDelay = 0.10f;
    float legendaryEntranceDelay = 0.18f;
    float rowEntranceDelay = 0.08f;
    float rowEntranceStagger = 0.055f;
    float entranceOvershoot = 1.70158f;
    float headerAmbientScale = 1.035f;
    float headerPulseAmount = 0.008f;
    float headerPulseSpeed = 0.62f;
    float offerPulseAmount = 0.016f;
    float offerPulseSpeed = 2.1f;
    float offerRotationAmount = 0.65f;
    float offerRotationFrequency = 0.73f;
    float legendaryOfferPhaseOffset = 1.7f;
    FIELDS(headerView, epicOfferView, legendaryOfferView, trackView, headerEntranceDuration, headerEntranceStartScale,
           offerEntranceDuration, offerEntranceStartScale, epicEntranceDelay, legendaryEntranceDelay, rowEntranceDelay,
           rowEntranceStagger, entranceOvershoot, headerAmbientScale, headerPulseAmount, headerPulseSpeed,
           offerPulseAmount, offerPulseSpeed, offerRotationAmount, offerRotationFrequency, legendaryOfferPhaseOffset)

    bool entrancePlaying = false;
};

} // namespace features
