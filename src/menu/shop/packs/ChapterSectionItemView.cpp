/*
 * Fills a pack's shop card and sells the pack. InitView connects the buttons and the store's
 * product listing, and UpdateView then sets the name, pictures, prices and reward tiles for one
 * item. Prices come from the design data until the store's product is found, so they are written
 * again when products are listed. A successful purchase turns on soldOut, which blocks further
 * clicks and keeps the value badge hidden.
 */
#include "menu/shop/packs/ChapterSectionItemView.h"

#include "app/rewards/RewardView.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "data/store/IIapService.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/NumberFormat.h"
#include "foundation/text/NumberUtils.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/ShopFlow.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/offers/OfferPurchaseService.h"
#include "menu/shop/offers/PackLook.h"
#include "menu/shop/sections/ShopDetailView.h"

namespace menu {

REGISTER_COMPONENT(ChapterSectionItemView)

namespace {

/// 49.99 against 4.99 is meant as ten times.
constexpr int kNearlyTenfold = 1002;
constexpr int kTenfold = 1000;

} // namespace

// Prices of 9.99 and 4.99 give 200.2, rounded to 200, while 49.99 and 4.99 give 1002, which is
// shown as 1000. A current price of zero or less gives 0 and avoids the division.
int ChapterSectionItemView::ValuePercent(float oldPrice, float currentPrice) {
    if (currentPrice <= 0) return 0;
    const int percent = RoundToInt(oldPrice / currentPrice * 100.0f);
    return percent == kNearlyTenfold ? kTenfold : percent;
}

void ChapterSectionItemView::InitView() {
    Hide();
    // Cleared first so that another InitView does not leave a button with two handlers.
    chpaterButton->onClick.Clear();
    chpaterButton->onClick.Subscribe(this, &ChapterSectionItemView::OnClicked);
    infoButton->onClick.Clear();
    infoButton->onClick.Subscribe(this, &ChapterSectionItemView::OnInfoButtonClicked);
    for (const Ref<app::RewardView>& tile : rewardViews)
        tile->InitView();
    // Products may be listed before the card has an item, and ShowPrices dereferences sectionItem.
    IIapService::OnProductsListed.Subscribe(this, [this] {
        if (sectionItem) ShowPrices();
    });
}

void ChapterSectionItemView::UpdateView(const SectionItem& item) {
    // The base call comes first because ShowPrices below needs sectionItem.
    BaseSectionItemView::UpdateView(item);
    itemNameText->SetText(Localize(item.itemName));
    // Without a pack for this product id the card keeps the pictures it has.
    if (const OfferPack* pack = ShopCatalogue::Design().offerPackResources.FindOfferPack(item.sku)) ShowLook(*pack);
    root->SetActive(true);
    ShowPrices();
    PackLook::ShowRewards(item.sku, item.Rewards, rewardViews);
}

void ChapterSectionItemView::ShowLook(const OfferPack& pack) {
    PackLook::SetSpriteIfBoth(background, pack.background);
    PackLook::SetSpriteIfBoth(icon, pack.icon);
    PackLook::SetSpriteIfBoth(bannerImage, pack.banner);
    PackLook::SetSpriteIfBoth(valueImage, pack.valueImage);
    PackLook::ShowGems(pack, firstGemImage, secondGemImage);
}

// Price 0 is the current one and price 1 the old one. The percentage is worked out from these two
// design costs even when the store's texts replace them, so the store's currency does not affect
// it.
void ChapterSectionItemView::ShowPrices() {
    const float cost = ShopCatalogue::PriceAt(*sectionItem, 0).cost;
    const float oldCost = ShopCatalogue::PriceAt(*sectionItem, 1).cost;
    std::string price = DecimalNumber(cost).Format();
    std::string oldPrice = DecimalNumber(oldCost).Format();
    if (const auto product = ShopCatalogue::FindProduct(sectionItem->sku)) {
        price = NumberUtils::NormaliseLocalizedPrice(product->LocalisedPrice);
        oldPrice = PackLook::CrossedOutPrice(*product, cost, oldCost);
    }
    priceText->SetText(price);
    oldPriceText->SetText(oldPrice);
    oldPriceText->SetActive(oldCost > 0 && !oldPrice.empty());
    valueText->SetText(NumberUtils::FormatAmount(ValuePercent(oldCost, cost)) + "%");
    // The badge depends on the old cost alone, so it can be visible while the crossed-out price is
    // empty and hidden.
    valueText->Owner()->Parent()->SetActive(oldCost > 0 && !soldOut->IsActiveSelf());
}

void ChapterSectionItemView::OnClicked() {
    if (soldOut->IsActiveSelf()) return;
    ShopFlow::LogItemClicked(*sectionItem);
    // WhileAlive binds the callback to this card, since a purchase may finish after the card is
    // gone.
    OfferPurchaseService::PurchaseSectionItem(*sectionItem, WhileAlive(this, [this] { OnPurchaseSucceeded(); }));
}

void ChapterSectionItemView::OnInfoButtonClicked() {
    app::PlaySfx(EClipType::StandardBtn);
    // A copy, so that setting each chance to certain changes only the detail view and not the
    // item.
    std::vector<Reward> contents = sectionItem->Rewards;
    for (Reward& reward : contents)
        reward.chance = Reward::kCertain;
    ShopTabUI::Instance->DetailView()->UpdateView(contents, infoButton->GetTransform());
}

void ChapterSectionItemView::OnPurchaseSucceeded() {
    // ShowPrices reads this flag, so a later price refresh does not bring the badge back.
    soldOut->SetActive(true);
    valueText->Owner()->Parent()->SetActive(false);
}

} // namespace menu
