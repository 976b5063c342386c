#include "menu/chests/opening/ChestSettlement.h"

#include "battle/ui/rewards/UIParticleCollectableManager.h"
#include "menu/frame/bars/HeaderUI.h"
#include "menu/frame/bars/RewardPresentationCoordinator.h"

#include <algorithm>

namespace menu::ChestSettlement {

using battle::UIParticleCollectableManager;
using menu::RewardPresentationCoordinator;

namespace {

constexpr int kMostParticles = 20;

bool IsHeld(const ChestRewardDTO& opening, CurrencyType currency) {
    return std::ranges::any_of(opening.currencyPresentations, [&](const CurrencyPresentationDTO& entry) {
        return !entry.isReleased && entry.currencyType == currency;
    });
}

/// Ends when the coins and gems have arrived; nobody waits for the other rewards.
Task<> FlyHome(std::shared_ptr<ChestRewardDTO> opening, RewardItems shown, Vec3 origin) {
    const Ref<UIParticleCollectableManager> particles = UIParticleCollectableManager::Instance();
    if (!particles) co_return;
    for (const RewardItemDTO& item : shown) {
        if (IsHeld(*opening, RewardPresentationCoordinator::GetHeaderCurrencyType(item.rewardType))) continue;
        particles->SpawnRewardParticle(origin, item, std::clamp(item.amount, 1, kMostParticles));
    }

    std::vector<Task<>> flights;
    for (const CurrencyPresentationDTO& entry : opening->currencyPresentations) {
        const int64_t count = std::min<int64_t>(entry.targetAmount - entry.startAmount, kMostParticles);
        if (entry.isReleased || count < 1) continue;
        const UIParticleType type =
            entry.currencyType == CurrencyType::Gem ? UIParticleType::Gem : UIParticleType::Coin;
        flights.push_back(particles->SpawnParticleAsync(origin, type, static_cast<float>(count)));
    }
    try {
        co_await WhenAll(std::move(flights));
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("[ShopChestRewardsView] Currency collect particle failed: {}", error.what()));
    }
}

Task<> CountUp(std::shared_ptr<ChestRewardDTO> opening) {
    for (CurrencyPresentationDTO& entry : opening->currencyPresentations) {
        const Ref<HeaderUI> header = HeaderUI::Find();
        if (std::exchange(entry.isReleased, true) || !header) continue;
        co_await header->CompleteDeferredCurrencyPresentation(entry.currencyType, entry.targetAmount, true);
    }
}

} // namespace

void GrantDeferredRewards(ChestRewardDTO& opening) try {
    if (const auto factory = std::exchange(opening.rewardFactory, nullptr))
        RewardPresentationCoordinator::Instance().GrantAndAttach(opening, factory);
} catch (const std::exception& error) {
    Log::Error(fmt::format("[ShopChestRewardsView] Deferred reward generation failed: {}", error.what()));
}

void InvokeAction(ChestRewardDTO& opening) try {
    if (const auto action = std::exchange(opening.action, nullptr)) action();
} catch (const std::exception& error) {
    Log::Warning(fmt::format("[ShopChestRewardsView] Chest completion action failed: {}", error.what()));
}

Task<> PlayCollectParticlesAndCommitCurrencyAsync(std::shared_ptr<ChestRewardDTO> opening, RewardItems shown,
                                                  Vec3 origin) {
    try {
        co_await FlyHome(opening, std::move(shown), origin);
        co_await CountUp(opening);
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("[ShopChestRewardsView] Reward collection finalization failed: {}", error.what()));
        RewardPresentationCoordinator::ReleaseCurrencyPresentations(*opening);
    }
}

void SettleAtOnce(ChestRewardDTO& opening) {
    GrantDeferredRewards(opening);
    InvokeAction(opening);
    RewardPresentationCoordinator::ReleaseCurrencyPresentations(opening);
}

} // namespace menu::ChestSettlement
