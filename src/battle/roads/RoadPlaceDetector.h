#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class WorldRenderer;
}

namespace battle {

class Road;

/// Shows whether a held road may be dropped where it is: a frame and a pulsing highlight on each cell, green or red.
/// They are found in its view by the names "Frame" and "Placemable".
class RoadPlaceDetector : public Component {
public:
    void UpdateDetection(bool canPlace);
    void ChechDetect() { UpdateDetection(DetectCanPlace()); }
    bool DetectCanPlace() const;
    void Enable();
    void Disable();
    /// A further condition for looking valid; it does not change what may be placed.
    void SetAdditionalVisualPlacementValidator(std::function<bool()> validator);
    void ClearAdditionalVisualPlacementValidator() { SetAdditionalVisualPlacementValidator({}); }
    void SetPlacementHighlightColor(Color color);
    void SetPlacementHighlightAlpha(float alpha);
    /// The verdict on show, if any.
    std::optional<bool> LastState() const { return lastState; }

    void OnBound() override;
    void OnDisabled() override { placementPulseTween.Stop(); }

private:
    void UpdateVisuals(bool state);

    Ref<SceneObject> placableView;
    Ref<Road> roadParent;
    Color validPlacementHighlightColor = Color::Green();
    Color invalidPlacementHighlightColor = Color::Red();
    float placementPulseDuration = 0.5f;
    float placementPulseMinimumAlpha = 0.2f;
    float placementHighlightMaximumAlpha = 0.5f;
    Ease placementPulseEase = Ease::InOutSine;
    bool placementPulseUsesUnscaledTime = true;
    FIELDS(placableView, roadParent, validPlacementHighlightColor, invalidPlacementHighlightColor,
           placementPulseDuration, placementPulseMinimumAlpha, placementHighlightMaximumAlpha, placementPulseEase,
           placementPulseUsesUnscaledTime)

    std::vector<Ref<WorldRenderer>> frames;
    std::vector<Ref<WorldRenderer>> highlights;
    std::optional<bool> lastState;
    Tween placementPulseTween;
    std::function<bool()> additionalVisualPlacementValidator;
};

} // namespace battle
