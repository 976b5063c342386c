#include "battle/ui/hand/DeckItemInfo.h"

#include "app/text/DynamicTexts.h"
#include "battle/ui/hand/CardLooks.h"
#include "battle/ui/hand/DeckItemInfoStatView.h"
#include "data/AppData.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"

namespace battle {

REGISTER_COMPONENT(DeckItemInfo)

void DeckItemInfo::Show() {
    root->SetActive(true);
}

void DeckItemInfo::Hide() {
    root->SetActive(false);
}

bool DeckItemInfo::IsShown() const {
    return root->Owner()->IsActiveSelf();
}

void DeckItemInfo::InitView(const DeckItemContentDto& content, TurretType turretType) {
    ShowRows(content, turretType);
    ResetUI();
    if (content.ItemData) {
        InitTurretDisplay(*content.ItemData, turretType);
    } else if (content.AbilityData) {
        InitAbilityDisplay(*content.AbilityData);
    } else {
        BetterDebug::LogError("Ability Item data is null!");
    }
}

void DeckItemInfo::ShowRows(const DeckItemContentDto& content, TurretType turretType) {
    for (const Ref<DeckItemInfoStatView>& view : deckItemInfoStatView)
        view->Disable();
    size_t used = 0;
    const auto show = [&](StatTypes type, const auto& row) {
        if (used == deckItemInfoStatView.size() || AppData::ShouldSkipStat(turretType, type)) return;
        deckItemInfoStatView[used]->Enable();
        deckItemInfoStatView[used++]->InitView(row);
    };
    for (const DeckItemTurretUpgradeStat& row : content.UpgradeStats)
        show(row.StatType, row);
    if (!content.UpgradeStats.empty()) return;
    for (const StatData& stat : content.InfoStats)
        show(stat.statType, stat);
}

void DeckItemInfo::ResetUI() {
    deckItemNameText->SetActive(false);
    deckItemIcon->SetActive(false);
    panelDetailRoot->SetActive(false);
    deckItemIconLarge->SetActive(false);
    upgradeTitlePanel->SetActive(false);
    detailText->SetText("");
    summaryText->SetActive(false);
}

void DeckItemInfo::ShowUpgradeTitle(const std::string& nameKey) {
    upgradeTitlePanel->SetActive(true);
    upgradeTitlePanel->SetText(app::WithParam(Localize("_UPGRADE_OF"), Localize(nameKey)));
}

void DeckItemInfo::ShowSummary(const std::string& textKey) {
    // Where every row has a stat, they need its room.
    if (deckItemInfoStatView.back()->Owner()->IsActiveSelf()) return;
    summaryText->SetActive(true);
    summaryText->SetText(Localize(textKey));
}

void DeckItemInfo::InitTurretDisplay(const BaseItemData& card, TurretType turretType) {
    if (card.itemType != DeckItemType::Turret && card.itemType != DeckItemType::Spike) {
        panelDetailRoot->SetActive(true);
        deckItemIconLarge->SetActive(true);
        deckItemIconLarge->SetSprite(card.sprite);
        detailText->SetText(Localize(card.inGameDescription));
        return;
    }
    const bool isUpgrade = turretType == TurretType::None;
    deckItemIcon->SetActive(true);
    deckItemIcon->SetSprite(HandleIcon(card, isUpgrade));
    if (isUpgrade) ShowUpgradeTitle(card.itemName);
    deckItemNameText->SetActive(!isUpgrade);
    ShowSummary(isUpgrade ? "_UPGRADE_LIFTS_ALL" : card.inGameDescription);
    const std::string name = Localize(card.itemName);
    // Languages that put no such word after a name leave it blank.
    deckItemNameText->SetText(turretType == TurretType::Spike ? name : name + " " + Localize("Tower"));
}

void DeckItemInfo::InitAbilityDisplay(const AbilityData& ability) {
    deckItemIcon->SetActive(true);
    deckItemIcon->SetSprite(ability.sprite);
    ShowUpgradeTitle(ability.abilityName);
    ShowSummary(ability.description);
}

} // namespace battle
