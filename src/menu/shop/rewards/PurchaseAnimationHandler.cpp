/*
 * Sends gem or coin icons flying from a start point after a purchase, and reward icons from a
 * given transform. Without the particle manager nothing flies, and PlayAnimation also logs a
 * warning.
 */
#include "menu/shop/rewards/PurchaseAnimationHandler.h"

#include "battle/ui/rewards/UIParticleCollectableManager.h"
#include "foundation/logging/BetterDebug.h"

namespace menu {

using battle::UIParticleCollectableManager;

namespace {

constexpr float kGemsPerIcon = 100;
constexpr float kCoinsPerIcon = 20;
constexpr float kMostIcons = 50;

} // namespace

REGISTER_COMPONENT(PurchaseAnimationHandler)

Task<> PurchaseAnimationHandler::PlayAnimation(Vec3 start, CurrencyType currencyType, float price,
                                               Ref<Transform> target) {
    const Ref<UIParticleCollectableManager> particles = UIParticleCollectableManager::Instance();
    if (!particles) {
        BetterDebug::LogWarning(
            "[PurchaseAnimation] UI particle manager is unavailable; collect animation was skipped.");
        co_return;
    }
    const bool isGem = currencyType == CurrencyType::Gem;
    if (!isGem && currencyType != CurrencyType::Coin) co_return;

    // 250 gems give 2.5 and 250 coins give 12.5. The result is kept between 1 and 50, so 30 gems
    // still give 1 and 2000 coins give 50.
    const float count = std::clamp(price / (isGem ? kGemsPerIcon : kCoinsPerIcon), 1.0f, kMostIcons);
    particles->SpawnParticle(start, isGem ? UIParticleType::Gem : UIParticleType::Coin, count, true, target);
    // A fixed pause for whoever awaits the task; it is not tied to the end of the flight.
    co_await Seconds(delayBetweenCoins);
}

void PurchaseAnimationHandler::PlayRewardAnimation(const RewardItemDTO& rewardItem, Ref<Transform> startTarget) {
    if (const auto particles = UIParticleCollectableManager::Instance())
        particles->SpawnRewardParticle(startTarget->Position(), rewardItem, rewardItem.amount);
}

} // namespace menu
