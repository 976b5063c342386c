#pragma once

#include "engine/ui/RectTransform.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "foundation/Prelude.h"

namespace menu {

/// Cuts holes into the backdrop of a swap, through which the deck's cards can be touched.
class SwapCancelRaycastFilter : public Component, public IRaycastFilter {
public:
    void SetPassThroughTargets(std::vector<Ref<RectTransform>> targets) { _passThroughTargets = std::move(targets); }
    void ClearPassThroughTargets() { _passThroughTargets.clear(); }
    bool IsRaycastLocationValid(Vec2 screenPoint) const override;

private:
    std::vector<Ref<RectTransform>> _passThroughTargets;
};

} // namespace menu
