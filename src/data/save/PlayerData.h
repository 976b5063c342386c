#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/cards/PlayerInventory.h"

namespace data {

/// A one-time attribution milestone.
struct EventProgression {
    static constexpr const char* kNotReached = "0";
    static constexpr const char* kReached = "1";

    std::string eventName;
    std::string hasReached = kNotReached;

    FIELDS(eventName, hasReached)
};

struct PlayerReachedEventProgression {
    std::vector<EventProgression> eventProgressions;

    FIELDS(eventProgressions)
};

/// The player's cards and reached events, with the operations that grant cards and set up a new player.
class PlayerData {
public:
    std::shared_ptr<PlayerInventory> inventory = std::make_shared<PlayerInventory>();
    std::shared_ptr<PlayerReachedEventProgression> playerReachedEventProgression =
        std::make_shared<PlayerReachedEventProgression>();

    static TurretItemPtr CreateTurretItem(TurretType turretType, RarityType rarityType);
    static AbilityItemPtr CreateAbilityItem(AbilityType abilityType, RarityType rarityType);
    static ClassType GetClassWithTurretType(TurretType turretType);
    static ClassType GetClassWithAbilityType(AbilityType abilityType);
    static std::shared_ptr<PlayerInventory> DefaultInventory();

    // The current deck's cards.
    Cards<TurretItem>& SelectedTurrets() const;
    Cards<AbilityItem>& SelectedAbilities() const;
    // The collection alone, without the deck.
    Cards<TurretItem>& AllPlayerTurrets() const { return inventory->GetCollectionTurrets(); }
    Cards<AbilityItem>& AllPlayerAbilities() const { return inventory->GetCollectionAbilities(); }

    bool HasEnoughCards() const;
    /// Looks in the current deck.
    TurretItemPtr GetTurretItemByType(TurretType turretType) const;
    // These look in the current deck, then in the collection.
    TurretItemPtr FindTurret(TurretType turretType) const;
    AbilityItemPtr FindAbility(AbilityType abilityType) const;
    TurretItemPtr FindCurrentItemTurret(TurretType turretType, int level, RarityType rarityType) const;

    /// Stores a copy in the collection and returns it. The caller saves.
    TurretItemPtr AddTurretToInventory(const TurretItem& turretItem);
    AbilityItemPtr AddAbilityToInventory(const AbilityItem& abilityItem);
    void GrantBlueprints(int amount);
    void GrantGreenprints(int amount);
    void GrantRandomTurret(RarityType rarity);

    void SetProgressionData(std::shared_ptr<PlayerReachedEventProgression> progression);
    std::shared_ptr<PlayerReachedEventProgression> ResetProgressionData();
    /// Deals the cards of the first-battle tutorial and takes everything else away.
    void SetPreTutorialData();
    /// Deals the deck and the collection with which the player leaves the first-battle tutorial.
    void SetPostTutorialCards();
    void ResetData();
    void CreateDefaultData();

    void OnDeserialized();

    FIELDS(inventory, playerReachedEventProgression)
};

} // namespace data
