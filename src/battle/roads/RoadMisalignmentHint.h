#pragma once

#include "foundation/Prelude.h"

namespace battle {

/// Crosses out the end of a held road that does not fit the path.
class RoadMisalignmentHint : public Component {
public:
    void Show(Ref<Transform> endpoint);
    void Hide() { SetState(false, false); }
    void SetState(bool showFront, bool showBack);
    void OnDisabled() override { Hide(); }

private:
    OptionalRef<Transform> frontEndpoint, backEndpoint;
    OptionalRef<SceneObject> frontCrosses, backCrosses;
    FIELDS(frontEndpoint, frontCrosses, backEndpoint, backCrosses)
};

} // namespace battle
