/*
 * Places a tail on the edge of its parent bubble and turns it towards a point, given once through
 * PointAt or taken from the subject's centre each late frame. Both ways end in Reach, which works
 * in the bubble's own space.
 */
#include "foundation/ui/widgets/BubbleTail.h"

#include "engine/ui/RectTransform.h"

namespace foundation {

REGISTER_COMPONENT(BubbleTail)

void BubbleTail::PointAt(Ref<SceneObject> bubble, Vec2 point) {
    if (const Ref<BubbleTail> tail = bubble->GetComponentInChildren<BubbleTail>(true)) tail->Reach(point);
}

void BubbleTail::OnLateFrame() {
    if (!subject) return;
    const Ref<RectTransform> bubble = RectTransform::Of(Owner())->ParentRect();
    Reach(Vec2(bubble->InverseTransformPoint(subject->TransformPoint({subject->GetRect().Center(), 0}))));
}

void BubbleTail::Reach(Vec2 point) {
    const Ref<RectTransform> own = RectTransform::Of(Owner());
    const Rect& bubble = own->ParentRect()->GetRect();
    // Above 0 on an axis means that the point lies outside the bubble there; the larger value
    // picks the edge.
    const Vec2 beyond = glm::abs(point - bubble.Center()) - bubble.Size() / 2.0f;
    SetActive(std::max(beyond.x, beyond.y) > 0);
    if (!IsActive()) return;

    const bool isSideways = beyond.x > beyond.y;
    // Capped at half the size, so the clamp range cannot turn over: a bubble 100 high uses 50, not
    // 66.
    const Vec2 corner = glm::min(Vec2(margin), bubble.Size() / 2.0f);
    const Vec2 place = isSideways ? Vec2(point.x < bubble.Center().x ? bubble.Min().x : bubble.Max().x,
                                         std::clamp(point.y, bubble.Min().y + corner.y, bubble.Max().y - corner.y))
                                  : Vec2(std::clamp(point.x, bubble.Min().x + corner.x, bubble.Max().x - corner.x),
                                         point.y < bubble.Center().y ? bubble.Min().y : bubble.Max().y);
    const Vec2 outwards = isSideways ? Vec2(point.x - place.x, 0) : Vec2(0, point.y - place.y);
    own->SetLocalPosition(Vec3(place, 0));
    // Down is 0 degrees, right 90 and up 180.
    own->SetLocalEulerAngles({0, 0, glm::degrees(std::atan2(outwards.x, -outwards.y))});
}

} // namespace foundation
