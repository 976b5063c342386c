#pragma once

#include "tutorial/firstbattle/steps/TutorialStep.h"

namespace battle {
class Road;
}

namespace tutorial {

/// Teaches the road: tap its card, drag it onto the green tile, turn it once, confirm.
class MakePathStep : public TutorialStep {
public:
    Task<> StartSuggestCardTutorialStep3(int offer);

private:
    enum class Stage { Drag, Rotate, Confirm };

    Task<> PresentRoad();
    Task<> SubStep3_InteractivePlacement();
    void Guide(Stage stage);
    void ForceInitialRotation();

    /// The origin lets the road find its own place.
    Vec3 roadPlacementPosition{0};
    Vec3 roadDragStartPosition{4, 0, 2};
    float roadInitialYRotation = 90;
    FIELDS(roadPlacementPosition, roadDragStartPosition, roadInitialYRotation)

    Ref<battle::Road> road;
    Vec3 tile{0};
};

} // namespace tutorial
