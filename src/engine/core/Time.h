#pragma once

#include "engine/core/DateTime.h"

#include <cstdint>

namespace engine {

/// Game time follows the game speed; real time does not. Seen time is real time of which the player saw something: a
/// frame that hung counts for little. It tells how soon a touch follows on what has come up.
enum class Clock { Game, Real, Seen };

/// The frame's clocks and the device's date. All but the date stand still within a frame.
class Time {
public:
    static constexpr float kFixedStep = 0.02f;

    /// The game seconds of this frame, or of this fixed step inside one.
    static float Delta() { return state.inFixedStep ? kFixedStep : state.delta; }
    static float RealDelta() { return state.realDelta; }
    static float Delta(Clock clock);
    /// Seconds since the engine started.
    static double Now() { return state.now; }
    static double RealNow() { return state.realNow; }
    static double Now(Clock clock);
    static int64_t Frame() { return state.frame; }
    static float Scale() { return state.scale; }
    /// The game speed; it takes effect with the next frame.
    static void SetScale(float scale);

    static DateTime DeviceUtcNow();
    static DateTime DeviceLocalNow() { return DeviceUtcNow().ToLocal(); }
    static TimeSpan LocalOffset();

    /// Under the virtual clock the date moves only with the frames, and the time zone is UTC.
    static bool IsVirtual() { return state.isVirtual; }
    /// Turns the virtual clock on, or sets it.
    static void SetVirtualDate(DateTime utc);

private:
    friend class Engine;
    static void Reset();
    static void Advance(float realSeconds);
    static bool BeginFixedStep();

    struct State {
        double now, realNow, seenNow, fixedNow;
        float delta, realDelta, seenDelta, scale;
        int64_t frame, virtualTicks;
        bool inFixedStep, isVirtual;
    };
    static State state;
};

} // namespace engine
