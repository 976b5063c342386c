#include "features/seasonpass/page/SeasonPassMotionController.h"

#include "features/seasonpass/page/SeasonPassHeaderView.h"
#include "features/seasonpass/page/SeasonPassPaidTrackOfferView.h"
#include "features/seasonpass/track/SeasonPassLevelRowView.h"
#include "features/seasonpass/track/SeasonPassRewardTrackView.h"
#include "features/seasonpass/views/SeasonPassEasing.h"

namespace features {

using namespace SeasonPassEasing;

namespace {

constexpr int kEnteringRows = 5;

} // namespace

REGISTER_COMPONENT(SeasonPassMotionController)

void SeasonPassMotionController::OnFrame() {
    if (entrancePlaying) return;
    headerView->SetArtworkScale(headerAmbientScale + headerPulseAmount * Wave(headerPulseSpeed));
    AnimateOffer(epicOfferView, 0);
    AnimateOffer(legendaryOfferView, legendaryOfferPhaseOffset);
}

void SeasonPassMotionController::AnimateOffer(Ref<SeasonPassPaidTrackOfferView> card, float phase) const {
    const float wobble = Wave(offerPulseSpeed * offerRotationFrequency, phase * offerRotationFrequency);
    card->SetMotion(1 + offerPulseAmount * Wave(offerPulseSpeed, phase), offerRotationAmount * wobble);
}

Task<> SeasonPassMotionController::PrepareOfferEntrance(Ref<SeasonPassPaidTrackOfferView> card, float delay) {
    const auto grow = [this, card](float u) {
        card->SetMotion(LerpUnclamped(offerEntranceStartScale, 1.0f, BackOut(u, entranceOvershoot)));
    };
    grow(0);
    return Animate(offerEntranceDuration, grow, delay);
}

Task<> SeasonPassMotionController::PrepareHeaderEntrance() {
    const auto settle = [this](float u) {
        headerView->SetArtworkScale(
            LerpUnclamped(headerEntranceStartScale, headerAmbientScale, BackOut(u, entranceOvershoot)));
    };
    settle(0);
    return Animate(headerEntranceDuration, settle);
}

Task<> SeasonPassMotionController::PlayEntranceAsync(int reachedLevel, int maximumLevel) {
    entrancePlaying = true;
    const Finally finish([this] { entrancePlaying = false; });

    std::vector<Task<>> motions;
    motions.push_back(PrepareHeaderEntrance());
    motions.push_back(PrepareOfferEntrance(epicOfferView, epicEntranceDelay));
    motions.push_back(PrepareOfferEntrance(legendaryOfferView, legendaryEntranceDelay));
    for (int i = 0; i < kEnteringRows; ++i) {
        const Ref<SeasonPassLevelRowView> row = trackView->RowOf(std::max(reachedLevel, 1) + i);
        if (!row) break;
        row->PrepareEntrance();
        motions.push_back(row->PlayEntranceAsync(rowEntranceDelay + rowEntranceStagger * static_cast<float>(i)));
    }
    co_await trackView->ScrollToProgressAsync(reachedLevel, maximumLevel, false);
    co_await WhenAll(std::move(motions));
}

// NOLINTNEXTLINE(*-reference-coroutine-parameters): design tables last for the whole run.
Task<> SeasonPassMotionController::PlayProgressAdvanceAsync(const SeasonPassConfigSO& config,
                                                            SeasonPassProgress previous, SeasonPassProgress target,
                                                            std::function<void(int)> levelReached) {
    int score = previous.TotalScore;
    for (int level = previous.ReachedLevel + 1; level <= target.ReachedLevel; ++level) {
        const Ref<SeasonPassLevelRowView> row = trackView->RowOf(level);
        if (!row) continue;
        const int threshold = config.GetCumulativeScoreRequired(level);
        const auto countUp = [&](float progress) {
            headerView->SetAnimatedProgress(config, RoundToInt(Lerp(float(score), float(threshold), progress)), level);
        };
        co_await row->PlayUnlockProgressAsync(countUp);
        co_await row->PlayCelebrationAsync();
        score = threshold;
        levelReached(level);
    }
}

} // namespace features
