/*
 * Works out a card's name, icon and stars from the state of the battle. The concrete type of the
 * card, found by dynamic_cast, picks the path: upgrades describe the tower or ability they
 * improve, towers look up their placed record, and other cards fall back to their own data.
 * In-battle levels count from 0 while stars count from 1, hence the additions below.
 */
#include "battle/ui/hand/CardLooks.h"

#include "app/text/DynamicTexts.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/ui/hand/CardStatRows.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/cards/AbilityInGameData.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/DeckItemResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/cards/RarityResources.h"
#include "data/records/CardItems.h"
#include "data/save/PlayerData.h"

namespace battle {

namespace {

// The tower is tried first, then the ability; the upgrade's own name is the last resort.
std::string NameOfUpgraded(const UpgradeItemData& upgrade) {
    const Ref<AppData> appData = AppData::Instance();
    if (const auto tower = appData->GetTurretItemDataByType(upgrade.turretType)) return tower->itemName;
    const AbilityData* ability = appData->GetAbilityDataByType(upgrade.abilityType);
    return ability ? ability->abilityName : upgrade.itemName;
}

// One slot is held back from the row. With six slots, five are usable, and a tower whose next
// level is 2 shows five stars with three filled.
CardStars HandleStarUpgradeSuggestion(const UpgradeItemData& upgrade, int slotCount) {
    const int usableSlots = slotCount - 1;
    if (const std::optional<int> nextLevel = TurretManager::NextInBattleLevel(upgrade.turretType))
        return {usableSlots, std::min(*nextLevel + 1, usableSlots), true};

    const AbilityInGameData* ability = FindBattleAbility(upgrade.abilityType);
    if (!ability) return {};
    // An ability has one star more than it has upgrades. With three upgrades and five usable slots
    // it shows four; at level 1 it has two stars, so the card fills the third.
    const int levels = std::min(static_cast<int>(ability->StaticData().staticUpgradeData.size()) + 1, usableSlots);
    return {levels, std::min(ability->UpgradeLevel() + 2, levels), true};
}

} // namespace

std::string HandleItemName(const BaseItemData& card) {
    const auto* upgrade = dynamic_cast<const UpgradeItemData*>(&card);
    if (!upgrade) return Localize(card.itemName);
    return app::WithParam(Localize("_UPGRADE_OF"), Localize(NameOfUpgraded(*upgrade)));
}

Sprite HandleIcon(const BaseItemData& card, bool nextLevel) {
    const auto* tower = dynamic_cast<const TurretItemData*>(&card);
    if (!tower) return card.sprite;
    const PlacedTurretData* placed = TurretManager::Instance()->FindRecord(tower->turretType);
    if (!placed) return card.sprite;

    for (const TurretIconData& entry : AppData::Instance()->turretIconResources->turretIcons) {
        // Skipping empty lists also keeps size() - 1 below from wrapping around.
        if (entry.turretType != tower->turretType || entry.icons.empty()) continue;
        const auto level = static_cast<size_t>(placed->currentLevel + (nextLevel ? 1 : 0));
        // Levels past the last icon reuse it: with three icons, level 2 and nextLevel ask for
        // index 3 and get index 2.
        return entry.icons[std::min(level, entry.icons.size() - 1)];
    }
    return card.sprite;
}

const RarityData* FindDeckRank(TurretType turretType) {
    const TurretItemPtr card = CurrentPlayerData().GetTurretItemByType(turretType);
    return card ? AppData::Instance()->GetRarityDataByType(card->rarityType) : nullptr;
}

CardStars StarsOf(const BaseItemData& card, int slotCount) {
    if (const auto* upgrade = dynamic_cast<const UpgradeItemData*>(&card))
        return HandleStarUpgradeSuggestion(*upgrade, slotCount);
    const auto* tower = dynamic_cast<const TurretItemData*>(&card);
    if (!tower) return {};
    // A tower card shows just the stars it has, all filled, and ignores slotCount.
    const int stars = TurretManager::Instance()->GetTurretCurrentLevel(tower->turretType) + 1;
    return {stars, stars, false};
}

} // namespace battle
