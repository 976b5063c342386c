/*
 * Computes the standard eases from ten "in" shapes. The position of an ease in the enum selects
 * both its family and its variant, so the enum, the table of families and the variant count must
 * change together.
 */
#include "engine/tween/Ease.h"

#include "engine/core/Math.h"

#include <array>
#include <cmath>

namespace engine {
namespace {

constexpr float kBackOvershoot = 1.70158f;
constexpr float kInOutBackOvershoot = kBackOvershoot * 1.525f;
constexpr int kVariants = 3; // in, out, in-out

// Each family is written once, as its "in" shape; the "out" and "in-out" shapes mirror it.
using Shape = float (*)(float);

float Sine(float t) {
    return 1 - std::cos(t * kPi / 2);
}

template <int Exponent>
float Power(float t) {
    float result = t;
    for (int i = 1; i < Exponent; ++i)
        result *= t;
    return result;
}

float Expo(float t) {
    // At t = 0 this is 2^-10, about 0.001, and not 0; Evaluate answers the ends itself, so the
    // shape is not asked there.
    return std::exp2(10 * t - 10);
}

float Circ(float t) {
    return 1 - std::sqrt(1 - t * t);
}

float Elastic(float t) {
    constexpr float kPeriod = 0.3f;
    return Expo(t) * std::cos((1 - t) * 2 * kPi / kPeriod);
}

// Negative while t is below amount / (amount + 1), about 0.63 for the plain overshoot, and 1 at t
// = 1.
float Overshoot(float t, float amount) {
    return t * t * ((amount + 1) * t - amount);
}

float Back(float t) {
    return Overshoot(t, kBackOvershoot);
}

float WideBack(float t) {
    return Overshoot(t, kInOutBackOvershoot);
}

/// Four parabolic arcs, each a quarter as high as the next.
float Bounce(float t) {
    constexpr float kSpan = 2.75f;
    const float x = (1 - t) * kSpan;
    // Neighbouring arcs meet at height 0, at x = 1, 2 and 2.5, and the last one lands at 2.75.
    const auto arc = [x](float centre, float height) { return height - (x - centre) * (x - centre); };
    if (x < 1) return arc(0, 1);
    if (x < 2) return arc(1.5f, 1 / 4.0f);
    if (x < 2.5f) return arc(2.25f, 1 / 16.0f);
    return arc(2.625f, 1 / 64.0f);
}

constexpr std::array<Shape, 10> kFamilies = {Sine, Power<2>, Power<3>, Power<4>, Power<5>,
                                             Expo, Circ,     Elastic,  Back,     Bounce};

} // namespace

float Evaluate(Ease ease, float t) {
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    if (ease == Ease::Linear) return t;
    // Default, Custom and values outside the enum end up here.
    if (ease < Ease::InSine || ease > Ease::InOutBounce) ease = Ease::OutQuad;

    // InOutCubic has index 8: 8 / 3 gives family 2, Power<3>, and 8 % 3 gives variant 2, in-out.
    const int index = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    const Shape in = ease == Ease::InOutBack ? WideBack : kFamilies[index / kVariants];
    switch (index % kVariants) {
    case 0:
        return in(t);
    case 1:
        return 1 - in(1 - t);
    default:
        // Each half is the shape at half size, the second one turned around: InOutQuad gives 0.125
        // at 0.25 and 0.875 at 0.75.
        return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
    }
}

} // namespace engine
