#include "menu/shop/roulette/RouletteWheel.h"

#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserProfile.h"
#include "economy/rewards/RewardSystem.h"
#include "menu/frame/bars/HeaderUI.h"
#include "menu/shop/ShopCatalogue.h"

namespace menu {

std::optional<RouletteWheel> RouletteWheel::Load() {
    const ShopSection* section = FindBy(ShopCatalogue::Design().shopElementLists.shopElements,
                                        &ShopSection::SectionType, SectionTypes::Roulette);
    if (!section || section->SectionItems.empty() || section->SectionItems.front().Rewards.empty()) {
        BetterDebug::LogError("[EndlessRoulette] Roulette shop configuration or rewards are missing.");
        return std::nullopt;
    }
    const SectionItem& item = section->SectionItems.front();
    RouletteWheel wheel;
    wheel.rouletteRewards = item.Rewards;
    if (const Price* gems = FindBy(item.prices, &Price::priceType, PriceType::Gem))
        wheel.gemPrice = std::max(0, RoundToInt(gems->cost));
    if (const Price* hours = FindBy(item.prices, &Price::priceType, PriceType::Ad))
        wheel.adCooldownHours = std::max(0.0f, hours->cost);
    return wheel;
}

TimeSpan RouletteWheel::AdCooldownLeft() {
    return CurrentProfile().EndlessRouletteAdCooldownEnd - app::TimeManager::UtcNow();
}

std::optional<RouletteWheel::Prize> RouletteWheel::SpinForGems() const {
    if (Hub().GetCurrencyBalance(CurrencyType::Gem) < gemPrice) return std::nullopt;
    Hub().DecreaseCurrency(gemPrice, CurrencyType::Gem, SinkSourceReason::LuckySpinner);
    return Grant();
}

std::optional<RouletteWheel::Prize> RouletteWheel::SpinForAd() const {
    if (IsAdSpinInCooldown()) return std::nullopt;
    CurrentProfile().EndlessRouletteAdCooldownEnd = app::TimeManager::UtcNow() + AdCooldown();
    return Grant();
}

int RouletteWheel::PickIndex(float roll) const {
    float total = 0;
    for (const Reward& reward : rouletteRewards)
        total += std::max(reward.chance, 0.0f);
    if (total <= 0) {
        BetterDebug::LogWarning("[EndlessRoulette] Reward chances are not positive; using the first reward.");
        return 0;
    }
    float sum = 0;
    for (size_t i = 0; i < rouletteRewards.size(); ++i) {
        sum += std::max(rouletteRewards[i].chance, 0.0f);
        if (total * roll < sum) return int(i);
    }
    return int(rouletteRewards.size()) - 1;
}

RouletteWheel::Prize RouletteWheel::Grant() const {
    const int index = PickIndex(Random::Value());
    Prize prize{.rewardIndex = index, .counters = std::make_shared<CurrencyCaptureSession>(HeaderUI::Find())};
    prize.items = economy::RewardSystem::HandleReward(rouletteRewards[index], false, SinkSourceReason::LuckySpinner);
    Hub().SaveProfile();
    return prize;
}

} // namespace menu
