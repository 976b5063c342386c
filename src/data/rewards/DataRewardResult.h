#pragma once

#include "data/enums/ChestType.h"
#include "data/records/CardItems.h"
#include "data/rewards/Reward.h"
#include "foundation/Prelude.h"

namespace data {

struct TurretCardReward {
    TurretType turretType = TurretType::None;
    RarityType rarityType = RarityType::Common;
    FIELDS(turretType, rarityType)
};

struct AbilityCardReward {
    AbilityType abilityType = AbilityType::None;
    RarityType rarityType = RarityType::Common;
    FIELDS(abilityType, rarityType)
};

/// What one battle end, chest or tutorial grant gave. Also authored, as the contents of a predefined chest.
struct DataRewardResult {
    int coinReward = 0;
    int GemReward = 0;
    int SilverKeyReward = 0;
    int GoldenKeyReward = 0;
    int CoinHourReward = 0;
    int RevievCointReward = 0;
    int playerXpReward = 0;
    int playerXpLevelUps = 0;
    /// Over how many card types a predefined grant spreads its prints; 0 means no limit.
    int MaxBluePrintTypes = 0;
    int MaxGreenPrintTypes = 0;
    std::vector<BlueprintItem> blueprintItems;
    std::vector<GreenBlueprintItem> greenBlueprintItems;
    std::vector<TurretCardReward> turretRewards;
    std::vector<AbilityCardReward> abilityTypes;
    std::vector<ChestType> chestTypes;
    std::vector<Reward> chapterChestBonusRewards;
    FIELDS(coinReward, GemReward, SilverKeyReward, GoldenKeyReward, CoinHourReward, RevievCointReward, playerXpReward,
           playerXpLevelUps, MaxBluePrintTypes, MaxGreenPrintTypes, blueprintItems, greenBlueprintItems, turretRewards,
           abilityTypes, chestTypes, chapterChestBonusRewards)
};

} // namespace data
