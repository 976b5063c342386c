#include "engine/ui/layout/LinearLayout.h"

#include "engine/scene/Registry.h"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(LinearLayout)
REGISTER_COMPONENT(HorizontalLayout)
REGISTER_COMPONENT(VerticalLayout)

namespace {

void Accumulate(SizeRequest& total, const SizeRequest& request) {
    total.min += request.min;
    total.preferred += request.preferred;
    total.flexible += request.flexible;
}

float ShareOf(const SizeRequest& request, const SizeRequest& total, float room) {
    if (room < total.preferred)
        return Lerp(request.min, request.preferred, InverseLerp(total.min, total.preferred, room));
    if (total.flexible <= 0) return request.preferred;
    return request.preferred + (room - total.preferred) * request.flexible / total.flexible;
}

} // namespace

float LinearLayout::TotalSpacing(std::size_t childCount) const {
    return childCount > 1 ? spacing * float(childCount - 1) : 0;
}

SizeRequest LinearLayout::Measure(Axis axis) const {
    const std::vector<RectTransform*> children = ArrangedChildren();
    SizeRequest total;
    for (const RectTransform* child : children) {
        const SizeRequest request = Layout::Measure(*child, axis);
        if (axis == direction) {
            Accumulate(total, request);
        } else {
            total.min = std::max(total.min, request.min);
            total.preferred = std::max(total.preferred, request.preferred);
        }
    }
    const float extra = Padding().Total()[axis] + (axis == direction ? TotalSpacing(children.size()) : 0);
    return {total.min + extra, total.preferred + extra};
}

void LinearLayout::Arrange(Axis axis) {
    if (axis == direction) return ArrangeAlong();
    ArrangeAcross(axis);
}

void LinearLayout::ArrangeAlong() {
    std::vector<RectTransform*> children = ArrangedChildren();
    if (reverse) std::ranges::reverse(children);
    std::vector<SizeRequest> requests;
    SizeRequest total;
    for (const RectTransform* child : children) {
        requests.push_back(child->Flex() > 0 ? SizeRequest{0, 0, child->Flex()} : Layout::Measure(*child, direction));
        Accumulate(total, requests.back());
    }

    const float gaps = TotalSpacing(children.size());
    const float room = InnerSize(direction) - gaps;
    float start = AlignedStart(direction, gaps + ShareOf(total, total, room));
    for (std::size_t i = 0; i < children.size(); ++i) {
        const float length = ShareOf(requests[i], total, room);
        children[i]->DriveSpan(direction, start, length);
        start += length + spacing;
    }
}

void LinearLayout::ArrangeAcross(Axis axis) {
    for (RectTransform* child : ArrangedChildren()) {
        const SizeRequest request = Layout::Measure(*child, axis);
        const bool stretches = !request.isFixed && (stretchChildren || request.flexible > 0);
        const float fitted = std::max(request.min, std::min(request.preferred, InnerSize(axis)));
        const float length = stretches ? InnerSize(axis) : fitted;
        child->DriveSpan(axis, AlignedStart(axis, length), length);
    }
}

} // namespace engine
