/*
 * Fills the shop card that sells high-power openings and carries a purchase from the button to the
 * reward view. A purchase checks the currency, the balance and the reward table, then charges,
 * opens through the supply service, saves and presents the result. The guarantee countdown comes
 * from the profile's lifetime opening count, so it is redrawn after a purchase. The card also
 * hands itself to the wishlist screen, which reads and saves the wishlist through it.
 */
#include "menu/shop/supply/HighPowerSectionItemView.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/rewards/ChestIconView.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/cards/RarityResources.h"
#include "data/save/UserProfile.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/math/Saturating.h"
#include "foundation/text/Messages.h"
#include "foundation/text/NumberUtils.h"
#include "menu/MainSceneHandler.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/chests/ChestGachaInfo.h"
#include "menu/shop/supply/HighPowerWishlist.h"

namespace menu {

REGISTER_COMPONENT(HighPowerSectionItemView)

namespace {

void LogError(const std::string& message) {
    BetterDebug::LogError("[HighPowerSupply] " + message);
}

// Appends two parameters, the colour first and then the name. The localized texts take them by
// position, so this order must not change.
void AddColorAndName(std::vector<std::string>& params, RarityType rarity) {
    const auto [name, color] = AppData::Instance()->rarityResources->GetLocalizedTextAndColor(rarity);
    params.insert(params.end(), {color, name});
}

std::string FormatRarityDescription(const std::string& text) {
    std::vector<std::string> params;
    for (const RarityType rarity : {RarityType::Uncommon, RarityType::Rare, RarityType::Epic, RarityType::Legendary})
        AddColorAndName(params, rarity);
    return app::WithHashParams(text, params);
}

// Passes six parameters: colour, name and remaining openings for Epic, then the same three for
// Legendary.
std::string FormatGuaranteeText(const std::string& text, int untilEpic, int untilLegendary) {
    std::vector<std::string> params;
    AddColorAndName(params, RarityType::Epic);
    params.push_back(NumberUtils::FormatAmount(untilEpic));
    AddColorAndName(params, RarityType::Legendary);
    params.push_back(NumberUtils::FormatAmount(untilLegendary));
    return app::WithHashParams(text, params);
}

} // namespace

void HighPowerSectionItemView::InitView() {
    BulkSectionItemView::InitView();
    wishlistButton->onClick.Subscribe(this, &HighPowerSectionItemView::OnWishListButtonClicked);
}

void HighPowerSectionItemView::UpdateView(const SectionItem& item) {
    BaseSectionItemView::UpdateView(item);
    const ShopChestData* look = ShopCatalogue::ChestLook(item.sku);
    // This exit and the price check below come before the root is activated, so an item without a
    // look or prices does not switch the card on here.
    if (!look) return BetterDebug::LogError("Chest type of HighPowerSupply is missing!");
    if (!HasPrices("[HighPowerSupply]")) return;
    root->SetActive(true);
    titleText->SetText(Localize(look->chestName));
    backgroundImage->SetSprite(look->background);
    backgroundImage->SetColor(look->backgroundColor);
    titleImage->SetSprite(look->titleIcon);
    descriptionText->SetText(FormatRarityDescription(Localize(look->description)));
    chestIconView->UpdateView(look->icon);

    SetButtonTexts();
    UpdateGuaranteeText();
}

void HighPowerSectionItemView::UpdateGuaranteeText() {
    const int64_t total = CurrentProfile().highPowerSupply.totalOpenings;
    guranteeText->SetText(FormatGuaranteeText(Localize(Messages::HighPowerGuaranteeDescription),
                                              HighPowerSupplyService::GetOpeningsUntilEpic(total),
                                              HighPowerSupplyService::GetOpeningsUntilLegendary(total)));
}

void HighPowerSectionItemView::ShowInfo() {
    chestGachaInfoPanel->UpdateView(sectionItem->Rewards, false, true);
}

void HighPowerSectionItemView::OnWishListButtonClicked() {
    app::PlaySfx(EClipType::StandardBtn);
    WishlistRequested(this);
    app::NavigationManager::Instance()->ShowMenu(app::UIScreenName::HighPowerWishlistMenu,
                                                 std::make_shared<HighPowerWishlistScreenData>(this));
}

// Refers to the live list in the profile, so its contents change when a wishlist is saved; copy it
// to keep the old choice.
const std::vector<TurretType>& HighPowerSectionItemView::GetWishlistedTurrets() const {
    return CurrentProfile().highPowerSupply.wishlistTurrets;
}

const std::vector<AbilityType>& HighPowerSectionItemView::GetWishlistedAbilities() const {
    return CurrentProfile().highPowerSupply.wishlistAbilities;
}

// Takes the lists by value so that the coroutine owns them while it is suspended.
// HighPowerWishlist changes the profile in memory first; the toast appears only after the awaited
// save has finished.
Task<bool> HighPowerSectionItemView::SaveWishlistAsync(std::vector<TurretType> turrets,
                                                       std::vector<AbilityType> abilities) {
    if (!HighPowerWishlist::SaveWishlist(turrets, abilities)) co_return false;
    co_await Hub().SaveProfileAndWait();
    app::ShowToast(Localize("_MSG_WISHLIST_SAVED"), Color::Green());
    co_return true;
}

// Every check that can refuse the purchase stands before OpenAndPresent, because that method
// charges as its first step.
void HighPowerSectionItemView::Purchase(const Price& price, int count) {
    app::PlaySfx(EClipType::StandardBtn);
    const CurrencyType currency = AppData::GetCurrencyTypeByPriceType(price.priceType);
    if (currency == CurrencyType::None)
        return LogError(fmt::format("Unsupported price type {}.", EnumName(price.priceType)));
    if (!EnsureAffordable(price, currency)) return;
    // Tests all `count` openings in advance, including any guaranteed one among them, so a table
    // that cannot serve one of them is refused before currency is taken.
    if (std::string reason; !HighPowerSupplyService::CanOpen(sectionItem->Rewards, count, reason))
        return LogError("Purchase configuration is invalid: " + reason);
    try {
        OpenAndPresent(price, currency, count);
    } catch (const std::exception& error) {
        LogError(fmt::format("Purchase failed: {}", error.what()));
        // The charge and some openings may already have changed the profile when the exception
        // arrives, so that state is written out here as well.
        Hub().SaveProfile();
    }
}

// The order matters: the charge and the granted cards go into one save, and the save comes before
// the reward view is shown.
void HighPowerSectionItemView::OpenAndPresent(const Price& price, CurrencyType currency, int count) {
    Hub().DecreaseCurrency(TruncateToInt(price.cost), currency, SinkSourceReason::HighPowerSupply);
    const HighPowerOpenResult result = supplyService.Open(sectionItem->Rewards, count);
    // A shortfall is only logged. The cards granted before the failed opening stay with the player
    // and are still saved and shown.
    if (std::ssize(result.Draws) != count)
        LogError(fmt::format("Requested {} draws but granted {}.", count, result.Draws.size()));
    Hub().SaveProfile();
    HighPowerSupplyService::LogOpened(sectionItem->sku, count, price, currency, result);
    // Must follow Open, which advances the lifetime count that the countdown is computed from.
    UpdateGuaranteeText();
    if (result.Rewards.empty()) return;
    ChestRewardDTO presentation{.rewards = result.Rewards, .action = MainSceneHandler::RefreshHoldings};
    ShopCatalogue::DressAsChest(presentation, sectionItem->sku);
    MainSceneHandler::ShowChestRewardView(std::move(presentation));
}

} // namespace menu
