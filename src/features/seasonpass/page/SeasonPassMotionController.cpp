#include "features/seasonpass/page/SeasonPassMotionController.h"

#include "features/seasonpass/page/SeasonPassHeaderView.h"
#include "features/seasonpass/page/SeasonPassPaidTrackOfferView.h"
#include "features/seasonpass/track/SeasonPassLevelRowView.h"
#include "features/seasonpass/track/SeasonPassRewardTrackView.h"
#include "features/seasonpass/views/SeasonPassEasing.h"

namespace features {

using namespace SeasonPassEasing;

namespace {

constexpr float kHeaderEntranceDuration = 0.58f;
constexpr float kHeaderEntranceStartScale = 1.12f;
constexpr float kOfferEntranceDuration = 0.46f;
constexpr float kOfferEntranceStartScale = 0.72f;
constexpr float kEpicEntranceDelay = 0.10f;
constexpr float kLegendaryEntranceDelay = 0.18f;
constexpr float kRowEntranceDelay = 0.08f;
constexpr float kRowEntranceStagger = 0.055f;
constexpr int kEnteringRows = 5;

constexpr float kHeaderAmbientScale = 1.035f;
constexpr float kHeaderPulseAmount = 0.008f;
constexpr float kHeaderPulseSpeed = 0.62f;
constexpr float kOfferPulseAmount = 0.016f;
constexpr float kOfferPulseSpeed = 2.1f;
constexpr float kOfferRotationAmount = 0.65f;
constexpr float kOfferRotationFrequency = 0.73f;
constexpr float kLegendaryOfferPhaseOffset = 1.7f;

void AnimateOffer(Ref<SeasonPassPaidTrackOfferView> card, float phase) {
    const float wobble = Wave(kOfferPulseSpeed * kOfferRotationFrequency, phase * kOfferRotationFrequency);
    card->SetMotion(1 + kOfferPulseAmount * Wave(kOfferPulseSpeed, phase), kOfferRotationAmount * wobble);
}

// Each of these takes its starting pose now, and gives the motion to await.
Task<> PrepareOfferEntrance(Ref<SeasonPassPaidTrackOfferView> card, float delay) {
    const auto grow = [card](float u) { card->SetMotion(LerpUnclamped(kOfferEntranceStartScale, 1.0f, BackOut(u))); };
    grow(0);
    return Animate(kOfferEntranceDuration, grow, delay);
}

Task<> PrepareHeaderEntrance(Ref<SeasonPassHeaderView> header) {
    const auto settle = [header](float u) {
        header->SetArtworkScale(LerpUnclamped(kHeaderEntranceStartScale, kHeaderAmbientScale, BackOut(u)));
    };
    settle(0);
    return Animate(kHeaderEntranceDuration, settle);
}

} // namespace

REGISTER_COMPONENT(SeasonPassMotionController)

void SeasonPassMotionController::OnFrame() {
    if (entrancePlaying) return;
    headerView->SetArtworkScale(kHeaderAmbientScale + kHeaderPulseAmount * Wave(kHeaderPulseSpeed));
    AnimateOffer(epicOfferView, 0);
    AnimateOffer(legendaryOfferView, kLegendaryOfferPhaseOffset);
}

Task<> SeasonPassMotionController::PlayEntranceAsync(int reachedLevel, int maximumLevel) {
    entrancePlaying = true;
    const Finally finish([this] { entrancePlaying = false; });

    std::vector<Task<>> motions;
    motions.push_back(PrepareHeaderEntrance(headerView));
    motions.push_back(PrepareOfferEntrance(epicOfferView, kEpicEntranceDelay));
    motions.push_back(PrepareOfferEntrance(legendaryOfferView, kLegendaryEntranceDelay));
    for (int i = 0; i < kEnteringRows; ++i) {
        const Ref<SeasonPassLevelRowView> row = trackView->RowOf(std::max(reachedLevel, 1) + i);
        if (!row) break;
        row->PrepareEntrance();
        motions.push_back(row->PlayEntranceAsync(kRowEntranceDelay + kRowEntranceStagger * static_cast<float>(i)));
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
