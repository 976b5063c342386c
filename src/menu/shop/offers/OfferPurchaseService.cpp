#include "menu/shop/offers/OfferPurchaseService.h"

#include "app/NavigationManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserAccount.h"
#include "data/store/IIapService.h"
#include "foundation/services/AppServiceLocator.h"
#include "menu/MainSceneHandler.h"
#include "menu/frame/bars/RewardPresentationCoordinator.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/ShopFlow.h"
#include "menu/shop/ShopListView.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/offers/OfferSlidingPanel.h"

namespace menu::OfferPurchaseService {

namespace {

constexpr const char* kPresentationChest = "offer_pack";

void Notify(const Callback& callback) {
    if (callback) callback();
}

void RefuseAsUnavailable(const Callback& onFail) {
    ShowProductUnavailable();
    Notify(onFail);
}

/// A pack is presented as a chest.
Task<> PresentPack(RewardItems items, bool closePopups, Callback onSuccess) {
    ChestRewardDTO presentation{.rewards = std::move(items), .action = MainSceneHandler::RefreshHoldings};
    ShopCatalogue::DressAsChest(presentation, kPresentationChest);
    RewardPresentationCoordinator::Instance().PrepareFromGrantedRewards(presentation);
    RefreshOfferViews();
    if (closePopups && MainSceneHandler::IsExist()) co_await app::NavigationManager::Instance()->CloseAllPopupsAsync();
    PresentRewards(std::move(presentation));
    Notify(onSuccess);
}

void Purchase(const std::string& sku, bool closePopups, const Callback& onSuccess, const Callback& onFail) {
    if (sku.empty()) return;
    const auto product = ShopCatalogue::FindProduct(sku);
    if (!product) return RefuseAsUnavailable(onFail);
    const auto present = [=](const PurchasedGoods& goods) {
        StartDetached(PresentPack(goods.items, closePopups, onSuccess));
    };
    AppServiceLocator::Require<IIapService>().Purchase(product->Identifier, present,
                                                       [onFail] { FailPurchase(onFail); });
}

} // namespace

void PurchaseOfferPack(const std::string& sku, bool closePopupsOnSuccess, Callback onSuccess, Callback onFail) {
    Purchase(sku, closePopupsOnSuccess, onSuccess, onFail);
}

void PurchaseSectionItem(const SectionItem& item, Callback onSuccess, Callback onFail) {
    Purchase(item.sku, false, onSuccess, onFail);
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

void FailPurchase(const Callback& onFail) {
    ShopFlow::ShowMessage(SystemMessagePopupType::PurchaseFailed);
    RefreshOfferViews();
    Notify(onFail);
}

void ShowProductUnavailable() {
    ShopFlow::ShowMessage(SystemMessagePopupType::ProductNotAvailable);
}

} // namespace menu::OfferPurchaseService
