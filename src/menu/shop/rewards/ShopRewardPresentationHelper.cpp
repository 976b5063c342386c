/*
 * Plays the coin or gem flight for a reward by way of the shop tab's animation handler. The
 * feedback is decoration: a missing shop tab, another currency or an exception leads to a logged
 * warning, and the caller carries on.
 */
#include "menu/shop/rewards/ShopRewardPresentationHelper.h"

#include "menu/MainSceneHandler.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/rewards/PurchaseAnimationHandler.h"

namespace menu::ShopRewardPresentationHelper {
namespace {

template <class... Args>
void Warn(fmt::format_string<Args...> message, Args&&... args) {
    BetterDebug::LogWarning("[ShopRewardPresentation] " + fmt::format(message, std::forward<Args>(args)...));
}

void TryPlayCurrencyAnimation(Vec3 start, CurrencyType currency, float particleAmount) {
    // Checked first, because the handler is reached through the shop tab.
    if (!ShopTabUI::Instance) return Warn("Shop animation handler missing for {}.", EnumName(currency));
    if (currency != CurrencyType::Coin && currency != CurrencyType::Gem)
        return Warn("No icon mapping defined for {}.", EnumName(currency));
    const Ref<PurchaseAnimationHandler> handler = ShopTabUI::Instance->AnimationHandler();
    // Started on the handler and not awaited, so the caller does not wait for the animation.
    handler->Start(handler->PlayAnimation(start, currency, particleAmount));
}

} // namespace

// A positive particleAmount replaces the amount when icons are counted: amount 500 with
// particleAmount 0 passes on 500, and with 200 passes on 200.
void TryPlayCurrencyRewardFeedback(Vec3 start, CurrencyType currency, int amount, float particleAmount) {
    try {
        TryPlayCurrencyAnimation(start, currency, particleAmount > 0 ? particleAmount : float(amount));
    } catch (const std::exception& error) {
        Warn("Failed to play {} feedback: {}", EnumName(currency), error.what());
    }
}

// Without a card the flight starts at the origin.
Vec3 StartPointOf(Ref<SceneNode> card) {
    return card ? card->GetTransform()->Position() : Vec3(0);
}

} // namespace menu::ShopRewardPresentationHelper
