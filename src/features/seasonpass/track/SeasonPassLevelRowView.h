/*
 * Declares a row that is bound to a level first and animated afterwards. For an entrance,
 * PrepareEntrance puts the row in its invisible, shrunken first state, and PlayEntranceAsync
 * brings it to rest after a delay. For an unlock, PlayUnlockProgressAsync fills the row and
 * PlayCelebrationAsync sets off the sparks; the row does not chain the two, so the caller orders
 * them.
 */
#pragma once

#include "features/seasonpass/track/SeasonPassTrackBinding.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Text;
} // namespace engine

namespace features {

class SeasonPassLevelCelebrationView;
class SeasonPassRewardSlotView;

/// One level of the reward track: its marker on the progress line, and a lane with a reward for each track.
class SeasonPassLevelRowView : public Component {
public:
    /// A level that the table lacks hides the row.
    void Bind(const SeasonPassTrackBinding& binding, int level);
    // Without this the row would stand at full size and alpha during the delay, since
    // PlayEntranceAsync draws nothing until that is over.
    void PrepareEntrance() { ShowEntrance(0); }
    Task<> PlayEntranceAsync(float delay);
    /// Fills the row from the top, and reports how far it has come.
    Task<> PlayUnlockProgressAsync(std::function<void(float)> progress);
    Task<> PlayCelebrationAsync();

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    // One track's side of the row; the reached colour serves both the background and the unlock
    // fill.
    struct Lane {
        SeasonPassTrack track = SeasonPassTrack::Free;
        Ref<Image> background;
        Ref<Image> progressFill;
        Ref<SeasonPassRewardSlotView> reward;
        Color reached;
        FIELDS(track, background, progressFill, reward, reached)
    };

    void ShowReached(bool reached);
    void ShowCurrentStep(bool isCurrent);
    void ShowEntrance(float progress);
    void ShowUnlock(float progress);
    void SetProgressReveal(float amount);
    void MoveBoundaryDown(float distance);

    Ref<Text> levelText;
    Ref<CanvasGroup> canvasGroup;
    Ref<SceneObject> reachedMarker;
    std::vector<Lane> lanes;
    Ref<Image> progressLine;
    Ref<Image> progressLineFill;
    Ref<Image> progressBoundary;
    Ref<Image> levelMarker;
    Ref<SeasonPassLevelCelebrationView> celebration;
    Ref<SceneObject> currentStepMarker;
    Ref<Button> unlockNowButton;
    Color lockedLane{0.035f, 0.12f, 0.15f, 1};
    Color reachedPath{1, 0.68f, 0.02f, 1};
    Color lockedPath{0.22f, 0.33f, 0.38f, 1};
    Color lockedLevelMarker{0.65f, 0.68f, 0.70f, 1};

    /// How much taller the row is while it offers to unlock its level.
    float currentStepRoom = 66;
    float boundaryRevealDuration = 0.35f;
    // Also the lowest width in the reveal, so the bar does not start at a scale of 0.
    float boundaryInitialScale = 0.01f;
    float boundaryBaseAlpha = 0.82f;
    float boundaryPulseSpeed = 4.5f;
    float boundaryPulseAmount = 0.18f;
    float currentMarkerPulseSpeed = 4.8f;
    float currentMarkerPulseAmount = 0.045f;
    float unlockDuration = 1.05f;
    float entranceDuration = 0.42f;
    float entranceStartScale = 0.9f;
    float entranceOvershoot = 1.70158f;
    float entranceAlphaMultiplier = 1.7f;
    float reachedMarkerRevealStart = 0.82f;
    float reachedMarkerPunchAmount = 0.22f;
    FIELDS(levelText, canvasGroup, reachedMarker, lanes, progressLine, progressLineFill, progressBoundary, levelMarker,
           celebration, currentStepMarker, unlockNowButton, lockedLane, reachedPath, lockedPath, lockedLevelMarker,
           currentStepRoom, boundaryRevealDuration, boundaryInitialScale, boundaryBaseAlpha, boundaryPulseSpeed,
           boundaryPulseAmount, currentMarkerPulseSpeed, currentMarkerPulseAmount, unlockDuration, entranceDuration,
           entranceStartScale, entranceOvershoot, entranceAlphaMultiplier, reachedMarkerRevealStart,
           reachedMarkerPunchAmount)

    float restingHeight = 0;
    // Set while this row is the next level to unlock; OnFrame pulses only then.
    bool progressBoundaryActive = false;
    // Turns away a second unlock at the same time, and keeps Bind from moving the boundary and
    // OnFrame from pulsing it.
    bool unlockAnimationActive = false;
    double progressBoundaryStartedAt = 0;
    // Read once at creation; each move is measured from here, so repeated moves do not add up.
    Vec2 progressBoundaryBasePosition{0};
    std::function<void()> unlockNowRequested;
};

} // namespace features
