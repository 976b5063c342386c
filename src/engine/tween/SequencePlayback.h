#pragma once

#include "engine/tween/Playback.h"

namespace engine {

/// Plays other tweens at their places on one clock.
class SequencePlayback : public Playback {
public:
    SequencePlayback(Ref<Object> owner, TweenSettings settings);

    void Chain(std::shared_ptr<Playback> step);
    void Group(std::shared_ptr<Playback> step);
    void Insert(double time, std::shared_ptr<Playback> step);
    void Stop() override;

private:
    struct Step {
        double start;
        std::shared_ptr<Playback> playback;
    };

    void Show(int cycle, double time) override;
    void ShowStart() override;
    void PlayTo(double time);
    void RewindTo(double time);

    std::vector<Step> steps; // by start time, then in the order of adding
    double groupStart = 0;
    double shownTime = 0;
    int shownCycle = 0;
    int rewinds = 0; // lets a walk over the steps notice that one of them restarted the sequence
};

} // namespace engine
