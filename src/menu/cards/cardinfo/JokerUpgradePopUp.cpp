#include "menu/cards/cardinfo/JokerUpgradePopUp.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "battle/ui/hand/ClassTypeView.h"
#include "data/DataHub.h"
#include "data/cards/decks/CardQueries.h"
#include "data/design/cards/RarityResources.h"
#include "data/design/shop/ShopResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/CardFacts.h"
#include "menu/cards/NextLevel.h"
#include "menu/cards/cardinfo/CardInfoFamily.h"
#include "menu/cards/cardinfo/InfoTexts.h"
#include "menu/cards/collection/views/CardDisplay.h"
#include "menu/frame/bars/HeaderUI.h"

namespace menu {

REGISTER_COMPONENT(JokerUpgradePopUp)

namespace {

std::string Times(int count) {
    return "x" + StringHelper::FormatLocalizeNumber(count, "N0");
}

} // namespace

void JokerUpgradePopUp::OnCreated() {
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
    useButton->onClick.Subscribe(this, [this] {
        if (_data) std::visit([this](const auto& card) { UseJokers(card); }, _data->card);
    });
}

void JokerUpgradePopUp::Show(ScreenDataPtr screenData) {
    if (screenData) _data = std::dynamic_pointer_cast<JokerUpgradePopupData>(screenData);
    HeaderUI::RaiseOverPopup(true);
    Refresh();
}

void JokerUpgradePopUp::Hide() {
    HeaderUI::RaiseOverPopup(false);
}

void JokerUpgradePopUp::Refresh() {
    useButton->SetInteractable(false);
    if (!_data) return;
    const auto show = [this](const auto& card) {
        if (card) ShowCard(*card);
    };
    std::visit(show, _data->card);
}

template <class Card>
void JokerUpgradePopUp::ShowCard(const Card& card) {
    using Family = CardInfoFamily<Card>;
    const CardFacts facts = FindCardFacts(card).value_or(CardFacts());
    targetIcon->SetSprite(facts.picture);
    classTypeView->UpdateView(facts.classType);
    if (const RarityData* rank = AppData::Instance()->rarityResources->Get(card.rarityType)) {
        targetCardBackground->SetColor(rank->rarityColor);
        headerBackground->SetColor(rank->rarityColor);
    }
    if (const RewardData* print = AppData::Instance()->shopResources->GetRewardData(Family::kJokerPrintReward)) {
        jokerPrintBackground->SetSprite(print->background);
        jokerPrintBackground->SetColor(print->rewardColor);
        jokerPrintIcon->SetSprite(print->icon);
        useButtonPrintIcon->SetSprite(print->icon);
    }

    const std::string printName = Localize(Family::kPrintName);
    useJokerPrintsText->SetText(app::WithHashParams(Localize("_TITLE_USE_JOKER"), {printName}));
    level->SetText(CardLevelLabel(card.level));

    const NextLevel next = NextLevel::Of(card);
    question->SetText(
        app::WithHashParams(Localize("_MSG_USE_JOKER"), {printName, NumberUtils::FormatAmount(next.quote.CoinCost)}));
    ownedCount->SetText(Times(next.quote.JokerPrintsOwned));
    useCount->SetText(Times(next.quote.JokerPrintsToSpend));
    useButton->SetInteractable(next.CanUseJokers());
}

template <class Card>
void JokerUpgradePopUp::UseJokers(const CardPtr<Card>& card) {
    using Family = CardInfoFamily<Card>;
    const NextLevel next = NextLevel::Of(*card);
    if (!next.CanUseJokers()) {
        if (next.exists && !next.EnoughTokens())
            app::ShowToast(InfoTexts::Shortage("_MSG_NOT_ENOUGH_LEGENDARY_TOKEN",
                                               next.quote.LegendaryTokenCost - next.quote.LegendaryTokensOwned),
                           InfoTexts::kShortColor, false);
        return Refresh();
    }
    const auto tryCommitUpgrade = [card] {
        return Family::kUpgradeWithJokers(CurrentInventory(), FindLevelupCost(card->level + 1), card);
    };
    const auto finish = WhileAlive(this, [this, next] {
        next.SpendLegendaryTokenCost(Family::kUpgradeReason);
        FinishUpgradeAfterPayment();
    });
    Hub().SpendCoinAfterCommit(next.quote.CoinCost, tryCommitUpgrade, finish, _data->OnGoToShop, Family::kUpgradeReason,
                               true);
}

void JokerUpgradePopUp::FinishUpgradeAfterPayment() {
    // The offer was for one level: a second tap while the popup closes must not buy another.
    useButton->SetInteractable(false);
    Hub().SaveProfile();
    if (_data->OnCommitted) _data->OnCommitted();
    if (app::NavigationManager::Instance()->IsOpenPopup(Name())) app::CloseTopPopup();
}

} // namespace menu
