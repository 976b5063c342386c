#pragma once

#include "engine/tween/Playback.h"

namespace engine {

/// Plays one value: hands its writer the eased factor, 0 at the start value and 1 at the end value.
class ValuePlayback : public Playback {
public:
    using Playback::Playback;

private:
    void Show(int cycle, double time) override;
    void ShowStart() override;
    float FactorAt(int cycle, float progress) const;
    void Write(float factor);
    virtual void CallWriter(float factor) = 0;
};

/// Holds its writer in place, so that a tween is one allocation.
template <class Writer>
class WriterPlayback final : public ValuePlayback {
public:
    WriterPlayback(Ref<Object> target, double duration, TweenSettings settings, Writer writer)
        : ValuePlayback(target, duration, std::move(settings)), writer(std::move(writer)) {}

private:
    void CallWriter(float factor) override { writer(factor); }

    Writer writer;
};

} // namespace engine
