#pragma once

#include "data/rewards/RewardItemDTO.h"
#include "foundation/Prelude.h"
#include "menu/frame/bars/CurrencyCaptureSession.h"

namespace menu {

/// The rules of the shop's roulette: its rewards, its two prices and the draw.
class RouletteWheel {
public:
    static constexpr float DefaultAdCooldownHours = 13;

    struct Prize {
        /// Into `Rewards`.
        int rewardIndex = 0;
        RewardItems items = {};
        /// Keep the header from giving the prize away until this is dropped.
        std::shared_ptr<CurrencyCaptureSession> counters = {};
    };

    /// Nothing, with an error, when the shop's design has no wheel.
    static std::optional<RouletteWheel> Load();

    const std::vector<Reward>& Rewards() const { return rouletteRewards; }
    int GemPrice() const { return gemPrice; }
    TimeSpan AdCooldown() const { return TimeSpan::FromHours(adCooldownHours); }
    /// Not positive while the ad spin is ready.
    static TimeSpan AdCooldownLeft();
    static bool IsAdSpinInCooldown() { return AdCooldownLeft() > TimeSpan{}; }

    // A spin is paid, drawn, granted and saved in one step; the strip only shows it. One that is refused costs nothing.
    std::optional<Prize> SpinForGems() const;
    std::optional<Prize> SpinForAd() const;
    /// The reward that a roll from 0 to 1 lands on.
    int PickIndex(float roll) const;

private:
    Prize Grant() const;

    std::vector<Reward> rouletteRewards;
    int gemPrice = 0;
    float adCooldownHours = DefaultAdCooldownHours;
};

} // namespace menu
