/*
 * Rejects a touch inside any active target, so that it can reach the card there; without targets,
 * every point belongs to the backdrop.
 */
#include "menu/cards/collection/deck/SwapCancelRaycastFilter.h"

#include <algorithm>

namespace menu {

REGISTER_COMPONENT(SwapCancelRaycastFilter)

bool SwapCancelRaycastFilter::IsRaycastLocationValid(Vec2 screenPoint) const {
    return std::ranges::none_of(_passThroughTargets, [&](const Ref<RectTransform>& target) {
        return target && target->Owner()->IsActive() && target->ContainsScreenPoint(screenPoint);
    });
}

} // namespace menu
