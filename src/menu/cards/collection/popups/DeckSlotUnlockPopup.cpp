/*
 * Sells the next deck slot, for gems or through the store. InitView has to run for each showing,
 * since it re-arms isOpen and decides which buttons apply; both payment handlers share that flag,
 * so the first tap takes the sale. The gem path charges, unlocks and saves at once, while the
 * store path starts a purchase and leaves the rest to callbacks. Both successful paths end in
 * ShowNewSlot, which selects the newest deck and shows a toast.
 */
#include "menu/cards/collection/popups/DeckSlotUnlockPopup.h"

#include "app/NavigationManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserProfile.h"
#include "data/store/IIapService.h"
#include "economy/grants/ProductGrants.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/text/NumberUtils.h"
#include "menu/MainSceneHandler.h"
#include "menu/cards/CardPopups.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/collection/deck/DeckManager.h"
#include "menu/shop/ShopFlow.h"
#include "menu/shop/ShopTabUI.h"

namespace menu {

using data::IIapService;

REGISTER_COMPONENT(DeckSlotUnlockPopup)

namespace {

constexpr int kSecondSlotGems = 100;
constexpr int kLaterSlotGems = 200;
constexpr int kSlotsThatEndTheGemOffer = 3;

// The price depends on the slots already unlocked: with 1 the next costs 100 gems, with 2 it costs
// 200.
int GetGemCost() {
    return CurrentProfile().unlockedDeckSlotCount < 2 ? kSecondSlotGems : kLaterSlotGems;
}

bool IsCardOpen() {
    const auto navigation = app::NavigationManager::Instance();
    return navigation && (navigation->IsOpenPopup(app::UIScreenName::TurretInfoPopUp) ||
                          navigation->IsOpenPopup(app::UIScreenName::AbilityInfoPopUp));
}

/// The store may answer when the menu is long gone, or over a card, whose record another deck does not hold.
Task<> ShowNewSlot() {
    while (IsCardOpen()) {
        co_await app::NavigationManager::Instance()->CloseAllPopupsAsync();
        co_await NextFrame(); // Another close may still have been under way.
    }
    // Deck indices start at 0, so with 3 unlocked slots the newest is 2. When the collection page
    // is absent, only the toast appears.
    if (const auto page = CollectionTabUI::Instance())
        page->DeckManager()->SelectDeck(CurrentProfile().unlockedDeckSlotCount - 1);
    ShowSuccessToast("_DECK_UNLOCKED");
}

void MarkGemPurchaseUsage() {
    UserProfile& profile = CurrentProfile();
    if (profile.unlockedDeckSlotCount >= kSlotsThatEndTheGemOffer) profile.hasUsedGemPurchase = true;
}

void BuyWithGem() {
    // GetGemCost reads the slot count, so the price has to be settled before UnlockDeckSlot runs.
    const int price = GetGemCost();
    if (Hub().GetCurrencyBalance(CurrencyType::Gem) < price) {
        if (ShopTabUI::Instance) ShopTabUI::Instance->MoveToShop();
        return;
    }
    Hub().DecreaseCurrency(price, CurrencyType::Gem, SinkSourceReason::DeckSlot);
    MainSceneHandler::UpdateDetails();
    economy::UnlockDeckSlot(CurrentProfile());
    StartDetached(ShowNewSlot());
    // Has to follow the unlock, because it tests the count reached by it, and precede the save, so
    // that the flag is stored along with the spent gems and the slot.
    MarkGemPurchaseUsage();
    Hub().SaveProfile();
}

// The SKU is taken by value because the coroutine suspends while the popup closes, and a reference
// into the popup might not survive that.
Task<> BuyInStore(std::string sku) {
    // A refusal may come at once, and its message must not be what the close takes away.
    co_await app::NavigationManager::Instance()->CloseTopPopupAsync();
    IIapService& store = AppServiceLocator::Require<IIapService>();
    const auto product = store.TryGetProduct(sku);
    if (!product) {
        ShopFlow::ShowMessage(SystemMessagePopupType::NotAvailableAtTheMoment);
        co_return;
    }
    // Neither callback captures anything, so the answer may arrive after the popup is gone.
    store.Purchase(
        product->Identifier, [](const PurchasedGoods&) { StartDetached(ShowNewSlot()); },
        [] { ShopFlow::ShowMessage(SystemMessagePopupType::PurchaseFailed); });
}

} // namespace

void DeckSlotUnlockPopup::OnCreated() {
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
    gemButton->onClick.Subscribe(this, &DeckSlotUnlockPopup::OnGemButtonClicked);
    iapButton->onClick.Subscribe(this, &DeckSlotUnlockPopup::OnPurchaseButtonClicked);
    // Products may be listed only after the popup has opened; the price is then filled in from
    // this event.
    IIapService::OnProductsListed.Subscribe(this, &DeckSlotUnlockPopup::ShowStorePrice);
}

void DeckSlotUnlockPopup::InitView() {
    isOpen = true;
    const UserProfile& profile = CurrentProfile();
    // Nobody should pay for a slot that is on its way.
    const bool isPaid = AppServiceLocator::Require<IIapService>().IsPending(_unlockSlotSku);
    gemButton->SetActive(!profile.hasUsedGemPurchase && !isPaid);
    iapButton->SetInteractable(!isPaid);
    gemButtonText->SetText(std::to_string(GetGemCost()));
    gemButton->SetMeaning(gemButtonText->GetText());
    // A player with a single slot is offered gems only; the store button appears from the second
    // slot on.
    iapButton->SetActive(profile.unlockedDeckSlotCount > 1);
    ShowStorePrice();
}

void DeckSlotUnlockPopup::ShowStorePrice() {
    // While the store does not know the product, the label keeps its previous text.
    if (const auto product = AppServiceLocator::Require<IIapService>().TryGetProduct(_unlockSlotSku))
        iapButtonText->SetText(NumberUtils::NormaliseLocalizedPrice(product->LocalisedPrice));
}

void DeckSlotUnlockPopup::OnGemButtonClicked() {
    if (!std::exchange(isOpen, false)) return;
    app::CloseTopPopup();
    BuyWithGem();
}

void DeckSlotUnlockPopup::OnPurchaseButtonClicked() {
    if (std::exchange(isOpen, false)) Start(BuyInStore(_unlockSlotSku));
}

} // namespace menu
