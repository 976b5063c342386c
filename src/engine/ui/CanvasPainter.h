#pragma once

#include "engine/ui/CanvasGroup.h"

namespace engine {

class DrawList;
class Mask;

/// Walks a canvas from back to front and has its graphics add themselves to a draw list.
class CanvasPainter {
public:
    explicit CanvasPainter(DrawList& list) : list(list) {}

    /// Leaves out the canvases inside it that have an order of their own.
    void Paint(const Canvas& canvas);

private:
    /// What an object inherits from those above it.
    struct State {
        CanvasGroup::Effect effect;
        /// The shrinking of the pressed controls around it, in the world's space.
        std::optional<Mat4> press;
        /// On the screen, the pixels that can still show.
        std::optional<Rect> visible;
    };

    static void Inherit(const RectTransform& rect, State& state);
    void PaintTree(const RectTransform& rect, State state);
    void PaintMasked(const RectTransform& rect, const Mask& mask, State state);
    void PaintGraphics(const RectTransform& rect, const State& state);
    void PaintChildren(const RectTransform& rect, const State& state);
    void UseSpaceOf(const RectTransform& rect, const State& state);

    DrawList& list;
};

} // namespace engine
