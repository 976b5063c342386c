#include <cstdio>

#include "data/files/DataSecurityManager.h"
#include "platform/Files.h"
#include "platform/Settings.h"
#include "support/PlayerFixture.h"

namespace data {
namespace {

using testing::HasSubstr;

/// The expected texts are broken over lines, and write the minimum date as NEVER.
std::string Compact(std::string text) {
    std::erase_if(text, [](char c) { return c == '\n' || c == ' '; });
    for (size_t at = text.find("NEVER"); at != std::string::npos; at = text.find("NEVER")) {
        text.replace(at, 5, R"("0001-01-01T00:00:00")");
    }
    return text;
}

std::string OutputOf(const std::string& command) {
    const std::unique_ptr<FILE, int (*)(FILE*)> pipe(popen(command.c_str(), "r"), pclose);
    std::string output(256, '\0');
    output.resize(fread(output.data(), 1, output.size(), pipe.get()));
    return output;
}

using SaveFormat = support::PlayerFixture;

TEST_F(SaveFormat, NewRootsAreWrittenKeyForKey) {
    EXPECT_EQ(ToJson(UserAccount()).Dump(), Compact(R"({"gameCenterId":null,"LastUtcTime":NEVER,
        "deviceUniqueIdentifier":null,"lastGameVersion":null,"isBanned":false,"boughtChapterPacks":[],"isAdFree":false,
        "endSubscriptionsDate":{},"lastClaimDailySubscriptionsDate":{},"subscriptionClaimCount":{},"iapGem":0,
        "iapCoin":0,"iapSilverKey":0,"iapGoldenKey":0,"iapReviveCoin":0,"iapSpinTicket":0,"iapLegendaryToken":0,
        "purchases":[]})"));

    EXPECT_EQ(ToJson(UserProfile()).Dump(), Compact(R"({"playerData":null,"mainHallStatLevels":null,"chestData":null,
        "playerReachedEventProgressData":null,"progressionData":null,"DailyChestDeleteDto":null,
        "DailyChestSpeedUpDto":null,"seenAnnouncements":[],"passedMenuTutorials":[],"tutorialStates":{},"newClaims":[],
        "dailyRewardStats":null,"QuestResources":{"DailyMedal":0,"WeeklyMedal":0,"LastCollectedDailyChest":0,
        "LastCollectedWeeklyChest":0,"ClaimedDailyChests":[],"ClaimedWeeklyChests":[]},"QuestsCollectionData":null,
        "seasonPassState":{"seasonKey":null,"totalScore":0,"epicPassOwned":false,"legendaryPassOwned":false,
        "claimedFreeLevels":[],"claimedEpicLevels":[],"claimedLegendaryLevels":[],"claimedExtraRewards":0,
        "seasonStartPopupSeen":false,"deferredSeasonEndRewards":[],"pendingSeasonEndSummary":[],"endedSeasons":[],
        "undatedPasses":[]},"highPowerSupply":{"totalOpenings":0,"wishlistTurrets":[],"wishlistAbilities":[],
        "wishlistSaveCount":0,"wishlistBoostedDropCount":0},"localizationId":"en","lastDailyShopUpdateTime":null,"isPassedGameTutorial":false,
        "gameVersion":null,"playerXpMigrationCheckDone":false,"adUses":0,"coinAdUses":0,"adCooldownEndTime":null,
        "coinAdCooldownEndTime":null,"settingData":{"music":true,"sfx":true,"hapticFeedback":true,"damageText":true},
        "DailyGemCooldownEnd":NEVER,"LastDailyDropGemClaimTime":NEVER,"StandardChestCooldownEnd":null,
        "OpalChestCooldownEnd":null,"DailyCoinCooldownEnd":NEVER,"UpgradePanelAfterLosingCooldownEnd":NEVER,
        "hintPanelDismissed":false,"TimeBetweenAdCooldownEnd":NEVER,"EndlessRouletteAdCooldownEnd":NEVER,
        "LastQuickEarnResetTime":NEVER,"QuickEarningClaimedCount":0,"LastSpinTicketResetTime":NEVER,
        "QuickEarningClaimedAd":false,"DailyCoinClaimCount":2,"DailyGemClaimCount":3,
        "isAdForStandardChestInShopActive":false,"isAdForOpalChestInShopActive":false,"isMergeButtonActive":false,
        "LastOfflineEarningTime":NEVER,"LastAdSeenTime":NEVER,"TotalPlaySessions":0,"TotalPlayTimeInSeconds":0.0,
        "luckySpinSkuDailyBuy":{},"QuestsStats":{},
        "activeOfferPackSplash":{"sku":null,"eventKey":null,"campaignId":null,"endTime":NEVER},
        "miniMidiMaxi":{"schemaVersion":1,"opportunityNumber":0,"opportunityId":"","state":0,"firstShownAtUtc":NEVER,
        "expiresAtUtc":NEVER,"cooldownUntilUtc":NEVER,"purchasedSku":""},"PlayerDecks":[],"selectedDeckIndex":0,
        "unlockedDeckSlotCount":1,"hasUsedGemPurchase":false,"username":"General","hasUsedFreeChangeName":false,
        "ChapterPlayDatas":null,"earnedGem":0,"spentGem":0,"earnedCoin":0,"spentCoin":0,"earnedGoldenKey":0,
        "spentGoldenKey":0,"earnedSilverKey":0,"spentSilverKey":0,"earnedReviveCoin":0,"spentReviveCoin":0,
        "earnedSpinTicket":0,"spentSpinTicket":0,"earnedLegendaryToken":0,"spentLegendaryToken":0,"purchases":[],
        "paidPasses":[],"battleBill":{"battle":0,"isOver":false,"paid":{"_serializedList":[]}},
        "loan":{"playerId":"","amounts":{"_serializedList":[]},"spent":{}}})"));
}

TEST_F(SaveFormat, ADamagedTextCannotMakeASaveUnreadable) {
    UserAccount account;
    account.deviceUniqueIdentifier = "a\xff\xe2z";
    account.iapGem = 5;
    const auto read = FromJsonText<UserAccount>(ToJson(account).Dump());
    EXPECT_EQ(read.iapGem, 5);
    EXPECT_EQ(read.deviceUniqueIdentifier, "a\uFFFD\uFFFDz");
}

TEST_F(SaveFormat, InventoryIsWrittenKeyForKey) {
    PlayerInventory inventory;
    inventory.playerTurrets->AddCardToDeck({TurretType::Mines, RarityType::Rare, ClassType::Utility, 7});
    inventory.playerGreenBlueprints->AddGreenPrint({AbilityType::Shield, 4});
    inventory.jokerInventory->Add(JokerKind::TurretCard, 2, RarityType::Common);

    EXPECT_EQ(ToJson(inventory).Dump(), Compact(R"({"currentChapter":0,"unlockedChapters":0,
        "playerCurrentTurrets":{"Turrets":[]},
        "playerTurrets":{"Turrets":[{"turretType":14,"rarityType":3,"classType":5,"level":7}]},
        "playerTurretBlueprints":{"blueprints":[],"greenBlueprintItems":[]},"playerCurrentAbilities":{"Abilities":[]},
        "playerAbilities":{"Abilities":[]},"playerGreenBlueprints":{"greenBlueprints":[{"abilityType":2,"count":4}]},
        "jokerInventory":{"jokerBlueprints":0,"jokerGreenprints":0,"turretCards":[{"rarityType":1,"count":2}],
        "abilityCards":[]},"maxAbilitySelectAllowed":1})"));
}

TEST_F(SaveFormat, ChestTimeKeepsItsLastTick) {
    ActiveChest chest{.ChestType = ChestType::Gold, .ratio = 0.6f};
    chest.SetChestSaveTime(DateTime::Utc(2026, 1, 1) + TimeSpan{1});
    const std::string text = ToJson(chest).Dump();

    EXPECT_EQ(text, Compact(R"({"ChestType":2,"ratio":0.6,"ChestSaveTimeBinary":5250714242427387905,"isSelected":false,
        "rewardClaimed":false,"isReady":false,"chapterIndex":0,"waveIndex":0,"isFree":false,
        "ChestSaveTime":"2026-01-01T00:00:00.0000001Z"})"));
    EXPECT_EQ(FromJsonText<ActiveChest>(text).ChestSaveTimeBinary, chest.ChestSaveTimeBinary);
}

TEST_F(SaveFormat, OpenSslAgreesWithTheDigestOfBothFiles) {
    const std::string key = Device().settings->Get(DataSecurityManager::kKeySetting);
    ASSERT_EQ(key.size(), 17u);
    Await(Hub().SaveAllFiles());

    for (const char* name : {DataHub::kProfileFileName, DataHub::kAccountFileName}) {
        const std::string text = Device().files->Read(name).value();
        const std::string command =
            fmt::format("tail -n +2 '{}' | openssl dgst -sha1 -r -hmac '{}'", Device().files->PathOf(name), key);
        EXPECT_EQ(text.substr(0, 42), OutputOf(command).substr(0, 40) + "\n{");
    }
}

TEST_F(SaveFormat, ForeignLettersAreSignedAsQuestionMarksAndKept) {
    EXPECT_EQ(DataSecurityManager::HMACSHA1_Hash("aЖé€z"), DataSecurityManager::HMACSHA1_Hash("a???z"));
    CurrentProfile().username = "Жанна";
    Hub().SaveProfile();
    RestartAndLoad();
    EXPECT_EQ(CurrentProfile().username, "Жанна");
}

TEST_F(SaveFormat, APlayedProfileComesBackUnchanged) {
    CurrentPlayerData().SetPreTutorialData();
    CurrentPlayerData().GrantBlueprints(9);
    CurrentPlayerData().GrantRandomTurret(RarityType::Epic);
    CurrentProfile().chestData->Chests.push_back(std::make_shared<ActiveChest>());
    CurrentProfile().tutorialStates[TutorialKeys::Chest] = {TutorialKeys::Chest, TutorialStatus::Completed};
    CurrentProfile().lastDailyShopUpdateTime.emplace().savedItems.emplace(2);
    Hub().SaveProfile();
    const std::string saved = ToJson(CurrentProfile()).Dump();

    RestartAndLoad();
    EXPECT_EQ(ToJson(CurrentProfile()).Dump(), saved);
}

TEST_F(SaveFormat, GapsInAnOlderFileAreFilled) {
    *Hub().userProfile = FromJsonText<UserProfile>(R"({"unknown":1,"selectedDeckIndex":9,"settingData":null,
        "passedMenuTutorials":[1,5],"tutorialStates":{"merge":{"status":3}},
        "progressionData":{"passedWavesPerChapter":{"3":7}},
        "PlayerDecks":[{"PlayerTurrets":{"Turrets":[null,{"turretType":13,"rarityType":1}]},"PlayerAbilities":null},null],
        "playerData":{"playerReachedEventProgression":null,
            "inventory":{"playerTurrets":null,"jokerInventory":{"jokerBlueprints":-4,"turretCards":[
            {"rarityType":1,"count":2},{"rarityType":3,"count":0},{"rarityType":1,"count":3},{"rarityType":0,"count":5}]}}}})");

    EXPECT_EQ(support::DescribeCards(CurrentInventory().GetAllPlayerTurrets()), "13 Common 0");
    EXPECT_TRUE(CurrentInventory().GetAllPlayerAbilities().empty());
    EXPECT_TRUE(CurrentPlayerData().playerReachedEventProgression);
    EXPECT_EQ(CurrentProfile().PlayerDecks.size(), 4u);
    EXPECT_EQ(CurrentProgression().passedWavesPerChapter.size(), 101u);
    EXPECT_EQ(CurrentProgression().passedWavesPerChapter[3], 7);
    EXPECT_THAT(ToJson(CurrentInventory().jokerInventory).Dump(),
                HasSubstr(R"("jokerBlueprints":0,"jokerGreenprints":0,"turretCards":[{"rarityType":1,"count":5}])"));
    EXPECT_TRUE(CurrentProfile().IsTutorialCompleted(TutorialKeys::Chest));
    EXPECT_FALSE(CurrentProfile().IsTutorialCompleted(TutorialKeys::Merge)) << "a skipped state beats the legacy list";
}

} // namespace
} // namespace data
