#include "menu/cards/cardinfo/CardInfoView.h"

#include "app/media/VideoManager.h"
#include "app/rewards/RewardView.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "battle/ui/hand/ClassTypeView.h"
#include "data/AppData.h"
#include "data/design/FindBy.h"
#include "data/design/cards/RarityResources.h"
#include "data/design/menus/MenuResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "foundation/logging/OrvCrashDebug.h"
#include "foundation/text/NumberUtils.h"
#include "menu/cards/CardFacts.h"
#include "menu/cards/NextLevel.h"
#include "menu/cards/UpgradeFlash.h"
#include "menu/cards/cardinfo/CardInfoBreadcrumbs.h"
#include "menu/cards/cardinfo/InfoTexts.h"
#include "menu/cards/cardinfo/MultiStateButton.h"
#include "menu/cards/cardinfo/PageScroller.h"
#include "menu/cards/cardinfo/StatInfoCard.h"
#include "menu/cards/collection/views/CardDisplay.h"
#include "menu/cards/collection/views/ItemsResourceView.h"

namespace menu {

REGISTER_COMPONENT(CardInfoView)

namespace {

constexpr Color kDimmed{0.6f, 0.6f, 0.6f, 0.6f};
/// Enough for the second tap of a double tap; one taps on for the next level.
constexpr double kLevelSeconds = 0.12;

float ShareOfPrintsOwned(const JokerUpgradeQuote& quote) {
    if (quote.RequiredPrints <= 0) return 1;
    return static_cast<float>(quote.NormalPrintsOwned) / static_cast<float>(quote.RequiredPrints);
}

} // namespace

void CardInfoView::OnCreated() {
    upgradeMaterialView->InitView();
    upgradeMaterialView->UpdateViewInvisible(printType);
    upgradeButton->SetMeaning("a level");
    maxUpgradeButton->SetMeaning("all levels");
    equipButton->GetButton()->SetMeaning("the deck");
}

void CardInfoView::ShowRank(RarityType rank, ClassType classType) {
    const RarityResources& ranks = *AppData::Instance()->rarityResources;
    rarityText->SetText(ranks.GetDisplayName(rank));
    classTypeView->UpdateView(classType);
    if (const RarityData* look = ranks.Get(rank)) {
        rarityBanner->SetColor(look->rarityColor);
        cardBackgroundImage->SetColor(look->rarityColor);
    }
}

void CardInfoView::ShowFacts(const CardFacts& facts, const CardInfoBreadcrumbs& breadcrumbs) {
    nameText->SetText(Localize(facts.nameKey));
    descriptionText->SetText(Localize(facts.descriptionKey));
    targetText->SetText(InfoTexts::TargetName(facts.targetType));
    OrvCrashDebug::AssignSprite(cardSprite, facts.picture, breadcrumbs.CardPicture(), true);
    OrvCrashDebug::AssignSprite(blueprintImage, facts.printPicture, breadcrumbs.PrintPicture(), true);
}

void CardInfoView::ShowStats(const StatList& current, const StatList& next, const CardInfoBreadcrumbs& breadcrumbs) {
    for (size_t i = 0; i < statInfoCards.size(); ++i) {
        statInfoCards[i]->SetActive(i < current.size());
        if (i >= current.size()) continue;
        const StatData& stat = current[i];
        const Sprite icon = AppData::Instance()->GetStatIcon(stat.statType);
        StatInfoCard& line = *statInfoCards[i];
        line.UpdateView(icon, stat.name, stat.statValue);
        OrvCrashDebug::AssignSprite(line.IconImage(), icon, breadcrumbs.StatIcon(stat.statType), true);
        line.SetValueText(InfoTexts::ValueWithGain(stat.statValue, StatValue(next, stat.statType)));
    }
}

void CardInfoView::ShowNextLevel(const NextLevel& next, const std::string& coinCost, bool locked) {
    const JokerUpgradeQuote& quote = next.quote;
    InfoTexts::ShowPrice(*coinCostText, coinCost, next.enoughCoins);
    InfoTexts::ShowOwnedOverRequired(*blueprintCount, quote.NormalPrintsOwned, quote.RequiredPrints);
    HandleLegendaryToken(quote.LegendaryTokensOwned, quote.LegendaryTokenCost);

    jokerPlusButton->SetActive(next.CanUseJokers() && !locked);
    for (const Ref<Button>& button : {upgradeButton, maxUpgradeButton}) {
        button->SetInteractable(!locked);
        button->GetImage()->SetTint(next.CanUpgrade() ? Color::White() : kDimmed);
    }
    levelupArrow->SetActive(next.HasMaterials());
    levelupView->SetColor(next.HasMaterials() ? levelUpColor : normalColor);
    printsBar->SetNormalizedValue(ShareOfPrintsOwned(quote));
}

void CardInfoView::ShowPlan(int currentLevel, const UpgradePlan& plan) {
    const bool canRise = plan.level > currentLevel;
    planLevelText->SetText(canRise ? CardLevelLabel(plan.level) : Localize("_CARD_UPGRADE_MAX"));
    planPrice->SetActive(canRise);
    planPriceText->SetText(NumberUtils::FormatAmount(plan.coins));
}

void CardInfoView::ShowSpareNote(std::optional<int> levelInDeck, std::string_view sharedPrintsKey) {
    spareNote->SetActive(levelInDeck.has_value());
    if (!levelInDeck) return;
    const std::string level = NumberUtils::FormatAmount(*levelInDeck + 1);
    spareNoteText->SetText(app::WithHashParams(Localize("_CARD_SPARE"), {level}) + "\n" + Localize(sharedPrintsKey));
}

void CardInfoView::CelebrateUpgrade() {
    upgradeFlash->Play();
    upgradeButton->Rest(kLevelSeconds);
}

void CardInfoView::HandleLegendaryToken(int balance, int cost) {
    legendaryTokenLine->SetActive(cost > 0);
    if (cost <= 0) return;
    InfoTexts::ShowOwnedOverRequired(*legendaryTokenCountText, balance, cost);
    const std::vector<ItemData>& items = AppData::Instance()->itemResources->itemDatas;
    const ItemData* token = FindBy(items, &ItemData::currencyType, CurrencyType::LegendaryToken);
    if (!token) return;
    ItemsResourceViewData counter;
    counter.itemData = *token;
    counter.number = balance;
    legendaryTokenResourceView->Show(counter);
}

} // namespace menu
