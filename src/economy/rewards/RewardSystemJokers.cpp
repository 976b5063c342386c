/*
 * Adds jokers to the player's inventory and builds the display item that shows them. AddJokers
 * changes the holdings first and describes the grant only if that worked. The description comes
 * from CreateJokerRewardItems, which touches no holdings. It fills the item in layers: the look of
 * the joker's own reward type, then a print's look for whatever is missing, then the rank's look
 * for cards.
 */
#include "economy/rewards/RewardSystem.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/cards/RarityResources.h"
#include "economy/rewards/CardFamilies.h"
#include "economy/rewards/JokerRewards.h"
#include "engine/core/Strings.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/text/StringTables.h"

namespace economy {

namespace {

void ShowRank(RewardItemDTO& item, JokerKind kind, const RarityData& rank) {
    const Sprite& icon = kind == JokerKind::AbilityCard ? rank.abilityJokerIcon : rank.turretJokerIcon;
    if (icon) item.icon = icon;
    if (rank.rarityItemBackgroundImage) item.background = rank.rarityItemBackgroundImage;
    item.color = rank.rarityColor;
    item.rank = rank.rarityType;
    const std::string name = AppData::Instance()->rarityResources->GetDisplayName(rank.rarityType);
    // The text is looked up before "$" is replaced, so that a "$" in the localized text gets the
    // rank's name too.
    item.text = ReplaceAll(LocalizeOrKey(item.text), "$", name);
}

} // namespace

RewardItems RewardSystem::AddJokers(JokerKind kind, int amount, RarityType rarity) {
    if (amount <= 0) return {};
    PlayerInventory& inventory = CurrentInventory();
    inventory.EnsureInitialized();
    // A refused joker ends in a warning and an empty list, so the caller has nothing to show for
    // it.
    if (inventory.jokerInventory->Add(kind, amount, rarity)) return CreateJokerRewardItems(kind, amount, rarity);
    BetterDebug::LogWarning(fmt::format("Invalid Joker reward: kind={}, rarity={}, amount={}", kind, rarity, amount));
    return {};
}

RewardItems RewardSystem::CreateJokerRewardItems(JokerKind kind, int amount, RarityType rarity) {
    if (amount <= 0) return {};
    RewardItemDTO item = LookItem(RewardTypeOf(kind), amount);
    const RewardItemDTO fallback =
        LookItem(kind == JokerKind::Greenprint ? RewardType::Greenprint : RewardType::Blueprint, amount);
    // Each gap is filled on its own: an item with an icon but no background keeps its icon and
    // borrows only the background.
    if (!item.icon) item.icon = fallback.icon;
    if (!item.background) item.background = fallback.background;
    if (item.text.empty()) item.text = GetJokerDisplayName(kind, rarity);

    const bool isCard = kind == JokerKind::TurretCard || kind == JokerKind::AbilityCard;
    // Prints have no rank, so their rarity changes nothing here. A card whose rarity has no data
    // keeps the look gathered so far.
    if (const RarityData* rank = isCard ? AppData::Instance()->GetRarityDataByType(rarity) : nullptr)
        ShowRank(item, kind, *rank);
    return {item};
}

std::string RewardSystem::GetJokerDisplayName(JokerKind kind, RarityType rarity) {
    switch (kind) {
    case JokerKind::Blueprint:
        return "Joker Blueprint";
    case JokerKind::Greenprint:
        return "Joker Greenprint";
    case JokerKind::TurretCard:
        return fmt::format("Joker {} Turret Card", rarity);
    case JokerKind::AbilityCard:
        return fmt::format("Joker {} Ability Card", rarity);
    default:
        return "Joker";
    }
}

} // namespace economy
