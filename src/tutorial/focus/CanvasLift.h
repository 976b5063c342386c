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
    bool ElevateFocusedTarget(Ref<RectTransform> target, Ref<RectTransform> dimmer, int lowestOrder = 0);
    /// A canvas that had to be added stays for the next time; without an order of its own it changes nothing.
    void RestoreFocusedTarget();

private:
    Ref<Canvas> _focusedTargetCanvas;
    bool _targetCanvasWasEnabled = false;
    bool _targetCanvasOverrodeSorting = false;
    bool _targetRaycasterWasEnabled = false;
    int _targetCanvasSortingOrder = 0;
};

} // namespace tutorial
