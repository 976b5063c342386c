#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"
#include "foundation/tween/UIMotion.h"

namespace battle {

/// Pops an object in whenever it is shown; the items of a list follow each other by their `order`.
class EnableAnimation : public Component {
public:
    void OnEnabled() override;

private:
    int order = 0;
    float duration = UIMotion::EnterDuration();
    float delayBetweenItems = UIMotion::MicroDuration();
    FIELDS(order, duration, delayBetweenItems)

    Tween _enableTween;
};

} // namespace battle
