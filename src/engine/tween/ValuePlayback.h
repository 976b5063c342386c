#pragma once

#include "engine/tween/Playback.h"

namespace engine {

/// Plays one value: hands its writer the eased factor, 0 at the start value and 1 at the end value.
class ValuePlayback : public Playback {
public:
    /// Without a writer it only waits.
    ValuePlayback(Ref<Object> target, double duration, TweenSettings settings, std::function<void(float)> write);

private:
    void Show(int cycle, double time) override;
    void ShowStart() override;
    float FactorAt(int cycle, float progress) const;
    void Write(float factor);

    std::function<void(float)> write;
};

} // namespace engine
