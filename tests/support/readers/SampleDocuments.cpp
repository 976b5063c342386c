/*
 * Makes one sound document for each reader, partly from a game that is really played and partly
 * from fixed text. RecordSampleDocuments prepares a player, starts a battle and lets a robot fight
 * until a run is saved, then reads the profile, the account and the run out of the live game. The
 * cloud's copy is derived from the recorded profile and the backend's answer from the recorded
 * account, so both are made once the map holds those. The remote values are a template that
 * borrows its enemies from a real chapter.
 */
#include "support/readers/SampleDocuments.h"

#include "battle/flow/savedrun/SaveChapterController.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/chapters/ChapterConfig.h"
#include "engine/core/Strings.h"
#include "foundation/encoding/Compression.h"
#include "online/backend/WireRecords.h"
#include "platform/Files.h"
#include "support/BattleRobot.h"
#include "support/Boot.h"
#include "support/ChestStock.h"
#include "support/Harness.h"
#include "support/PlayerStrength.h"
#include "support/WayHome.h"

namespace support {

using namespace engine;
using namespace data;
using battle::SaveChapterController;

namespace {

/// The first with two paths.
constexpr int kChapter = 2;

// Not JSON yet: RemoteValues puts a chapter's enemy groups in place of the bare word WAVE. Every
// occurrence is replaced, so no other key or value here may contain that word in capitals.
constexpr const char* kRemoteValues = R"({
  "enemy_config": {"speedMult": 1.25, "scaleMult": 1.1, "bossScaleMult": 1.3, "spawnInterval": 0.6,
    "nextWaveInterval": 4, "useRandomSpawnPoints": true, "minSpawnOffset": -0.1, "maxSpawnOffset": 0.1,
    "enemyScaleData": [{"enemyType": 1, "scaleMultiplier": {"x": 1, "y": 1, "z": 1}}],
    "bossScaleData": [{"bossType": 1, "scaleMultiplier": {"x": 1, "y": 1, "z": 1}}],
    "enemyAnimationData": [{"enemyType": 1, "speedMultiplier": 1, "referenceMoveSpeed": 1, "minPlaybackSpeed": 0.2,
                            "maxPlaybackSpeed": 3}]},
  "card_curve_config": {"isLinear": false, "cardNumberScore": 10, "frontLoadMultiplier": 0.25, "bossWeight": 20,
    "normalEnemyWeight": 1, "SinglePathTargetTile": 5, "DoublePathTargetTile": 10},
  "drag_config": {"movementDuration": 1.5, "movementEase": 3, "jumpCenterThreshHold": 1.5},
  "bossLevelDatas": {"bossLevelDatas": [{"Chapter": 3, "Wave": 4, "HP": 900, "Damage": 9, "MoveSpeed": 1, "AttackRate": 1}]},
  "ScreenRecordConfig": {"SessionToRecord": 1, "ScreenRecordTime": 60, "RecordChance": 30, "ScreenRecordNoInputFor": 30,
    "ScreenRecordLoseChapter": 1},
  "player_xp_config": {"initialCost": 100, "costMultiplier": 50, "initialGen": 10, "xpGenerationMultiplier": 5,
    "flawMultiplier": 0.5, "xpPerHourMultiplier": 2, "levelUpGemReward": 10},
  "chapter_health_multiplier": {"chapterHpData": [{"chapterIndex": 2, "modifier": 1}]},
  "events": {"events": [{"StartTime": "2026-03-01T00:00:00Z", "EndTime": "2026-04-01T00:00:00Z", "EventType": 3,
    "BundleVersion": 1, "EventKey": "spring"}]},
  "liveops_campaigns": {"campaigns": [{"campaignId": "spin", "startTime": "2026-03-01T00:00:00Z", "priority": 1,
    "endTime": "2026-04-01T00:00:00Z", "offerSkus": ["none"], "placements": ["shop_section"], "featureKeys": ["lucky_spin"]}]},
  "updateInfo": {"minBundleVersion": 1, "currentBundleVersion": 1, "currentReleaseVersion": "1.0.0"},
  "interstitialAd": {"isActive": true, "cooldownPerMin": 5, "minPlaySessions": 0, "minTotalPlaytimeMinutes": 0,
    "minUnlockedChapter": 0},
  "game_speed": {"normal": 1, "doubleSpeed": 1.5, "triple": 2, "quadruple": 2.5, "paused": 0, "slow": 0.5, "superSlow": 0.25},
  "initial_reward": {"initial_reward": {"gem": 10, "coin": 100}},
  "tutorial_rewards": {"schemaVersion": 1, "chest": {"configId": "c", "rewards": [{"type": "Coin", "itemId": "", "amount": 5}]}},
  "chapter_config": {"chapter_config": [{"chapter_number": 3, "card_suggestion": 20, "maximum_towwers": 8,
    "upgrade_score": 1, "c_factor": 0.4}]},
  "chunkData": {"chunkData": [{"category": 1, "chunkTable": {"chunkData": [
    {"key": 1, "value": {"startChance": 0.6, "endChance": 0.3}}, {"key": 3, "value": {"startChance": 0.4, "endChance": 0.7}}]}}]},
  "mini_midi_maxi_config": {"isEnabled": true, "unlockAfterCompletedChapter": 1, "activeDurationDays": 3, "cooldownDays": 4},
  "chapter_chest_bonus": {"rankConfigs": [{"chestType": 1, "legendaryToken": {"amount": 1, "chancePercent": 50},
    "jokerBlueprints": {"baseAmount": 2, "scalingInputDivisor": 3, "chancePercent": 100},
    "jokerTurretCard": {"amount": 1, "chancePercent": 100, "rarityType": 1}}]},
  "override_wave_config": [{"c": 3, "w": 4, "nextWaveStartCondition": 2, "timeToNextWave": 10, "waveBossDatas": [],
    "waveEnemyDatas": WAVE}],
  "wave_banner_config": {"showEnemyBanner": true, "showBossBanner": true, "showWaveCompleteBanner": true},
  "wave_preview": {"tutorialPreview": true, "inGamePreview": true},
  "sleep_timeout": {"sleepMode": -1},
  "smart_look_state": true,
  "event_offerpack_sku": "none"
})";

