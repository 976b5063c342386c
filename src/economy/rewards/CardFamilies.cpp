/*
 * Builds the items that show prints and cards, and hands granted prints and cards on to the
 * player's save. TurretRewards and AbilityRewards offer the same static functions under the same
 * names, so a template can take either one as its family. An item starts with LookOf, which
 * resolves a type's name and icons, and is then filled in by MakePrintItem or MakeCardItem.
 * LookItem does the same for a whole reward kind, and MergeItem joins items that show the same
 * text.
 */
#include "economy/rewards/CardFamilies.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/cards/RarityResources.h"
#include "data/design/shop/ShopResources.h"

namespace economy {

namespace {

/// What an item shows of a card type. A stored type without a definition still gets a name.
struct CardLook {
    std::string name;
    Sprite cardIcon;
    Sprite printIcon;
};

CardLook LookOf(TurretType type) {
    const auto turret = AppData::Instance()->GetTurretItemDataByType(type);
    return turret ? CardLook{turret->itemName, turret->sprite, turret->blueprintSprite} : CardLook{EnumName(type)};
}

CardLook LookOf(AbilityType type) {
    const AbilityData* ability = AppData::Instance()->GetAbilityDataByType(type);
    return ability ? CardLook{ability->abilityName, ability->sprite, ability->greenBlueprintSprite}
                   : CardLook{EnumName(type)};
}

const ShopResources& Shop() {
    return *AppData::Instance()->shopResources;
}

// Index holds the card type as a number. PrintDrops casts it back to learn which type was drawn,
// so a print item needs it set.
template <class Type>
RewardItemDTO MakePrintItem(Type type, int amount, RewardType kind, const Sprite& background) {
    const CardLook look = LookOf(type);
    return {.icon = look.printIcon,
            .background = background,
            .color = Color::White(),
            .text = look.name,
            .amount = amount,
            .rewardType = kind,
            .Index = static_cast<int>(type)};
}

// Leaves rewardType and Index at their defaults; GrantCards fills them in afterwards. The kind
// passed here serves to find the background.
RewardItemDTO MakeCardItem(const CardLook& look, RewardType kind, RarityType rarity) {
    const RarityData* rank = AppData::Instance()->GetRarityDataByType(rarity);
    return {.icon = look.cardIcon,
            .background = LookItem(kind, 1).background,
            .color = rank ? rank->rarityColor : Color::White(),
            .text = look.name,
            .amount = 1,
            .rank = rarity};
}

} // namespace

std::vector<TurretType> TurretRewards::OwnedTypes() {
    return CurrentInventory().GetAllPlayerTurretsTypes();
}

void TurretRewards::AddPrint(const Print& print) {
    CurrentInventory().playerTurretBlueprints->AddTurretBlueprint(print);
}

TurretItemPtr TurretRewards::AddCard(Type type, RarityType rarity) {
    return CurrentPlayerData().AddTurretToInventory(*PlayerData::CreateTurretItem(type, rarity));
}

RewardItemDTO TurretRewards::PrintItem(Type type, int amount) {
    return MakePrintItem(type, amount, RewardType::Blueprint, Shop().blueprintBackground);
}

RewardItemDTO TurretRewards::CardItem(Type type, RarityType rarity) {
    return MakeCardItem(LookOf(type), kCardKind, rarity);
}

std::vector<AbilityType> AbilityRewards::OwnedTypes() {
    return CurrentInventory().GetAllPlayerAbilitiesTypes();
}

void AbilityRewards::AddPrint(const Print& print) {
    CurrentInventory().playerGreenBlueprints->AddGreenPrint(print);
}

AbilityItemPtr AbilityRewards::AddCard(Type type, RarityType rarity) {
    return CurrentPlayerData().AddAbilityToInventory(*PlayerData::CreateAbilityItem(type, rarity));
}

RewardItemDTO AbilityRewards::PrintItem(Type type, int amount) {
    return MakePrintItem(type, amount, RewardType::Greenprint, Shop().greenprintBackground);
}

RewardItemDTO AbilityRewards::CardItem(Type type, RarityType rarity) {
    return MakeCardItem(LookOf(type), kCardKind, rarity);
}

RewardItemDTO LookItem(RewardType kind, int amount) {
    const RewardData* found = Shop().GetRewardData(kind);
    // A kind without an entry gets a default look, so the caller still receives an item with its
    // kind and amount.
    const RewardData look = found ? *found : RewardData{};
    return {.icon = look.icon,
            .background = look.background,
            .color = look.rewardColor,
            .text = look.title,
            .amount = amount,
            .rewardType = kind};
}

// Items keep the order in which their texts first appeared. Cards named A, B and A, each with
// amount 1, end as A with 2 and B with 1.
void MergeItem(RewardItems& items, RewardItemDTO item) {
    if (RewardItemDTO* same = FindBy(items, &RewardItemDTO::text, item.text)) {
        // The rest of the incoming item, such as its rank and index, is dropped, so merging suits
        // items that differ in amount alone.
        same->amount += item.amount;
    } else {
        items.push_back(std::move(item));
    }
}

} // namespace economy
