#include "engine/ui/layout/Fitters.h"

#include "engine/scene/Registry.h"

namespace engine {

REGISTER_COMPONENT(ContentSizeFitter)
REGISTER_COMPONENT(AspectRatioFitter)

std::optional<float> AspectRatioFitter::SizeAlong(Axis axis) const {
    const RectTransform& rect = GetRectTransform();
    if (aspectRatio <= 0) return std::nullopt;
    if (aspectMode == AspectMode::WidthControlsHeight) {
        return axis == kVertical ? std::optional(rect.Size().x / aspectRatio) : std::nullopt;
    }
    if (aspectMode == AspectMode::HeightControlsWidth) {
        return axis == kHorizontal ? std::optional(rect.Size().y * aspectRatio) : std::nullopt;
    }
    if (!rect.ParentRect()) return std::nullopt;
    const Vec2 room = rect.ParentRect()->Size();
    const auto [inside, around] = std::minmax({room.x / aspectRatio, room.y});
    const float height = aspectMode == AspectMode::FitInParent ? inside : around;
    return axis == kVertical ? height : height * aspectRatio;
}

} // namespace engine
