#pragma once

#include "data/records/BattleBill.h"
#include "data/records/ChestRecords.h"
#include "data/records/QuestRecords.h"
#include "data/records/SeasonPassProfileState.h"
#include "data/records/ShopRecords.h"
#include "data/records/TutorialState.h"
#include "data/save/PlayerData.h"
#include "data/save/ProgressionData.h"

namespace data {

struct MainHallStatLevels {
    int levelupCount = 0;
    int healthLevel = 0;
    int damageLevel = 0;
    int attackSpeed = 0;

    /// The levels that a new player starts with.
    void ResetData() { *this = {.levelupCount = 2, .healthLevel = 1}; }

    FIELDS(levelupCount, healthLevel, damageLevel, attackSpeed)
};

/// A card type obtained for the first time and not yet looked at. One of the two types is `None`.
struct NewClaim {
    std::string name;
    TurretType turretType = TurretType::None;
    AbilityType abilityType = AbilityType::None;
    bool isNew = false;

    FIELDS(name, turretType, abilityType, isNew)
};

struct SettingData {
    bool music = true;
    bool sfx = true;
    bool hapticFeedback = true;
    bool damageText = true;

    FIELDS(music, sfx, hapticFeedback, damageText)
};

struct ChapterPlayData {
    int chapterId = 0;
    int normalPlayCount = 0;
    int epicPlayCount = 0;

    FIELDS(chapterId, normalPlayCount, epicPlayCount)
};

/// Of a profile that has gone on with another player's account.
struct AccountLoan {
    /// The player for whom the earned counters are set.
    std::string playerId;
    /// How much of them is what the others have spent of their purchases.
    KeyedTable<CurrencyType> amounts;
    /// That spending, by player, as of when he last gave way.
    std::map<std::string, KeyedTable<CurrencyType>> spent;

    FIELDS(playerId, amounts, spent)
};

/// The save root for all game progress. The names and the order of the fields are the file format.
/// The five shared records are unset in a new profile until `CompleteProfile` has run.
struct UserProfile {
    std::shared_ptr<PlayerData> playerData;
    std::shared_ptr<MainHallStatLevels> mainHallStatLevels;
    std::shared_ptr<ChestListWrapper> chestData;
    std::shared_ptr<PlayerReachedEventProgression> playerReachedEventProgressData;
    std::shared_ptr<ProgressionData> progressionData;
    std::optional<data::DailyChestDeleteDto> DailyChestDeleteDto;
    std::optional<DailyChestSpeedUpDTO> DailyChestSpeedUpDto;
    std::vector<int> seenAnnouncements;
    /// The ids that older saves used for completed menu tutorials; only read.
    std::vector<int> passedMenuTutorials;
    std::map<std::string, TutorialState> tutorialStates;
    std::vector<NewClaim> newClaims;
    std::optional<DailyRewardStats> dailyRewardStats;
    QuestResourcesDTO QuestResources;
    std::optional<data::QuestsCollectionData> QuestsCollectionData;
    SeasonPassProfileState seasonPassState;
    HighPowerSupplyState highPowerSupply;
    std::string localizationId = "en";
    std::optional<LastDailyShopUpdate> lastDailyShopUpdateTime;
    bool isPassedGameTutorial = false;
    /// The app version that last started with this profile.
    std::optional<std::string> gameVersion;
    bool playerXpMigrationCheckDone = false;

    int adUses = 0;
    int coinAdUses = 0;
    std::optional<std::string> adCooldownEndTime;
    std::optional<std::string> coinAdCooldownEndTime;
    SettingData settingData;
    DateTime DailyGemCooldownEnd;
    DateTime LastDailyDropGemClaimTime;
    std::optional<DateTime> StandardChestCooldownEnd;
    std::optional<DateTime> OpalChestCooldownEnd;
    DateTime DailyCoinCooldownEnd;
    DateTime UpgradePanelAfterLosingCooldownEnd;
    bool hintPanelDismissed = false;
    DateTime TimeBetweenAdCooldownEnd;
    DateTime EndlessRouletteAdCooldownEnd;
    DateTime LastQuickEarnResetTime;
    int QuickEarningClaimedCount = 0;
    DateTime LastSpinTicketResetTime;
    bool QuickEarningClaimedAd = false;
    /// With `DailyGemClaimCount`, the free claims that are left today.
    int DailyCoinClaimCount = 2;
    int DailyGemClaimCount = 3;
    bool isAdForStandardChestInShopActive = false;
    bool isAdForOpalChestInShopActive = false;
    bool isMergeButtonActive = false;
    DateTime LastOfflineEarningTime;
    DateTime LastAdSeenTime;
    int TotalPlaySessions = 0;
    double TotalPlayTimeInSeconds = 0.0;
    std::map<std::string, int> luckySpinSkuDailyBuy;
    std::map<std::string, int> QuestsStats;
    OfferPackSplashSaveData activeOfferPackSplash;
    MiniMidiMaxiSaveData miniMidiMaxi;

