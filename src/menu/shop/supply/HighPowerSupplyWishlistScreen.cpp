/*
 * Runs the screen on which wishlist cards are switched on and off. Show takes the shop card that
 * opened it, loads the saved choice and builds the grid; each tap then edits a local selection and
 * redraws both the grid and the slots. Confirming sends the selection back through that shop card,
 * while going back leaves the profile as it was. A saving flag blocks taps, going back and a
 * second confirmation while a save is running.
 */
#include "menu/shop/supply/HighPowerSupplyWishlistScreen.h"

#include "app/AppUI.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/design/FindBy.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "foundation/text/NumberUtils.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "menu/shop/supply/HighPowerSectionItemView.h"
#include "menu/shop/supply/HighPowerWishlistCardView.h"

#include <algorithm>

namespace menu {

REGISTER_COMPONENT(HighPowerSupplyWishlistScreen)

namespace {

constexpr size_t kMaxCards = HighPowerWishlist::MaximumWishlistCount;

// Splits the mixed selection by kind, because the profile keeps turrets and abilities in separate
// lists. The cast is valid only for the matching kind.
template <class Type>
std::vector<Type> TypesOf(const std::vector<CardKey>& cards, HighPowerCardKind kind) {
    std::vector<Type> types;
    for (const CardKey card : cards) {
        if (card.Kind == kind) types.push_back(Type(card.Type));
    }
    return types;
}

} // namespace

void HighPowerSupplyWishlistScreen::OnBound() {
    backButton->onClick.Subscribe(this, &HighPowerSupplyWishlistScreen::HandleBackClicked);
    confirmButton->onClick.Subscribe(this, &HighPowerSupplyWishlistScreen::HandleConfirmClicked);
}

void HighPowerSupplyWishlistScreen::Show(ScreenDataPtr data) {
    const auto request = std::dynamic_pointer_cast<HighPowerWishlistScreenData>(data);
    sourceView = request ? request->SourceView : nullptr;
    if (!sourceView) return BetterDebug::LogError("[HighPowerWishlist] Source HighPowerSectionItemView is missing.");
    HidePersistentNavigation();
    // Hide clears only the flag, so the confirm button, left disabled by a successful
    // confirmation, is enabled again here.
    SetSaving(false);
    // The order is fixed: loading fills the catalog, the grid needs a view for each catalog entry,
    // and the refresh indexes those views.
    LoadSelection();
    BuildCardGrid();
    RefreshSelectionVisuals();
    cardScrollRect->SetVerticalNormalizedPosition(1);
}

void HighPowerSupplyWishlistScreen::Hide() {
    isSaving = false;
    sourceView = {};
    RestorePersistentNavigation();
}

// Needs a source view. The number alone does not identify a card, since a turret and an ability
// may share it, so the kind selects the list.
bool HighPowerSupplyWishlistScreen::IsSaved(CardKey card) const {
    if (card.Kind == HighPowerCardKind::Turret)
        return std::ranges::count(sourceView->GetWishlistedTurrets(), TurretType(card.Type)) > 0;
    return std::ranges::count(sourceView->GetWishlistedAbilities(), AbilityType(card.Type)) > 0;
}

void HighPowerSupplyWishlistScreen::LoadSelection() {
    catalog = HighPowerWishlist::GetOrderedWishlistCards();
    selectedCards.clear();
    // Walks the catalog rather than the saved lists, so a saved type that the catalog lacks is
    // dropped and the selection starts in catalog order.
    for (const HighPowerWishlistCardData& card : catalog) {
        if (selectedCards.size() < kMaxCards && IsSaved(card.key)) selectedCards.push_back(card.key);
    }
    initialSelection = selectedCards;
}

void HighPowerSupplyWishlistScreen::BuildCardGrid() {
    // Views are kept between visits and only added when the catalog has grown; the surplus ones
    // are deactivated below.
    while (cardViews.size() < catalog.size())
        cardViews.push_back(cardTemplate.Instantiate<HighPowerWishlistCardView>(cardListRoot));
    for (size_t i = 0; i < cardViews.size(); ++i) {
        cardViews[i]->SetActive(i < catalog.size());
        // The callback captures the key by value, so it does not depend on the catalog entry
        // staying in place.
        if (i < catalog.size()) cardViews[i]->Bind(catalog[i], true, [this, key = catalog[i].key] { ToggleCard(key); });
    }
}

void HighPowerSupplyWishlistScreen::RefreshSelectionVisuals() {
    for (size_t i = 0; i < catalog.size(); ++i)
        cardViews[i]->SetSelected(std::ranges::count(selectedCards, catalog[i].key) > 0, true);
    for (size_t i = 0; i < wishlistSlots.size(); ++i) {
        if (i >= selectedCards.size()) {
            wishlistSlots[i]->SetEmpty();
            continue;
        }
        const CardKey key = selectedCards[i];
        // The lookup finds an entry because selected keys come only from the catalog, through
        // LoadSelection or a bound card.
        wishlistSlots[i]->Bind(*FindBy(catalog, &HighPowerWishlistCardData::key, key), false,
                               [this, key] { ToggleCard(key); });
        wishlistSlots[i]->SetSelected(true, false);
    }
}

void HighPowerSupplyWishlistScreen::ToggleCard(CardKey card) {
    if (isSaving) return;
    // Removal is tried first, so a selected card can be switched off even when the wishlist is
    // full. The limit applies only to additions, and a refused one changes nothing.
    const bool wasSelected = std::erase(selectedCards, card) > 0;
    if (!wasSelected && selectedCards.size() >= kMaxCards) {
        const std::string message = Localize("_MSG_WISHLIST_CARD_COUNT");
        return app::ShowToast(app::WithHashParams(message, {NumberUtils::FormatAmount(kMaxCards)}), Color::Red());
    }
    if (!wasSelected) selectedCards.push_back(card);
    app::PlaySfx(EClipType::StandardBtn);
    RefreshSelectionVisuals();
}

void HighPowerSupplyWishlistScreen::HandleConfirmClicked() {
    if (!isSaving && sourceView) Start(ConfirmAsync());
}

Task<> HighPowerSupplyWishlistScreen::ConfirmAsync() {
    SetSaving(true);
    try {
        // Compares without regard to order, so removing a card and choosing it again counts as no
        // change and skips the save.
        if (!std::ranges::is_permutation(selectedCards, initialSelection)) {
            co_await sourceView->SaveWishlistAsync(TypesOf<TurretType>(selectedCards, HighPowerCardKind::Turret),
                                                   TypesOf<AbilityType>(selectedCards, HighPowerCardKind::Ability));
        }
        // The flag stays set on this path until Hide clears it, which keeps further taps out while
        // the screen closes.
        ReturnTo(kShopPage);
    } catch (const std::exception& error) {
        BetterDebug::LogError(fmt::format("[HighPowerWishlist] Failed to save wishlist: {}", error.what()));
        // After a failure the screen stays open with the selection intact, and input is accepted
        // again.
        SetSaving(false);
    }
}

void HighPowerSupplyWishlistScreen::SetSaving(bool saving) {
    isSaving = saving;
    confirmButton->SetInteractable(!saving);
}

void HighPowerSupplyWishlistScreen::HandleBackClicked() {
    if (isSaving) return;
    app::PlaySfx(EClipType::BackBtn);
    ReturnTo(kShopPage);
}

} // namespace menu
