/*
 * Holds the drag settings and the record in which they travel as a remote value, with conversions
 * both ways. SetData replaces all three settings at once, so a remote record is never merged with
 * the values in force.
 */
#pragma once

#include "engine/tween/Ease.h"
#include "foundation/Prelude.h"

namespace data {

struct DragConfig;

/// The remote value "drag_config".
struct DragConfigDTO {
    float movementDuration = 0.0f;
    // The number of an Ease value; reordering that enum would change what a stored number selects.
    int movementEase = 0;
    float jumpCenterThreshHold = 0.0f;
    FIELDS(movementDuration, movementEase, jumpCenterThreshHold)

    static DragConfigDTO From(const DragConfig& config);
    void ApplyTo(DragConfig& config) const;
};

/// How a dragged card item follows the finger.
struct DragConfig {
    float _movementDuration = 1.5f;
    Ease _movementEase = Ease::OutCirc;
    float _jumpCenterThreshHold = 1.5f;
    FIELDS(_movementDuration, _movementEase, _jumpCenterThreshHold)

    void SetData(const DragConfigDTO& data) {
        *this = {data.movementDuration, static_cast<Ease>(data.movementEase), data.jumpCenterThreshHold};
    }
};

// Defined down here because it needs the full DragConfig. The values are matched by position, so
// their order must follow the fields.
inline DragConfigDTO DragConfigDTO::From(const DragConfig& config) {
    return {config._movementDuration, static_cast<int>(config._movementEase), config._jumpCenterThreshHold};
}

inline void DragConfigDTO::ApplyTo(DragConfig& config) const {
    config.SetData(*this);
}

} // namespace data
