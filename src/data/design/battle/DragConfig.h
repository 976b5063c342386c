#pragma once

#include "engine/tween/Ease.h"
#include "foundation/Prelude.h"

namespace data {

/// The remote value "drag_config".
struct DragConfigDTO {
    float movementDuration = 0.0f;
    int movementEase = 0;
    float jumpCenterThreshHold = 0.0f;
    FIELDS(movementDuration, movementEase, jumpCenterThreshHold)
};

/// How a dragged card item follows the finger.
struct DragConfig {
    float movementDuration = 1.5f;
    Ease movementEase = Ease::OutCirc;
    float jumpCenterThreshHold = 1.5f;
    FIELDS(movementDuration, movementEase, jumpCenterThreshHold)

    void SetData(const DragConfigDTO& data) {
        *this = {data.movementDuration, static_cast<Ease>(data.movementEase), data.jumpCenterThreshHold};
    }
};

} // namespace data
