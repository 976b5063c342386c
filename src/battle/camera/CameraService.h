#pragma once

#include "foundation/Prelude.h"

namespace battle {

ENUM(ECameraState, Normal = 0, TurretDragging = 1, AbilityDragging = 2, Locked = 3)

/// Says what a moving finger means to the camera.
class ICameraService {
public:
    /// Also for an unchanged state.
    Event<ECameraState> OnStateChanged;

    virtual ~ICameraService() = default;
    virtual ECameraState State() const = 0;
    virtual void ChangeState(ECameraState newState) = 0;
};

class CameraService final : public ICameraService {
public:
    ECameraState State() const override { return state; }
    void ChangeState(ECameraState newState) override {
        state = newState;
        OnStateChanged(newState);
    }

private:
    ECameraState state = ECameraState::Normal;
};

} // namespace battle