// Two purchases are unfinished, one of them without an expiry, and the third is finished, so a
// reader that asks for the unfinished ones has some to return and one to pass over.
constexpr const char* kReceipts = R"([
  {"number": 1, "productId": "gem_pack_1", "transactionId": "a", "expiry": 0, "finished": false},
  {"number": 2, "productId": "sub_gold", "transactionId": "b", "expiry": 1900000000, "finished": false},
  {"number": 3, "productId": "sub_silver", "transactionId": "c", "expiry": 1900000000, "finished": true}])";

// The expiry is fixed text, unlike the times in BackendAnswer, which follow the device's clock.
constexpr const char* kToken =
    R"({"accountId": "a", "accessToken": "access", "refreshToken": "refresh", "expires": "2026-04-01T00:00:00Z"})";

/// Ahead of the device's, so that the game offers it.
std::string CloudProfile(const std::string& profile) {
    // Parsing the text gives a separate record, so the change below does not touch the live
    // profile.
    const auto copy = FromJsonText<UserProfile>(profile);
    // One point is the whole difference: a total of 250 becomes 251, and the other fields stay
    // equal to the device's.
    ++copy.progressionData->playerLevel.totalExperience;
    return ToJson(copy).Dump();
}

std::string RemoteValues() {
    // The chapter must exist, or at() throws, and it must have at least one wave, since front() on
    // an empty list is undefined.
    const ChapterConfig& chapter = *AppData::Instance()->GetChapters().at(kChapter);
    const Json wave = ToJson(chapter.waveConfig.waveEnemyDatas.front().waveEnemyDatas);
    // Parsing the filled template makes a mistake in its syntax show here, while recording, and
    // not later as a refused document. Dumping it again drops the layout of the literal.
    return Json::Parse(ReplaceAll(kRemoteValues, "WAVE", wave.Dump())).Dump();
}

/// One answer that suits every call: a sign-in, and a stored account.
std::string BackendAnswer(const std::string& account) {
    // Both tokens are still valid at the time of recording: at 12:00 the access token gets 13:00
    // as its end and the refresh token 14:00.
    const DateTime now = Time::DeviceUtcNow();
    Json data = ToJson(online::AuthResponse{.accessToken = "access",
                                            .refreshToken = "refresh",
                                            .accessExpiresAtUtc = now.AddHours(1),
                                            .refreshExpiresAtUtc = now.AddHours(2),
                                            .currentDateTime = now});
    const online::NamespaceData stored{.Namespace = "User.Account",
                                       .DocumentBase64 =
                                           foundation::StringCompressionExtensions::CompressAndEncode(account)};
    // The stored account goes into the same object as the sign-in's fields, so one body holds what
    // either call looks for. Its text is compressed and encoded first, as the field DocumentBase64
    // expects.
    data.Set("namespaces", ToJson(std::vector{stored}));
    Json answer;
    // The record sits under _data, inside an envelope with a code and an error that is null on
    // success.
    answer.Set("code", 200);
    answer.Set("error", nullptr);
    answer.Set("_data", data);
    return answer.Dump();
}

} // namespace

Documents RecordSampleDocuments(Harness& game) {
    // Handed to the boot as its edit step, so that the strength, the gems and the chests are in
    // place for the player who goes into the battle.
    const auto edit = [&] {
        GiveStrength(game, {.chapter = kChapter, .strength = Strength::fair});
        Hub().AddCurrency(500, CurrencyType::Gem, true, SinkSourceReason::ShopCurrency);
        // One chest in each of three states, unlocking, ready and locked, so that the recorded
        // documents hold all three.
        StockChests({UnlockingChest(ChestType::Silver, 30), ReadyChest(ChestType::Gold), LockedChest(ChestType::Plat)});
    };
    BootTo(game, foundation::SceneType::MainMenu, {.edit = edit});
    WayHome(game).Find();
    MyScene::LoadGame();
    // Without a saved run there would be no sound document for Reader::run, so the recording stops
    // here instead of returning an incomplete set.
    if (!BattleRobot(game).PlayUntil(SaveChapterController::HaveSave)) throw std::runtime_error("no run was saved");

    // Taken while the saved run still exists; it is cleared further down.
    Documents documents{{Reader::profile, ToJson(CurrentProfile()).Dump()},
                        {Reader::account, ToJson(CurrentAccount()).Dump()},
                        {Reader::run, SaveChapterController::LevelData()},
                        {Reader::remote, RemoteValues()},
                        {Reader::receipts, kReceipts},
                        {Reader::token, kToken}};
    // These two read entries of the same map, so they cannot move into the initializer above.
    documents[Reader::cloud] = CloudProfile(documents[Reader::profile]);
    documents[Reader::backend] = BackendAnswer(documents[Reader::account]);
    // The run was copied above. Clearing it first means that the preferences are read from a game
    // without a saved run.
    SaveChapterController::Clear();
    // value() throws when the preferences file does not exist, so an empty document is not
    // recorded in its place.
    documents[Reader::preferences] = Device().files->Read(kPreferencesFile).value();
    return documents;
}

} // namespace support
