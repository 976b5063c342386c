#include "menu/shop/offers/OfferPurchaseService.h"

#include "app/navigation/NavigationManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserAccount.h"
#include "data/store/IIapService.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/Application.h"
#include "foundation/services/AppServiceLocator.h"
#include "menu/chests/RewardPresentationCoordinator.h"
#include "menu/shell/boot/MainSceneHandler.h"
#include "menu/shell/sidebuttons/OfferSlidingPanel.h"
#include "menu/shop/page/ShopCatalogue.h"
#include "menu/shop/page/ShopFlow.h"
#include "menu/shop/page/ShopListView.h"
#include "menu/shop/page/ShopTabUI.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace menu::OfferPurchaseService {

namespace {

/// Also the key of the preference that records its purchase.
constexpr const char* kStarterPack = "starter_pack";
constexpr const char* kPresentationChest = "offer_pack";

void Notify(const Callback& callback) {
    if (callback) callback();
}

void RefuseAsUnavailable(const Callback& onFail) {
    ShowProductUnavailable();
    Notify(onFail);
}

void Purchase(const std::string& sku, Callback complete, const Callback& onFail) {
    if (sku.empty()) return;
    const auto product = ShopCatalogue::FindProduct(sku);
    if (!product) return RefuseAsUnavailable(onFail);
    AppServiceLocator::Require<IIapService>().Purchase(product->Identifier, std::move(complete),
                                                       [onFail] { FailPurchase(onFail); });
}

/// A task of its own, so that a view that fails does not leave the granted purchase owed.
Task<> PresentPack(ChestRewardDTO presentation, bool closePopups, Callback onSuccess) {
    RefreshOfferViews();
    if (closePopups && MainSceneHandler::IsExist()) co_await app::NavigationManager::Instance()->CloseAllPopupsAsync();
    PresentRewards(std::move(presentation));
    Notify(onSuccess);
}

void CompleteOfferPackPurchase(const OfferPack& pack, bool closePopups, Callback onSuccess) {
    ChestRewardDTO presentation = GrantRewards(pack.items, pack.sku, true);
    if (pack.sku == kStarterPack) Device().preferences->SetInt(kStarterPack, 1);

    StartDetached(PresentPack(std::move(presentation), closePopups, std::move(onSuccess)));
}

void CompleteSectionItemPurchase(const SectionItem& item, Callback onSuccess) {
    StartDetached(PresentPack(GrantRewards(item.Rewards, item.sku, true), false, std::move(onSuccess)));
}

} // namespace

void PurchaseOfferPack(const std::string& sku, bool closePopupsOnSuccess, Callback onSuccess, Callback onFail) {
    if (sku.empty()) return;
    // Looked up first, so that nobody pays for a product that holds nothing.
    const OfferPack* pack = ShopCatalogue::Design().offerPackResources.FindOfferPack(sku);
    if (!pack) return RefuseAsUnavailable(onFail);
    Purchase(sku, [=, bought = *pack] { CompleteOfferPackPurchase(bought, closePopupsOnSuccess, onSuccess); }, onFail);
}

void PurchaseSectionItem(const SectionItem& item, Callback onSuccess, Callback onFail) {
    Purchase(item.sku, [item, onSuccess] { CompleteSectionItemPurchase(item, onSuccess); }, onFail);
}

ChestRewardDTO GrantRewards(const std::vector<Reward>& rewards, const std::string& sku, bool markPurchased) {
    ChestRewardDTO presentation;
    RewardPresentationCoordinator::Instance().GrantAndAttach(
        presentation, [&] { return ShopFlow::GrantBought(rewards, SinkSourceReason::OfferPack); });
    ShopCatalogue::DressAsChest(presentation, kPresentationChest);
    presentation.action = ShopFlow::RefreshHoldings;
    if (markPurchased) MarkPurchased(sku);
    Hub().SaveProfile();
    return presentation;
}

void PresentRewards(ChestRewardDTO presentation) {
    if (MainSceneHandler::IsExist()) MainSceneHandler::ShowChestRewardView(std::move(presentation));
}

void RefreshOfferViews() {
    if (ShopTabUI::Instance) ShopTabUI::Instance->GetShopListView()->UpdateView();
    if (const auto panel = OfferSlidingPanel::Instance()) panel->UpdateView();
}

bool IsPurchased(const std::string& sku) {
    return std::ranges::count(CurrentAccount().boughtChapterPacks, sku) > 0;
}

void MarkPurchased(const std::string& sku) {
    if (!IsPurchased(sku)) CurrentAccount().boughtChapterPacks.push_back(sku);
    Hub().SaveAccount(true);
}

void FailPurchase(const Callback& onFail) {
    ShopFlow::ShowMessage(SystemMessagePopupType::PurchaseFailed);
    RefreshOfferViews();
    Notify(onFail);
}

void ShowProductUnavailable() {
    ShopFlow::ShowMessage(SystemMessagePopupType::ProductNotAvailable);
}

} // namespace menu::OfferPurchaseService
