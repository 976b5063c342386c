#pragma once

#include "engine/ui/RectTransform.h"

namespace engine {

/// What a rectangle asks of the layout that it is in, along one axis.
struct SizeRequest {
    float min = 0;
    float preferred = 0;
    /// Its weight in sharing out spare room.
    float flexible = 0;
    /// False where it has no size of its own, and so takes the whole breadth of a row or column.
    bool isFixed = false;
};

/// Works out the sizes and places that depend on content. Only what was marked is visited: all widths first, then
/// all heights, since a wrapped text's height follows from its width.
class Layout {
public:
    static void MarkForRebuild(Ref<RectTransform> rect);
    /// Settles this rectangle now, with everything else that is waiting.
    static void RebuildNow(Ref<RectTransform> rect);
    static void RebuildMarked();

    static SizeRequest Measure(const RectTransform& rect, Axis axis);
    /// Whether its parent's layout places it, when it is active.
    static bool IsArrangedByParent(const RectTransform& rect);
};

} // namespace engine
