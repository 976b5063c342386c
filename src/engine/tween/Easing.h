#pragma once

#include "engine/tween/Ease.h"

#include <memory>

namespace engine {

struct Curve;

/// A standard ease or an authored curve from 0..1 to 0..1. Cheap to copy.
class Easing {
public:
    Easing(Ease ease = Ease::Default) : ease(ease) {}
    /// A curve with fewer than two keys counts as the default ease.
    Easing(const Curve& curve);

    /// `Ease::Custom` for a curve.
    Ease StandardEase() const { return ease; }
    float Evaluate(float t) const;

private:
    Ease ease = Ease::Default;
    std::shared_ptr<const Curve> curve;
};

} // namespace engine
