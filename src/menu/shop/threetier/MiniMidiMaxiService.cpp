#include "menu/shop/threetier/MiniMidiMaxiService.h"

#include "app/NavigationManager.h"
#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "data/store/IIapService.h"
#include "economy/grants/MiniMidiMaxiRewardResolver.h"
#include "economy/grants/MiniMidiMaxiStateMachine.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/text/Messages.h"
#include "foundation/text/NumberUtils.h"
#include "menu/MainSceneHandler.h"
#include "menu/frame/bars/RewardPresentationCoordinator.h"
#include "menu/shop/ShopCatalogue.h"

namespace menu {

using app::NavigationManager;
using app::TimeManager;
namespace Rules = economy::MiniMidiMaxiStateMachine;

namespace {

MiniMidiMaxiSaveData& State() {
    return CurrentProfile().miniMidiMaxi;
}

void ShowError(const char* key) {
    if (const auto navigation = NavigationManager::Instance()) navigation->ShowError(key);
}

Task<> ShowChest(ChestRewardDTO presentation) {
    // The controller has begun to close the offer's popup; that must not take the chest's popup instead.
    constexpr double kCloseSeconds = 1;
    co_await Until([deadline = Time::RealNow() + kCloseSeconds] {
        if (!MainSceneHandler::IsExist() || Time::RealNow() > deadline) return true;
        return !NavigationManager::Instance()->IsOpenPopup(app::UIScreenName::MiniMidiMaxiPopup);
    });
    if (!MainSceneHandler::IsExist()) co_return;
    MainSceneHandler::ShowChestRewardView(std::move(presentation));
    MainSceneHandler::UpdateDetails();
}

} // namespace

MiniMidiMaxiLifecycleState MiniMidiMaxiService::LifecycleState() const {
    return State().state;
}

DateTime MiniMidiMaxiService::ExpiresAtUtc() const {
    return State().expiresAtUtc;
}

bool MiniMidiMaxiService::ShouldAutoShow() const {
    return IsButtonVisible() || (config.isEnabled && LifecycleState() == MiniMidiMaxiLifecycleState::Ready);
}

bool MiniMidiMaxiService::IsButtonVisible() const {
    return config.isEnabled && LifecycleState() == MiniMidiMaxiLifecycleState::Active;
}

void MiniMidiMaxiService::Synchronize() {
    if (!config.isEnabled || TimeManager::IsSynchronising()) return;
    if (Rules::Synchronize(State(), config, CurrentProgression().lastUnlockedChapter, TimeManager::UtcNow()))
        PersistAndNotify();
}

TimeSpan MiniMidiMaxiService::GetRemainingTime() {
    Synchronize();
    return IsButtonVisible() ? ExpiresAtUtc() - TimeManager::UtcNow() : TimeSpan{};
}

void MiniMidiMaxiService::ActivateOnImpression() {
    if (!config.isEnabled) return;
    Synchronize();
    if (Rules::Activate(State(), config, TimeManager::UtcNow())) PersistAndNotify();
}

std::string MiniMidiMaxiService::GetPrice(MiniMidiMaxiTierId tierId) const {
    const MiniMidiMaxiTierConfig* tier = config.GetTier(tierId);
    if (!tier) return {};
    const auto product = ShopCatalogue::FindProduct(tier->sku);
    if (!product || product->LocalisedPrice.empty()) return tier->fallbackPrice;
    return NumberUtils::NormaliseLocalizedPrice(product->LocalisedPrice);
}

std::vector<Reward> MiniMidiMaxiService::GetRewards(MiniMidiMaxiTierId tierId) const {
    return economy::MiniMidiMaxiRewardResolver::Resolve(config, tierId);
}

void MiniMidiMaxiService::Purchase(MiniMidiMaxiTierId tierId) {
    if (!config.isEnabled) return;
    Synchronize();
    const MiniMidiMaxiTierConfig* tier = config.GetTier(tierId);
    if (!tier || !Rules::CanPurchase(State(), tier->sku, TimeManager::UtcNow())) return;
    const auto product = ShopCatalogue::FindProduct(tier->sku);
    if (!product) return ShowError(Messages::ProductNotAvailable);
    AppServiceLocator::Require<IIapService>().Purchase(
        product->Identifier, [self = shared_from_this()](const PurchasedGoods& goods) { self->Present(goods); },
        [] { ShowError(Messages::PurchaseFailedPleaseTryAgain); });
}

void MiniMidiMaxiService::Present(const PurchasedGoods& goods) {
    ChestRewardDTO presentation{.rewards = goods.items, .action = MainSceneHandler::RefreshHoldings};
    ShopCatalogue::DressAsChest(presentation, config.rewardPresentationChestSku);
    RewardPresentationCoordinator::Instance().PrepareFromGrantedRewards(presentation);
    Changed();
    StartDetached(ShowChest(std::move(presentation)));
}

void MiniMidiMaxiService::PersistAndNotify() {
    Hub().SaveProfile();
    Changed();
}

} // namespace menu
