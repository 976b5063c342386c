#include "menu/shop/supply/HighPowerSupplyWishlistScreen.h"

#include "app/dialogs/AppUI.h"
#include "app/navigation/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/FindBy.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "foundation/text/NumberUtils.h"
#include "menu/shell/bars/BottomMenuUI.h"
#include "menu/shell/bars/HeaderUI.h"
#include "menu/shell/pager/MainMenuUIMenu.h"
#include "menu/shop/supply/HighPowerWishlistCardView.h"

namespace menu {

using app::NavigationManager;

REGISTER_COMPONENT(HighPowerSupplyWishlistScreen)

namespace {

constexpr size_t kMaxCards = HighPowerWishlist::MaximumWishlistCount;

void ReturnToShop() {
    NavigationManager::Instance()->ShowMenu(app::UIScreenName::MainMenu);
    if (const Ref<MainMenuUIMenu> pager = MainMenuUIMenu::Instance()) pager->ChangePageImmediateNotify(kShopPage);
}

} // namespace

void HighPowerSupplyWishlistScreen::OnBound() {
    backButton->onClick.Subscribe(this, &HighPowerSupplyWishlistScreen::HandleBackClicked);
    confirmButton->onClick.Subscribe(this, &HighPowerSupplyWishlistScreen::HandleConfirmClicked);
}

void HighPowerSupplyWishlistScreen::Show(ScreenDataPtr) {
    HidePersistentNavigation();
    LoadSelection();
    BuildCardGrid();
    RefreshSelectionVisuals();
    cardScrollRect->SetVerticalNormalizedPosition(1);
}

void HighPowerSupplyWishlistScreen::Hide() {
    for (const Ref<SceneObject>& bar : std::exchange(hiddenBars, {})) {
        if (bar) bar->SetActive(true);
    }
}

void HighPowerSupplyWishlistScreen::HidePersistentNavigation() {
    const Ref<Component> bars[] = {NavigationManager::Instance()->BottomMenuUI(),
                                   NavigationManager::Instance()->HeaderUI()};
    for (const Ref<Component>& bar : bars) {
        if (!bar || !bar->Owner()->IsActiveSelf()) continue;
        hiddenBars.push_back(bar->Owner());
        bar->Owner()->SetActive(false);
    }
}

void HighPowerSupplyWishlistScreen::LoadSelection() {
    catalog = HighPowerWishlist::GetOrderedWishlistCards();
    selectedCards.clear();
    for (const HighPowerWishlistCardData& card : catalog) {
        if (selectedCards.size() < kMaxCards && HighPowerWishlist::IsWishlisted(card.Key))
            selectedCards.push_back(card.Key);
    }
    initialSelection = selectedCards;
}

void HighPowerSupplyWishlistScreen::BuildCardGrid() {
    while (cardViews.size() < catalog.size())
        cardViews.push_back(cardTemplate.Instantiate<HighPowerWishlistCardView>(cardListRoot));
    for (size_t i = 0; i < cardViews.size(); ++i) {
        cardViews[i]->SetActive(i < catalog.size());
        if (i < catalog.size()) cardViews[i]->Bind(catalog[i], true, [this, key = catalog[i].Key] { ToggleCard(key); });
    }
}

void HighPowerSupplyWishlistScreen::RefreshSelectionVisuals() {
    for (size_t i = 0; i < catalog.size(); ++i)
        cardViews[i]->SetSelected(std::ranges::count(selectedCards, catalog[i].Key) > 0, true);
    for (size_t i = 0; i < wishlistSlots.size(); ++i) {
        if (i >= selectedCards.size()) {
            wishlistSlots[i]->SetEmpty();
            continue;
        }
        const HighPowerCardKey key = selectedCards[i];
        wishlistSlots[i]->Bind(*FindBy(catalog, &HighPowerWishlistCardData::Key, key), false,
                               [this, key] { ToggleCard(key); });
        wishlistSlots[i]->SetSelected(true, false);
    }
}

void HighPowerSupplyWishlistScreen::ToggleCard(HighPowerCardKey card) {
    const bool wasSelected = std::erase(selectedCards, card) > 0;
    if (!wasSelected && selectedCards.size() >= kMaxCards) {
        const std::string message = app::Localize("_MSG_WISHLIST_CARD_COUNT");
        return app::ShowToast(app::WithHashParams(message, {NumberUtils::FormatAmount(kMaxCards)}), Color(1, 0, 0, 1));
    }
    if (!wasSelected) selectedCards.push_back(card);
    app::PlaySfx(app::EClipType::StandardBtn);
    RefreshSelectionVisuals();
}

void HighPowerSupplyWishlistScreen::HandleConfirmClicked() {
    const bool hasChanged = !std::ranges::is_permutation(selectedCards, initialSelection);
    if (hasChanged && HighPowerWishlist::SaveWishlist(selectedCards)) {
        Hub().SaveProfile();
        app::ShowToast(app::Localize("_MSG_WISHLIST_SAVED"), Color(0, 1, 0, 1));
    }
    ReturnToShop();
}

void HighPowerSupplyWishlistScreen::HandleBackClicked() {
    app::PlaySfx(app::EClipType::BackBtn);
    ReturnToShop();
}

} // namespace menu
