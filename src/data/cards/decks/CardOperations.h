#pragma once

#include "data/records/CardItems.h"

namespace analytics {
class AnalyticData;
}

namespace data {

struct TransferTurretAndSkillData;
/// The part of `AppData` that the collection screens use to ask about the player's cards and to change them.
/// The rules themselves are `DeckRules`, `CardQueries` and `CardTransfer`.
class CardOperations {
public:
    static inline Event<TurretType> TurretMarkedAsSeen;
    static inline Event<AbilityType> AbilityMarkedAsSeen;
    /// The player is to be asked whether the second card's rank goes to the first. The function does it, and says
    /// whether the deck card could rise in level then.
    static inline Event<const TransferTurretAndSkillData&, std::function<bool()>> OnTransferOffered;

    // What merge-all has made; the merge tab shows and clears them.
    Cards<TurretItem> turretMergeResult;
    Cards<AbilityItem> abilityMergeResult;

    // Decks. Each change saves.
    static void CheckForDeckCount();
    static void EquipTurret(const TurretItemPtr& turretItem);
    static void EquipAbility(const AbilityItemPtr& abilityItem, bool showToast);
    static void UnEquipTurret(const TurretItemPtr& turretItem);
    static void UnEquipAbility(const AbilityItemPtr& abilityItem);
    static bool AreTurretsEqual(const TurretItem& a, const TurretItem& b);
    static bool AreAbilitiesEqual(const AbilityItem& a, const AbilityItem& b);
    static void LogEquip(const TurretItem& turretItem);
    static void LogEquip(const AbilityItem& abilityItem);
    static void LogUnequip(const TurretItem& turretItem);
    static void LogUnequip(const AbilityItem& abilityItem);

    // Levels. Legendary tokens are tested and charged by the caller, who also saves.
    static void UpgradeTurretItem(const TurretItemPtr& turretItem, bool isUpgradedWithGem);
    static void UpgradeAbilityItem(const AbilityItemPtr& abilityItem, bool isUpgradedWithGem);
    static void LogLevelUp(const TurretItem& turretItem);
    static void LogLevelUp(const AbilityItem& abilityItem);
    static bool HasEnoughBluePrintForUpgrade(const TurretItem& turretItem);
    static bool HasEnoughGreenPrintForUpgrade(const AbilityItem& abilityItem);
    /// Among the cards that can be upgraded now; null when there is none.
    static TurretItemPtr GetTurretWithTheLowestLevel();
    static AbilityItemPtr GetAbilityItemWithTheLowestLevel();
    /// Takes one level off a scratch copy and adds its price to the inventory's running sum.
    static void CalculateDisassembleTurretResources(TurretItem& turretItem);
    static void CalculateDisassembleAbilityResources(AbilityItem& abilityItem);
    /// Takes one level off an owned card. The refund comes from the preview, not from the sum that this adds.
    static void DisassembleTurret(const TurretItemPtr& turretItem);
    static void DisassembleAbility(const AbilityItemPtr& abilityItem);

    // Transfers.
    /// True when it has offered the player a transfer from this card, which is then not to be equipped.
    static bool CheckTurretTransferPopUp(const TurretItemPtr& turretItem);
    static bool CheckAbilityTransferPopUp(const AbilityItemPtr& abilityItem);
    static bool IsTurretReplaceableForTransfer(const TurretItem& turretItem);
    static bool IsAbilityReplaceableForTransfer(const AbilityItem& abilityItem);
    /// The deck's card of the same type, or null.
    static TurretItemPtr ReplaceableTurret(const TurretItem& turretItem);
    static AbilityItemPtr ReplaceableAbility(const AbilityItem& abilityItem);
    static void ConfirmTurretTransfer(const TurretItemPtr& lowerRankCardInPlayerDeck, const TurretItemPtr& turretItem);
    static void ConfirmAbilityTransfer(const AbilityItemPtr& lowerRankCardInPlayerDeck,
                                       const AbilityItemPtr& abilityItem);

    // Merges.
    /// Merges every complete group once, and appends the new cards to the merge result.
    void MergeAllMergeableTurrets();
    void MergeAllMergeableAbilities();
    static bool IsTurretMergeable(const TurretItem& turretItem);
    static bool IsAbilityMergeable(const AbilityItem& abilityItem);
    static bool IsTurretMergeableAfterClaim(const TurretItem& turretItem);
    static bool IsAbilityMergeableAfterClaim(const AbilityItem& abilityItem);
    static bool IsAnyTurretMergeable();
    static bool IsAnyAbilityMergeable();

    // Badges.
    static bool IsTurretReplaceable(const TurretItem& turretItem);
    static bool IsAbilityReplaceable(const AbilityItem& abilityItem);
    static bool IsAnyTurretReplaceable();
    static bool IsAnyAbilityReplaceable();
    static bool IsBestTurretItem(const TurretItemPtr& turretItem);
    static bool IsBestAbilityItem(const AbilityItemPtr& abilityItem);
    static bool IsAnyTurretUpgradeable(CardScope scope);
    static bool IsAnyAbilityUpgradeable(CardScope scope);
    static bool IsTurretNew(TurretType turretType);
    static bool IsAbilityNew(AbilityType abilityType);
    static bool IsAnyTurretNew();
    static bool IsAnyAbilityNew();
    static void MarkTurretAsSeen(TurretType turretType);
    static void MarkAbilityAsSeen(AbilityType abilityType);

    /// Sends a milestone that the profile lists to the attribution provider, once in the profile's life.
    static void SendAttributionEvent(const std::string& chapterStartName, const analytics::AnalyticData& data);
};

} // namespace data
