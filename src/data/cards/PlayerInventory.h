#pragma once

#include <cstdint>

#include "data/cards/CardList.h"
#include "data/cards/JokerInventory.h"
#include "data/cards/PrintStocks.h"
#include "data/enums/CurrencyType.h"

namespace data {

struct LevelupCost;

/// What card levels cost, or what taking them off frees. Prints are blueprints or greenprints, by the card's family.
struct LevelResources {
    int coins = 0;
    int prints = 0;
    int legendaryTokens = 0;

    /// The amounts of a cost row; a missing row counts 0.
    static LevelResources Of(const LevelupCost* row);

    bool Covers(const LevelResources& cost) const;
    LevelResources& operator+=(const LevelResources& other);
    LevelResources& operator-=(const LevelResources& other);
    bool operator==(const LevelResources&) const = default;
};

/// Everything the player owns apart from currencies. The owned cards are the current deck's followed by the
/// collection's. A merge replaces the profile's inventory, so look it up at each use.
/// A cost row may be null wherever it is a pointer: the table has no such level.
class PlayerInventory {
public:
    int currentChapter = 0;
    int unlockedChapters = 0;
    /// With `playerCurrentAbilities`, the lists that seed the first deck.
    std::shared_ptr<PlayerTurrets> playerCurrentTurrets;
    /// The collection: owned turrets outside the current deck.
    std::shared_ptr<PlayerTurrets> playerTurrets;
    std::shared_ptr<PlayerBlueprints> playerTurretBlueprints;
    std::shared_ptr<PlayerAbility> playerCurrentAbilities;
    /// The collection: owned abilities outside the current deck.
    std::shared_ptr<PlayerAbility> playerAbilities;
    std::shared_ptr<PlayerGreenBlueprints> playerGreenBlueprints;
    std::shared_ptr<JokerInventory> jokerInventory;
    int maxAbilitySelectAllowed = 1;

    /// A card of any inventory has risen a level.
    static inline Event<> OnCardUpgrade;

    PlayerInventory();
    /// A new inventory that shares the card lists and print stocks of this one, with its own jokers.
    std::shared_ptr<PlayerInventory> Copy() const;
    void EnsureInitialized();

    Cards<TurretItem> GetAllPlayerTurrets() const;
    Cards<AbilityItem> GetAllPlayerAbilities() const;
    std::vector<TurretType> GetAllPlayerTurretsTypes() const;
    std::vector<AbilityType> GetAllPlayerAbilitiesTypes() const;
    Cards<TurretItem>& GetCollectionTurrets() { return playerTurrets->Turrets(); }
    Cards<AbilityItem>& GetCollectionAbilities() { return playerAbilities->Abilities(); }
    /// The collection's abilities, then the deck's, then one card for each ability not yet owned.
    Cards<AbilityItem> GetAllGameAbilities() const;
    int CurrentTurretCount() const;
    /// Whether the current deck holds this very record.
    bool HasTurret(const TurretItemPtr& turretItem) const;
    bool HasAbility(const AbilityItemPtr& abilityItem) const;
    bool CanEquipAbility() const;

    bool CanLevelUpTurret(const LevelupCost* cost, TurretType turretType) const;
    bool CanLevelUpAbility(const LevelupCost* cost, AbilityType abilityType) const;
    bool EnoughCoinToLevelUpCard(const LevelupCost* cost) const;
    bool EnoughBlueprints(const LevelupCost* cost, TurretType turretType) const;
    bool EnoughGreenprints(const LevelupCost* cost, AbilityType abilityType) const;
    bool EnoughLegendaryToken(const LevelupCost* cost) const;
    int GetInsufficientCoinAmount(const LevelupCost* cost) const;
    /// Negative when the player has more than enough.
    int64_t NeededCurrencyAmount(int amount, CurrencyType currencyType) const;

    /// Raises an owned card one level and charges its prints and coins; with `useGems`, the whole coin balance.
    /// The caller checks the balances and charges the legendary tokens.
    void LevelUpTurret(const LevelupCost* cost, const TurretItemPtr& turretItem, bool useGems);
    void LevelUpAbility(const LevelupCost* cost, const AbilityItemPtr& abilityItem, bool useGems);
    /// Raises an owned card one level for prints and joker prints. The caller charges coins and tokens.
    bool TryLevelUpTurretWithJokers(const TurretItemPtr& turretItem, int normalPrints, int jokerPrints);
    bool TryLevelUpAbilityWithJokers(const AbilityItemPtr& abilityItem, int normalPrints, int jokerPrints);

    // Each takes one level off an owned card and adds the row to a running sum, which the caller reads and resets.
    void DecreaseTurretLevel(const LevelupCost* levelUpCost, const TurretItemPtr& turretItem);
    void DecreaseAbilityLevel(const LevelupCost* levelUpCost, const AbilityItemPtr& abilityItem);
    // The same on a scratch copy of a card, for a preview: no deck is touched.
    void CalculateDecreaseTurretLevel(const LevelupCost* levelUpCost, TurretItem& turretItem);
    void CalculateDecreaseAbilityLevel(const LevelupCost* levelUpCost, AbilityItem& abilityItem);

    LevelResources GetSumOfTurretCostAndBluePrint() const { return turretSum; }
    LevelResources GetSumOfAbilityCostAndGreenPrint() const { return abilitySum; }
    void ResetSumOfTurretCostAndBluePrint() { turretSum = {}; }
    void ResetSumOfAbilityCostAndGreenPrint() { abilitySum = {}; }

    FIELDS(currentChapter, unlockedChapters, playerCurrentTurrets, playerTurrets, playerTurretBlueprints,
           playerCurrentAbilities, playerAbilities, playerGreenBlueprints, jokerInventory, maxAbilitySelectAllowed)

private:
    LevelResources turretSum;
    LevelResources abilitySum;
};

} // namespace data
