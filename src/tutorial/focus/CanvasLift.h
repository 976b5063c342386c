#pragma once

#include "engine/core/Ref.h"
#include "foundation/Prelude.h"

namespace engine {
class Canvas;
class RectTransform;
} // namespace engine

namespace tutorial {

/// Lifts one control at a time above a dimmer, for drawing and for touches.
class CanvasLift {
public:
    /// To just above the dimmer's root canvas, and at least to `lowestOrder`. False when either is missing.
    bool Elevate(Ref<RectTransform> target, Ref<RectTransform> dimmer, int lowestOrder = 0);
    /// A canvas that had to be added stays for the next time; without an order of its own it changes nothing.
    void Restore();

private:
    Ref<Canvas> canvas;
    bool wasEnabled = false;
    bool overrodeSorting = false;
    bool receivedTouches = false;
    int sortingOrder = 0;
};

} // namespace tutorial
