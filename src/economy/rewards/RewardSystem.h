#pragma once

#include "data/rewards/DataRewardResult.h"
#include "data/rewards/RewardItemDTO.h"
#include "data/save/run/SavedRunRewards.h"
#include "foundation/scene/SceneSingleton.h"

namespace data {
struct ChapterConfig;
}

namespace economy {

class BattleRewards;

/// The one place where a typed reward becomes holdings. The static operations work in every scene and save nothing:
/// whoever grants saves. The component lives in the battle scene and holds that battle's `BattleRewards`.
class RewardSystem : public SceneSingleton<RewardSystem> {
public:
    /// Over how many card types prints are spread, unless the caller has a limit of its own.
    static constexpr int kDefaultTypeLimit = 3;

    /// Once for each display item of a grant.
    static inline Event<const RewardItemDTO&, SinkSourceReason, Vec3> OnRewardGranted;
    /// For each card that a first win unlocks.
    static inline Event<TurretItemPtr> OnTurretAddedToInventory;
    static inline Event<AbilityItemPtr> OnAbilityAddedToInventory;
    static inline Event<> OnGameEndRewardFinished;

    /// Grants one reward, announces its display items and returns them.
    static RewardItems HandleReward(const Reward& reward, bool isIap, SinkSourceReason reason,
                                    int typeLimit = kDefaultTypeLimit, Vec3 startPos = {});
    static RewardItems GrantInGameReward(const Reward& reward, Vec3 worldPosition, int typeLimit = kDefaultTypeLimit);
    static void PublishRewardGranted(const RewardItems& items, SinkSourceReason reason, Vec3 position);

    // These grant without announcing. The type `None` draws from the types that the player owns.
    static RewardItems AddBlueprints(int amount, int typeLimit, TurretType turretType, bool addToDeck);
    static RewardItems AddGreenprints(int amount, int typeLimit, AbilityType abilityType, bool addToDeck);
    static RewardItems UnlockTurrets(int count, RarityType rarity, TurretType turretType);
    static RewardItems UnlockAbilities(int count, RarityType rarity, AbilityType abilityType);
    static RewardItems AddJokers(JokerKind kind, int amount, RarityType rarity);

    /// `typeLimit` owned types, different ones while there are enough.
    static std::vector<TurretType> DetermineBlueprints(int typeLimit);
    /// Empty during the tutorial battle.
    static std::vector<AbilityType> DetermineGreenprints(int typeLimit);

    /// Cards of one given type and rank, announced.
    static RewardItems GrantTurretCard(TurretType turretType, RarityType rarity, int count, SinkSourceReason reason);
    static RewardItems GrantAbilityCard(AbilityType abilityType, RarityType rarity, int count, SinkSourceReason reason);

    // These grant nothing.
    static RewardItems CreateJokerRewardItems(JokerKind kind, int amount, RarityType rarity);
    static RewardItems CreateConfiguredRewardItems(const Reward& reward);
    /// For jokers and legendary tokens; empty for every other kind.
    static RewardItems CreateRewardPreview(const Reward& reward);
    static std::string GetJokerDisplayName(JokerKind kind, RarityType rarity);
    static int CalculateOfflineCoinReward(int hours, int coinsPerHour);
    /// At the current offline rate.
    static int CoinsForHours(int hours);

    /// True from a win until its finish screen shows. Clearing it raises `OnGameEndRewardFinished`.
    static bool IsGameEndReward();
    static void SetIsGameEndReward(bool value);

    /// Plans this battle's coins and print drops, or takes them from the run that it resumes.
    void Init(const ChapterConfig& chapter, bool isTutorial,
              const std::optional<SavedRunRewards>& savedRun = std::nullopt);
    /// Throws before `Init`.
    BattleRewards& Battle() const;
    /// Both pay the battle's end. `waveIndex` counts from 0.
    DataRewardResult ReceiveRewardWin(int waveIndex);
    DataRewardResult ReceiveRewardLoss(int waveIndex);

private:
    std::shared_ptr<BattleRewards> battle;
};

} // namespace economy
