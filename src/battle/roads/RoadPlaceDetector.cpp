/*
 * Colours the frames and highlights of a held road by the latest verdict and keeps the highlights
 * pulsing. A verdict comes in through UpdateDetection, is narrowed by the optional extra
 * validator, and reaches the renderers only when it differs from the one on show. Verdicts are
 * dropped while the view is inactive, so Enable has to come first once Disable has hidden it.
 */
#include "battle/roads/RoadPlaceDetector.h"

#include "battle/roads/Road.h"
#include "engine/render/world/WorldRenderer.h"
#include "engine/tween/Tweens.h"

namespace battle {

namespace {
constexpr float kShortestPulse = 0.01f;
}

REGISTER_COMPONENT(RoadPlaceDetector)

void RoadPlaceDetector::OnBound() {
    for (const Ref<WorldRenderer>& renderer : placableView->GetComponentsInChildren<WorldRenderer>(true)) {
        if (renderer->Owner()->Name() == "Frame") frames.push_back(renderer);
        if (renderer->Owner()->Name() == "Placemable") highlights.push_back(renderer);
    }
}

bool RoadPlaceDetector::DetectCanPlace() const {
    return roadParent->CanPlace();
}

void RoadPlaceDetector::UpdateDetection(bool canPlace) {
    if (!placableView->IsActive()) return;
    UpdateVisuals(canPlace && (!additionalVisualPlacementValidator || additionalVisualPlacementValidator()));
}

void RoadPlaceDetector::Enable() {
    placableView->SetActive(true);
    // Forgetting the verdict makes the next one repaint, and restart the pulse that Disable
    // stopped, even if it is the same as before.
    lastState.reset();
}

void RoadPlaceDetector::Disable() {
    placableView->SetActive(false);
    placementPulseTween.Stop();
    lastState.reset();
}

void RoadPlaceDetector::SetAdditionalVisualPlacementValidator(std::function<bool()> validator) {
    additionalVisualPlacementValidator = std::move(validator);
    lastState.reset();
    // A road that is being placed no longer looks for a place, and its own cells count as taken.
    if (!roadParent->IsPlaced()) ChechDetect();
}

void RoadPlaceDetector::SetPlacementHighlightColor(Color color) {
    for (const Ref<WorldRenderer>& highlight : highlights)
        highlight->color = color.WithAlpha(highlight->color.a);
}

void RoadPlaceDetector::SetPlacementHighlightAlpha(float alpha) {
    for (const Ref<WorldRenderer>& highlight : highlights)
        highlight->color.a = alpha;
}

void RoadPlaceDetector::UpdateVisuals(bool state) {
    // An empty lastState equals neither true nor false, so the first verdict after a reset always
    // paints.
    if (std::exchange(lastState, state) == state) return;
    const Color color = state ? validPlacementHighlightColor : invalidPlacementHighlightColor;
    for (const Ref<WorldRenderer>& frame : frames)
        frame->color = color;
    SetPlacementHighlightColor(color);
    // A running pulse changes only the alpha, and the recolouring above keeps that alpha, so the
    // colour can change in mid-pulse without a jump.
    if (placementPulseTween.IsAlive()) return;

    // A minimum set above the maximum is lowered to it. With 0.2 and 0.5 the alpha runs from 0.5
    // down to 0.2 and back.
    const float lowest = std::min(placementPulseMinimumAlpha, placementHighlightMaximumAlpha);
    placementPulseTween =
        Tweens::Value(this, placementHighlightMaximumAlpha, lowest, std::max(placementPulseDuration, kShortestPulse),
                      [this](float alpha) { SetPlacementHighlightAlpha(alpha); },
                      {.ease = placementPulseEase,
                       .useUnscaledTime = placementPulseUsesUnscaledTime,
                       .cycles = kEndlessCycles,
                       .cycleMode = CycleMode::Yoyo});
}

} // namespace battle
