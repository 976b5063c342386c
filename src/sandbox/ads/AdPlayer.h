#pragma once

#include "engine/core/Ref.h"
#include "sandbox/StandIn.h"

namespace sandbox {

class AdScreen;

/// Plays the sandbox's one ad for either network. It counts down in real time and can be closed at any moment; a
/// rewarded ad that is closed early earns nothing.
class AdPlayer : public platform::Pollable {
public:
    static constexpr double kRewardedSeconds = 5;
    static constexpr double kInterstitialSeconds = 3;

    void Play(bool rewarded, std::function<void(bool rewardEarned)> closed);
    bool IsPlaying() const { return bool(onClosed); }
    double Duration() const { return isRewarded ? kRewardedSeconds : kInterstitialSeconds; }
    double SecondsLeft() const { return secondsLeft; }
    void Close();

    void Poll() override;

private:
    std::function<void(bool)> onClosed;
    engine::Ref<AdScreen> screen;
    bool isRewarded = false;
    double secondsLeft = 0;
};

} // namespace sandbox
