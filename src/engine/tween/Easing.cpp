/*
 * Evaluates an authored curve where one is held, and a standard ease otherwise; copies share one
 * immutable curve.
 */
#include "engine/tween/Easing.h"

#include "engine/tween/Curve.h"

namespace engine {

Easing::Easing(const Curve& authored) {
    if (authored.keys.size() < 2) return;
    ease = Ease::Custom;
    curve = std::make_shared<const Curve>(authored);
}

float Easing::Evaluate(float t) const {
    return curve ? curve->Evaluate(t) : engine::Evaluate(ease, t);
}

} // namespace engine
