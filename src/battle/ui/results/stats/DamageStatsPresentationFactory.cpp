/*
 * Joins raw damage entries to their card definitions to make rows for the views. Create passes
 * each entry to TryCreate, which finds the tower or ability and leaves the part common to both to
 * RowOf. Entries without a definition are dropped and the rest keep their order.
 */
#include "battle/ui/results/stats/DamageStatsPresentationFactory.h"

#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/cards/CardFamily.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/cards/RarityResources.h"
#include "engine/core/Strings.h"
#include "foundation/text/NumberUtils.h"

namespace battle::DamageStatsPresentationFactory {

namespace {

// The entry carries no rank, so it is looked up when the row is made and follows the deck as it is
// then.
template <class Card>
RarityType RankInDeck(typename Card::Type type) {
    const CardPtr<Card> card = FindCardOfType(CurrentDeckList<Card>().Items(), type);
    return card ? card->rarityType : RarityType::None;
}

DamageStatDisplayData RowOf(const DamageStatsEntry& entry, const std::string& nameKey, const Sprite& icon,
                            ClassType classType, RarityType rank) {
    DamageStatDisplayData row;
    // Spaces around the key would make the lookup miss.
    row.DisplayName = LocalizeOrKey(Trim(nameKey));
    row.Icon = icon;
    // A class without data leaves both pictures empty, and the block view then disables their
    // images.
    if (const ClassData* classData = AppData::Instance()->GetClassDataByType(classType)) {
        row.ClassIcon = classData->classIcon;
        row.ClassBackgroundIcon = classData->classBackgroundIcon;
    }
    row.RarityType = rank;
    if (const RarityData* rarity = AppData::Instance()->GetRarityDataByType(rank))
        row.RarityItemBackgroundImage = rarity->rarityItemBackgroundImage;
    row.ShowCount = entry.SourceKind == DamageSourceKind::Turret;
    // Towers give the number standing now, abilities their uses. The block view leaves out the
    // latter, as `ShowCount` is false for them.
    row.Count = std::max(0, row.ShowCount ? entry.ActiveCount : entry.TotalPlacedCount);
    // At least one star is lit, even at level 0. The maximum is passed on unchanged, because 0
    // there makes the block view show all its star slots.
    row.DisplayLevel = std::max(1, entry.DisplayLevel);
    row.MaxDisplayLevel = entry.MaxDisplayLevel;
    row.TotalDamage = entry.TotalDamage;
    row.DamagePercent = entry.DamagePercent;
    return row;
}

} // namespace

std::optional<DamageStatDisplayData> TryCreate(const DamageStatsEntry& entry) {
    if (entry.SourceKind == DamageSourceKind::Turret) {
        const auto turret = AppData::Instance()->GetTurretItemDataByType(entry.TurretType);
        if (!turret) return std::nullopt;
        return RowOf(entry, turret->itemName, turret->sprite, turret->classType,
                     RankInDeck<TurretItem>(entry.TurretType));
    }
    // Damage from any other kind of source has no card and gets no row.
    if (entry.SourceKind != DamageSourceKind::Ability) return std::nullopt;
    const AbilityData* ability = AppData::Instance()->GetAbilityDataByType(entry.AbilityType);
    if (!ability) return std::nullopt;
    return RowOf(entry, ability->abilityName, ability->sprite, ability->classType,
                 RankInDeck<AbilityItem>(entry.AbilityType));
}

std::vector<DamageStatDisplayData> Create(const std::vector<DamageStatsEntry>& entries) {
    std::vector<DamageStatDisplayData> rows;
    for (const DamageStatsEntry& entry : entries) {
        if (auto row = TryCreate(entry)) rows.push_back(std::move(*row));
    }
    return rows;
}

std::string FormatDamage(float damage) {
    // Negative damage gives an empty text too.
    return damage > 0 ? ReplaceAll(NumberUtils::FormatAmount(damage, true), "k", "K") : "";
}

std::string FormatShare(float share) {
    const float percent = share * 100;
    // A share of 0.004 is 0.4 percent and gives "<1%", where rounding would claim 0%; 0.376 gives
    // "38%". Each row is rounded alone, so the shares need not add up to 100.
    return percent > 0 && percent < 1 ? "<1%" : std::to_string(RoundToInt(percent)) + "%";
}

} // namespace battle::DamageStatsPresentationFactory
