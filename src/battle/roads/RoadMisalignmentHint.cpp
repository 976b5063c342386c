/*
 * Switches the crosses at the two ends of a road, showing those at the end passed in; null or an
 * unknown end hides both.
 */
#include "battle/roads/RoadMisalignmentHint.h"

namespace battle {

REGISTER_COMPONENT(RoadMisalignmentHint)

void RoadMisalignmentHint::Show(Ref<Transform> endpoint) {
    if (!endpoint) return Hide();
    SetState(endpoint == frontEndpoint, endpoint == backEndpoint);
}

void RoadMisalignmentHint::SetState(bool showFront, bool showBack) {
    if (frontCrosses) frontCrosses->SetActive(showFront);
    if (backCrosses) backCrosses->SetActive(showBack);
}

} // namespace battle
