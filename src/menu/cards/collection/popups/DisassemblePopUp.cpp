/*
 * Previews what disassembling a card returns and carries it out on confirmation. Fill serves
 * turrets and abilities alike: it stores a callback bound to the card, then draws the card's face,
 * the refund rate and four reward tiles. The confirm handler knows nothing of the card type and
 * just runs that callback, so Fill has to come first. Preview and payout both get their amounts
 * from Disassembly, which keeps the arithmetic in one place.
 */
#include "menu/cards/collection/popups/DisassemblePopUp.h"

#include "app/NavigationManager.h"
#include "app/rewards/RewardView.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/shop/ShopResources.h"
#include "data/store/SubscriptionManager.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/MainSceneHandler.h"
#include "menu/cards/CardPopups.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/collection/popups/Disassembly.h"
#include "menu/cards/collection/views/CardDisplay.h"
#include "menu/cards/collection/views/CardFace.h"

namespace menu {

REGISTER_COMPONENT(DisassemblePopUp)

namespace {

struct Tile {
    RewardType type;
    int amount;
    Sprite icon;
    Sprite background;
    Color color = Color::White();
};

// Without reward data for the type, the tile has an empty icon, the plain background and the
// default white; with data but no background of its own, only the background falls back.
Tile CurrencyTile(RewardType type, int amount, const Sprite& plainBackground) {
    const RewardData* look = AppData::Instance()->shopResources->GetRewardData(type);
    if (!look) return {type, amount, {}, plainBackground};
    return {type, amount, look->icon, look->background ? look->background : plainBackground, look->rewardColor};
}

// The order of the returned tiles is a contract with rewardViews, which Fill matches by index:
// card, prints, coins, legendary tokens.
template <class Card>
std::vector<Tile> GetDisassembleRewards(const ViewDataOf<Card>& look, float rate, const Sprite& plainBackground) {
    constexpr bool kIsTurret = std::is_same_v<Card, TurretItem>;
    const Card& card = *CardOf(look);
    const ShopResources& shop = *AppData::Instance()->shopResources;
    const LevelResources refund = Disassembly<Card>::Refund(card, rate);
    const Tile cardTile{kIsTurret ? RewardType::Turret : RewardType::Ability, 1, PictureOf(look), plainBackground,
                        look.RarityColor};
    const Tile printTile{kIsTurret ? RewardType::Blueprint : RewardType::Greenprint, refund.prints,
                         PrintPictureOf(card.CardType()),
                         kIsTurret ? shop.blueprintBackground : shop.greenprintBackground};
    return {cardTile, printTile, CurrencyTile(RewardType::Coin, refund.coins, plainBackground),
            CurrencyTile(RewardType::LegendaryToken, refund.legendaryTokens, plainBackground)};
}

void PopIn(app::RewardView& view, const Tile& tile) {
    view.UpdateView(tile.background, tile.icon, tile.color, tile.amount, tile.type);
    // Hides rewards that came to nothing, such as legendary tokens for a card whose levels cost
    // none. The card's own tile has the amount 1 and so stays visible.
    view.SetActive(tile.amount > 0);
    TweenUtils::DOScaleFrom(view.Root(), Vec3(1), UIMotion::RewardPopDuration(), 0.0f,
                            {.ease = Ease::OutCubic, .useUnscaledTime = true});
}

} // namespace

void DisassemblePopUp::OnCreated() {
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
    confirmButton->onClick.Subscribe(this, &DisassemblePopUp::OnConfirmButtonClicked);
}

template <class Card>
void DisassemblePopUp::Fill(CardPtr<Card> card) {
    // Captures the card but not the rate, which is read again on confirmation; the payout follows
    // the rate in force at that moment.
    disassemble = [card] { return Disassembly<Card>::Confirm(card, SubscriptionManager::StackedRefundRate()); };

    const float rate = SubscriptionManager::StackedRefundRate();
    const ViewDataOf<Card> look = MakeViewData(card);
    face->Show(look.RarityColor, PictureOf(look), look.ClassIcon, look.ClassBackground);
    face->ShowLevel(card->level);
    // The "g" format drops trailing zeros: a rate of 0.5 reads "50" and 0.125 reads "12.5".
    descriptionText->SetText(
        app::WithHashParams(Localize("_MSG_DISASSEMBLE_DESCRIPTION"), {fmt::format("{:g}", rate * 100)}));

    const std::vector<Tile> tiles = GetDisassembleRewards<Card>(look, rate, rewardBackgroundImage);
    // The scene must supply at least four reward views, since at() throws when the index is out of
    // range.
    for (size_t i = 0; i < tiles.size(); ++i)
        PopIn(*rewardViews.at(i), tiles[i]);
}

void DisassemblePopUp::OnConfirmButtonClicked() {
    // The toast needs a successful disassembly, but the refresh and the closing below happen
    // either way, so a refused card does not leave the popup open.
    if (disassemble && disassemble()) ShowSuccessToast("_MSG_DISASSEMBLED_SUCCESSFULLY");
    CollectionTabUI::RefreshIfPresent();
    app::NavigationManager::Instance()->CloseAllPopups();
    MainSceneHandler::UpdateDetails();
}

// Fill is defined here and not in the header, so the derived popups can link only against these
// two instantiations.
template void DisassemblePopUp::Fill(TurretItemPtr);
template void DisassemblePopUp::Fill(AbilityItemPtr);

} // namespace menu
