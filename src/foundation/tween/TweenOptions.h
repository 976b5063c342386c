#pragma once

#include "engine/tween/Curve.h"
#include "engine/tween/TweenSettings.h"

namespace foundation {

/// An operation's ease, and the form in which it was given: a few operations treat a plain `Ease` and an easing (a
/// motion preset or a curve) differently.
struct EaseChoice {
    enum class Form { NotGiven, Plain, Easing };

    EaseChoice() = default;
    EaseChoice(engine::Ease ease) : easing(ease), form(Form::Plain) {}
    EaseChoice(engine::Easing easing) : easing(std::move(easing)), form(Form::Easing) {}
    EaseChoice(const engine::Curve& curve) : easing(curve), form(Form::Easing) {}

    engine::Easing easing;
    Form form = Form::NotGiven;
};

/// Everything that is optional about a tween. Name the members, in this order:
/// `{.ease = Ease::OutBack, .delay = 0.1f, .useUnscaledTime = true}`.
struct TweenOptions {
    /// For a punch or shake, the ease of each swing.
    EaseChoice ease = {};
    float delay = 0;
    /// Real time, whatever the game speed.
    bool useUnscaledTime = false;
    /// 0 counts as 1; -1 never ends.
    int cycles = 1;
    engine::CycleMode cycleMode = engine::CycleMode::Restart;

    /// Shakes only: about how many swings fall in the duration. A punch always swings ten times a second.
    int vibrato = 10;
    /// `DOValue` and `DOAnchorPos` only: write whole numbers.
    bool snapping = false;
    /// `DOValue` only: let the slider raise its change event.
    bool notify = true;

    engine::TweenSettings Settings(engine::Ease unlessGiven = engine::Ease::Default) const {
        const bool given = ease.form != EaseChoice::Form::NotGiven;
        return {given ? ease.easing : unlessGiven, delay, useUnscaledTime, cycles, cycleMode};
    }
};

ENUM(LoopType, Restart = 0, Yoyo = 1, Incremental = 2)
ENUM(RotateMode, Fast = 0, FastBeyond360 = 1, WorldAxisAdd = 2, LocalAxisAdd = 3)
ENUM(PathType, Linear = 0, CatmullRom = 1)

enum class AxisConstraint { None = 0, X = 1, Y = 2, Z = 4, All = 7 };

constexpr AxisConstraint operator|(AxisConstraint a, AxisConstraint b) {
    return static_cast<AxisConstraint>(static_cast<int>(a) | static_cast<int>(b));
}

} // namespace foundation