    std::vector<PlayerDeckItem> PlayerDecks;
    int selectedDeckIndex = 0;
    int unlockedDeckSlotCount = 1;
    /// A deck slot has been bought with gems.
    bool hasUsedGemPurchase = false;
    std::string username = "General";
    bool hasUsedFreeChangeName = false;
    std::optional<std::vector<ChapterPlayData>> ChapterPlayDatas;

    // The ledger's counters: change them through `DataHub` only.
    int64_t earnedGem = 0;
    int64_t spentGem = 0;
    int64_t earnedCoin = 0;
    int64_t spentCoin = 0;
    int64_t earnedGoldenKey = 0;
    int64_t spentGoldenKey = 0;
    int64_t earnedSilverKey = 0;
    int64_t spentSilverKey = 0;
    int64_t earnedReviveCoin = 0;
    int64_t spentReviveCoin = 0;
    int64_t earnedSpinTicket = 0;
    int64_t spentSpinTicket = 0;
    int64_t earnedLegendaryToken = 0;
    int64_t spentLegendaryToken = 0;

    /// The ids of the account's purchases whose goods are in this profile.
    std::vector<std::string> purchases;
    /// Season passes that were paid for and wait for the season's next operation.
    std::vector<SeasonPassTrack> paidPasses;
    BattleBill battleBill;
    AccountLoan loan;

    bool IsTutorialCompleted(const std::string& key) const;

    FIELDS(playerData, mainHallStatLevels, chestData, playerReachedEventProgressData, progressionData,
           DailyChestDeleteDto, DailyChestSpeedUpDto, seenAnnouncements, passedMenuTutorials, tutorialStates, newClaims,
           dailyRewardStats, QuestResources, QuestsCollectionData, seasonPassState, highPowerSupply, localizationId,
           lastDailyShopUpdateTime, isPassedGameTutorial, gameVersion, playerXpMigrationCheckDone, adUses, coinAdUses,
           adCooldownEndTime, coinAdCooldownEndTime, settingData, DailyGemCooldownEnd, LastDailyDropGemClaimTime,
           StandardChestCooldownEnd, OpalChestCooldownEnd, DailyCoinCooldownEnd, UpgradePanelAfterLosingCooldownEnd,
           hintPanelDismissed, TimeBetweenAdCooldownEnd, EndlessRouletteAdCooldownEnd, LastQuickEarnResetTime,
           QuickEarningClaimedCount, LastSpinTicketResetTime, QuickEarningClaimedAd, DailyCoinClaimCount,
           DailyGemClaimCount, isAdForStandardChestInShopActive, isAdForOpalChestInShopActive, isMergeButtonActive,
           LastOfflineEarningTime, LastAdSeenTime, TotalPlaySessions, TotalPlayTimeInSeconds, luckySpinSkuDailyBuy,
           QuestsStats, activeOfferPackSplash, miniMidiMaxi, PlayerDecks, selectedDeckIndex, unlockedDeckSlotCount,
           hasUsedGemPurchase, username, hasUsedFreeChangeName, ChapterPlayDatas, earnedGem, spentGem, earnedCoin,
           spentCoin, earnedGoldenKey, spentGoldenKey, earnedSilverKey, spentSilverKey, earnedReviveCoin,
           spentReviveCoin, earnedSpinTicket, spentSpinTicket, earnedLegendaryToken, spentLegendaryToken, purchases,
           paidPasses, battleBill, loan)
};

} // namespace data
