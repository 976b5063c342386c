/*
 * Turns milestone rows into something to show and something to grant. Both paths switch on the
 * row's category and read its item text through ItemOf as the enum that category calls for, so a
 * bad name throws instead of paying out nothing. A new category needs a case in both switches, or
 * it is shown with just an amount and grants nothing.
 */
#include "menu/battletab/chapters/MileStoneRewards.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/shop/ShopResources.h"
#include "economy/rewards/CardFamilies.h"
#include "economy/rewards/RewardSystem.h"

namespace menu {
namespace {

using economy::LookItem;
using economy::RewardSystem;

// The caller picks the enum, and the text must be one of its names. "None" is refused like an
// unknown name, and the error carries the milestone id so that the faulty row can be found.
template <class Kind>
Kind ItemOf(const MileStoneRewardData& row) {
    const std::optional<Kind> kind = ParseEnum<Kind>(row.item);
    if (!kind || *kind == Kind::None)
        throw std::runtime_error(fmt::format("Milestone {} has the unknown item '{}'.", row.MileStoneId(), row.item));
    return *kind;
}

// Serves both turret cards and blueprints, which name the same turret but differ in reward type,
// sprite and background.
RewardItemDTO DescribeTurretRow(const MileStoneRewardData& row) {
    const bool isCard = row.category == MilestoneCategory::Turret;
    RewardItemDTO item = LookItem(isCard ? RewardType::Turret : RewardType::Blueprint, row.value);
    // Without data for the turret, the icon stays as LookItem set it.
    if (const auto turret = AppData::Instance()->GetTurretItemDataByType(ItemOf<TurretType>(row)))
        item.icon = isCard ? turret->sprite : turret->blueprintSprite;
    if (!isCard) item.background = AppData::Instance()->shopResources->blueprintBackground;
    return item;
}

// The counterpart of DescribeTurretRow for ability cards and greenprints.
RewardItemDTO DescribeAbilityRow(const MileStoneRewardData& row) {
    const bool isCard = row.category == MilestoneCategory::Ability;
    RewardItemDTO item = LookItem(isCard ? RewardType::Ability : RewardType::Greenprint, row.value);
    if (const AbilityData* ability = AppData::Instance()->GetAbilityDataByType(ItemOf<AbilityType>(row)))
        item.icon = isCard ? ability->sprite : ability->greenBlueprintSprite;
    if (!isCard) item.background = AppData::Instance()->shopResources->greenprintBackground;
    return item;
}

} // namespace

CurrencyType CurrencyOf(const MileStoneRewardData& row) {
    // The category is tested first, because reading a turret's name as a currency would throw.
    return row.category == MilestoneCategory::Currency ? ItemOf<CurrencyType>(row) : CurrencyType::None;
}

RewardItemDTO DescribeMileStoneReward(const MileStoneRewardData& row) {
    switch (row.category) {
    case MilestoneCategory::Currency:
        // The same text is read as a RewardType here and as a CurrencyType when granted, so a
        // currency's name has to exist in both enums.
        return LookItem(ItemOf<RewardType>(row), row.value);
    case MilestoneCategory::Turret:
    case MilestoneCategory::Blueprint:
        return DescribeTurretRow(row);
    case MilestoneCategory::Ability:
    case MilestoneCategory::Greenprint:
        return DescribeAbilityRow(row);
    case MilestoneCategory::Joker: {
        const RewardItems items = RewardSystem::CreateJokerRewardItems(row.jokerKind, row.value, row.rarityType);
        // A tile has room for one look, so the first item stands for the row; with no items the
        // look stays blank.
        return items.empty() ? RewardItemDTO{} : items.front();
    }
    default:
        return {.amount = row.value};
    }
}

void AddRewardToProfile(const MileStoneRewardData& row) {
    switch (row.category) {
    case MilestoneCategory::Currency:
        Hub().AddCurrency(row.value, CurrencyOf(row), false, SinkSourceReason::MileStone);
        break;
    case MilestoneCategory::Turret:
        RewardSystem::UnlockTurrets(row.value, RarityType::Common, ItemOf<TurretType>(row));
        break;
    case MilestoneCategory::Ability:
        RewardSystem::UnlockAbilities(row.value, RarityType::Common, ItemOf<AbilityType>(row));
        break;
    case MilestoneCategory::Blueprint:
        RewardSystem::AddBlueprints(row.value, 1, ItemOf<TurretType>(row), true);
        break;
    case MilestoneCategory::Greenprint:
        RewardSystem::AddGreenprints(row.value, 1, ItemOf<AbilityType>(row), true);
        break;
    case MilestoneCategory::Joker:
        RewardSystem::AddJokers(row.jokerKind, row.value, row.rarityType);
        break;
    default:
        break;
    }
    // Runs once for each row, whatever its category, so a claim of four rows asks for four saves.
    Hub().SaveProfile();
}

} // namespace menu
