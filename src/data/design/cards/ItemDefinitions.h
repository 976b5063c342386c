/*
 * Defines the cards of a battle as one family under a shared base, so that a single list of base
 * pointers can mix them. Each derived constructor passes its category to the base, and GetTemplate
 * yields the prefab without the caller knowing the derived type. Upgrade, swap and move cards do
 * not override it and so return the base's empty prefab.
 */
#pragma once

#include "data/design/StatData.h"
#include "data/enums/BoardTypes.h"
#include "data/enums/CardTypes.h"
#include "data/enums/DeckItemTypes.h"
#include "data/enums/EnemyTypes.h"
#include "foundation/Prelude.h"

namespace data {

/// The definition of a card that a battle can offer.
struct BaseItemData {
    /// A text key, like `inGameDescription`.
    std::string itemName;
    Sprite sprite;
    // Stays until a description is set, so a card without one is noticeable instead of blank.
    std::string inGameDescription = "MISSING IN GAME DESCRIPTION";
    DeckItemType itemType = DeckItemType::None;

    explicit BaseItemData(DeckItemType type) : itemType(type) {}
    // Virtual because cards are held through BaseItemData pointers; deleting a derived card
    // through a plain base pointer would otherwise be undefined behaviour.
    virtual ~BaseItemData() = default;

    /// What the battle places for this card; empty for cards that place nothing.
    virtual Prefab GetTemplate() const { return {}; }
};

struct TurretItemData : BaseItemData {
    int id = 0;
    Sprite blueprintSprite;
    TurretType turretType = TurretType::None;
    Prefab turretTemplate;
    ProjectileType projectileType = ProjectileType::None;
    ClassType classType = ClassType::None;
    std::string description;
    /// The rank that the tower's info view shows.
    RarityType turretDisperation = RarityType::None;
    // The entries have the form that ItemLevelupCalculator::CalculateStat takes as its design
    // argument. For damage it ignores statValue and reads the tower table instead.
    StatList stats;
    std::vector<TurretTagType> turretTags;
    TargetType targetType = TargetType::None;
    bool isRotatable = false;
    bool hasRange = false;
    bool isBuffable = false;
    bool faceRoadOnSpawn = false;
    FIELDS(itemName, sprite, inGameDescription, itemType, id, blueprintSprite, turretType, turretTemplate,
           projectileType, classType, description, turretDisperation, stats, turretTags, targetType, isRotatable,
           hasRange, isBuffable, faceRoadOnSpawn)

    TurretItemData() : BaseItemData(DeckItemType::Turret) {}
    Prefab GetTemplate() const override { return turretTemplate; }
};

struct RoadItemData : BaseItemData {
    RoadType roadType = RoadType::None;
    Prefab roadTemplate;
    // Unlike the lists of tower and misc cards, this one leaves out itemType, so the category
    // comes from the constructor alone.
    FIELDS(itemName, sprite, inGameDescription, roadType, roadTemplate)

    RoadItemData() : BaseItemData(DeckItemType::Road) {}
    Prefab GetTemplate() const override { return roadTemplate; }
};

struct MiscItemData : BaseItemData {
    MiscType miscType = MiscType::None;
    Prefab objectTemplate;
    FIELDS(itemName, sprite, inGameDescription, itemType, miscType, objectTemplate)

    MiscItemData() : BaseItemData(DeckItemType::ExtraField) {}
    Prefab GetTemplate() const override { return objectTemplate; }
};

struct ExtraRangeItemData : BaseItemData {
    /// Percent.
    float rangeModifier = 1.0f;
    Prefab objectTemplate;
    FIELDS(itemName, sprite, inGameDescription, rangeModifier, objectTemplate)

    ExtraRangeItemData() : BaseItemData(DeckItemType::ExtraRange) {}
    Prefab GetTemplate() const override { return objectTemplate; }
};

/// The in-battle upgrade of one tower type or one ability.
struct UpgradeItemData : BaseItemData {
    // Both types start as None, so whoever creates the card must set the one that it upgrades.
    TurretType turretType = TurretType::None;
    AbilityType abilityType = AbilityType::None;

    UpgradeItemData() : BaseItemData(DeckItemType::Upgrade) {}
};

struct SwapItemData : BaseItemData {
    FIELDS(itemName, sprite, inGameDescription)

    SwapItemData() : BaseItemData(DeckItemType::Switch) {}
};

struct MoveItemData : BaseItemData {
    FIELDS(itemName, sprite, inGameDescription)

    MoveItemData() : BaseItemData(DeckItemType::Move) {}
};

} // namespace data
