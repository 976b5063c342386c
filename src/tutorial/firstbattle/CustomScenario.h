#pragma once

#include "battle/cards/DrawCardSystem.h"
#include "foundation/Prelude.h"

namespace tutorial {

/// Replaces the first offers of the tutorial's battle by fixed hands.
class CustomScenario : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnDrawn(battle::CardKeys& cards);

    Ref<battle::DrawCardSystem> drawCardSystem;
    FIELDS(drawCardSystem)
};

} // namespace tutorial
