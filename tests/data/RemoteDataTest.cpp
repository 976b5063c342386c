/*
 * Feeds fixed remote values through the real RemoteConfigService into the app's design tables and
 * checks what is accepted. The common rule is that a broken or empty value leaves the shipped data
 * in place, while a good one replaces it. Fetch does the whole round trip: it sets up the handler,
 * lets the app pull its keys, removes the expected log errors and returns the keys asked for. Any
 * other logged error stays for the test to deal with.
 */
#include "app/time/TimeManager.h"
#include "data/design/battle/DrawConfig.h"
#include "data/design/battle/WaveBannerConfig.h"
#include "data/design/chapters/GameLevelResources.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/design/remote/EventOfferPackConfigSo.h"
#include "data/design/remote/GameSpeedConfig.h"
#include "data/design/rewards/ChestResources.h"
#include "data/design/shop/ShopResources.h"
#include "data/liveops/SpecialEvents.h"
#include "foundation/services/ServiceType.h"
#include "online/remoteconfig/RemoteConfigService.h"
#include "support/PlayerFixture.h"

namespace data {
namespace {

using namespace testing;

// Answers from a fixed map and gives an empty string for keys it lacks, like a value not set on
// the server. Each request is noted, hence the mutable list in a const method.
struct FixedValues : online::IRemoteConfigHandler {
    std::map<std::string, std::string> values;
    mutable std::vector<std::string> asked;

    bool IsReady() const override { return true; }
    void RegisterDefaults(const std::map<std::string, std::string>&) override {}
    Task<> FetchRemoteConfigAsync() override { co_return; }
    std::string GetJsonData(const std::string& key) const override {
        asked.push_back(key);
        return values.contains(key) ? values.at(key) : "";
    }
    bool GetBoolData(const std::string&) const override { return false; }
    double GetDoubleData(const std::string&) const override { return 0; }
    float GetFloatData(const std::string&) const override { return 0; }
};

class RemoteDataTest : public support::PlayerFixture {
protected:
    /// Gives the keys that were asked for.
    std::vector<std::string> Fetch(std::map<std::string, std::string> values) {
        const auto handler = std::make_shared<FixedValues>();
        handler->values = std::move(values);
        online::RemoteConfigService service(handler, AsService(AppData::Instance()));
        App().FetchRemoteData(service);
        // Keys without a value each log an error of this kind, which is normal here. Other errors
        // are kept, so a real parsing problem still shows.
        std::erase_if(errors,
                      [](const std::string& error) { return error.find("null or empty") != std::string::npos; });
        return handler->asked;
    }
};

TEST_F(RemoteDataTest, ValuesReplaceTheirTablesAndNoOthers) {
    // Read before the fetch, since the fetch may replace the table.
    const size_t bossRows = App().bossLevelResources->bossLevelData.size();
    const auto asked = Fetch({
        {"enemy_config", R"({"scaleMult": 2, "speedMult": -1, "enemyScaleData": [null, {"enemyType": 2}]})"},
        {"bossLevelDatas", R"({"bossLevelDatas": [{"Chapter": 3, "Wave": 4, "Damage": 9}]})"},
        {"chapter_health_multiplier",
         R"({"chapterHpData": [{"chapterIndex": 1, "modifier": 3}, {"chapterIndex": 1}]})"},
        {"chapter_config", R"({"chapter_config": []})"},
        {"chunkData", R"({"chunkData": []})"},
        {"mini_midi_maxi_config", R"({"isEnabled": false, "activeDurationDays": 1})"},
        {"chapter_chest_bonus", R"({"rankConfigs": null})"},
        {"event_offerpack_sku", "winter"},
        {"wave_preview", R"({"inGamePreview": true})"},
    });
    // Counts every key the app asks for, including those with no value here, so adding a remote
    // table means raising this number.
    EXPECT_THAT(asked, SizeIs(23));

    const EnemyConfig& enemies = App().enemyResources->enemyConfig;
    // 2 is taken and the negative speed is refused in favour of 1.25. The two fields absent from
    // the JSON come out as 1.3 and 0.
    EXPECT_THAT((std::array{enemies.scaleMult, enemies.speedMult, enemies.bossScaleMult, enemies.spawnInterval}),
                ElementsAre(2, 1.25f, 1.3f, 0));
    // The null row is dropped, and the row without a scale gets 1 on each axis.
    EXPECT_THAT(enemies.enemyScaleData, ElementsAre(FieldsAre(EnemyType::AirStriker, Vec3(1))));
    // Chapter 1 appears twice; the row without a modifier must not undo the 3.
    EXPECT_EQ(App().GetChapterHealthModifier(1), 3);
    EXPECT_EQ(App().EventOfferPackSKU(), "winter");
    EXPECT_FALSE(App().IsWavePreviewEnabled(WavePreviewContext::Tutorial));

    // The one boss row sent has no health and no shipped row to take it from, so the whole table
    // stays as it was.
    EXPECT_THAT(App().bossLevelResources->bossLevelData, SizeIs(bossRows));
    EXPECT_THAT(App().drawChapterStaticData->drawDataPerChapter, Not(IsEmpty()));
    EXPECT_TRUE(App().chunkRepository->IsComplete());
    EXPECT_THAT(App().chestResources->chapterChestBonusConfig.rankConfigs, Not(IsEmpty()));
    EXPECT_EQ(App().gameSpeedConfigSo->normal, 1);
    // The payload lacks a cooldown, so it is refused as a whole and even its isEnabled is not
    // applied. The error expected below comes from this refusal.
    EXPECT_TRUE(App().shopResources->miniMidiMaxiConfig.isEnabled);
    ExpectError("Cooldown duration must be greater than zero.");
}

TEST_F(RemoteDataTest, ABossWithoutHealthKeepsItsShippedNumbers) {
    const float shippedHealth = App().bossLevelResources->RowsOf(1).at(0).HP;
    // The override has to name a wave that exists in the shipped table, so the number is read from
    // there instead of being written out.
    const std::string wave = std::to_string(App().bossLevelResources->RowsOf(1).at(0).Wave);
    Fetch({{"bossLevelDatas", R"({"bossLevelDatas": [{"Chapter": 1, "Wave": )" + wave +
                                  R"(, "Damage": 9}, {"Chapter": 2, "Wave": 5, "HP": 7}]})"}});
    const auto rowsOf = [](int chapter) { return App().bossLevelResources->RowsOf(chapter); };
    EXPECT_EQ(rowsOf(1).at(0).HP, shippedHealth);
    EXPECT_EQ(rowsOf(2).at(0).HP, 7);
    // An accepted payload replaces the table: chapter 3 was not sent and loses its rows. The
    // tutorial chapter was not sent either but must keep its own.
    EXPECT_THAT(rowsOf(3), IsEmpty());
    EXPECT_THAT(rowsOf(BossLevelResources::kTutorialChapter), Not(IsEmpty()));
}

TEST_F(RemoteDataTest, OnlyPlayableWaveOverridesAreApplied) {
    // A reference, not a copy, so the checks after each fetch see the changed waves. The JSON
    // snapshot below holds the original state.
    const WaveConfig& waves = App().GetChapters()[0]->waveConfig;
    Json expected = ToJson(waves);
    const auto enemies = [](int chapter, int wave, int type, int spawnPoint, int level, int count) {
        // Doubled braces print as single ones. Each entry ends in a comma, so the lists can be
        // joined freely and closed with null, which must be skipped too.
        return fmt::format(
            R"({{"c":{},"w":{},"waveBossDatas":null,"waveEnemyDatas":[{{"enemyType":{},"spawnPoint":{},"enemyLevel":{},"count":{}}}]}},)",
            chapter, wave, type, spawnPoint, level, count);
    };
    // Each entry spoils one value of a playable override, such as chapter 0, wave 99, spawn point
    // 2 or a count of -1. Testing them apart shows which limit is missing if the snapshot differs.
    const std::string unplayable = enemies(0, 1, 1, 1, 1, 1) + enemies(1, 0, 1, 1, 1, 1) + enemies(1, 99, 1, 1, 1, 1) +
                                   enemies(500, 1, 1, 1, 1, 1) + enemies(1, 1, 99, 1, 1, 1) +
                                   enemies(1, 1, 1, 2, 1, 1) + enemies(1, 1, 1, 1, 999, 1) +
                                   enemies(1, 1, 1, 1, 1, -1) + enemies(1, 1, 4, 1, 1, 1) +
                                   R"({"c":1,"w":1,"waveBossDatas":[{"bossType":0,"spawnPoint":1,"count":1}]},)";

    Fetch({{"override_wave_config", "[" + unplayable + "null]"}});
    EXPECT_EQ(ToJson(waves), expected);
    // Two good entries name the same wave, and the later one wins with 41 enemies at level 4. The
    // unplayable entries after it must not disturb it.
    Fetch({{"override_wave_config",
            "[" + enemies(1, 1, 1, 1, 1, 30) + enemies(1, 1, 2, 1, 4, 41) + unplayable + "null]"}});
    EXPECT_THAT(waves.waveEnemyDatas[0].waveEnemyDatas, ElementsAre(FieldsAre(EnemyType::AirStriker, 1, 4, 41)));
}

TEST_F(RemoteDataTest, EventsRunInTheirWindowOnBuildsThatKnowThem) {
    const DateTime now = app::TimeManager::UtcNow();
    const DateTime tomorrow = now + TimeSpan::FromHours(24);
    // The first event starts and ends now, so it is active only if both ends of the window count.
    // The rest cover a higher build number, a later start, a missing entry and an unknown type.
    const std::vector<std::optional<data::EventDto>> list{
        data::EventDto{now, now, EventType::HalloweenDev, 5}, data::EventDto{now, tomorrow, EventType::Xmas, 6},
        data::EventDto{tomorrow, tomorrow, EventType::BlackFriday}, std::nullopt,
        data::EventDto{now, tomorrow, static_cast<EventType>(9)}};
    SpecialEvents events;
    events.Accept(list, now, 5);
    EXPECT_TRUE(events.IsActive(EventType::Halloween));
    // On build 5 the Halloween event is the single one left, as Xmas asks for 6. HalloweenDev is
    // reported as Halloween.
    EXPECT_THAT(events.CurrentActiveEvents(), SizeIs(1));
    EXPECT_EQ(events.LastType(), EventType::None);

    // Two things change before the second call: logging is switched off and the build number rises
    // to 6. The new result must replace the old one, so Halloween ends and Xmas starts.
    BetterDebug::SetCanLog(false);
    events.Accept(list, now, 6);
    EXPECT_FALSE(events.IsActive(EventType::Halloween));
    EXPECT_TRUE(events.IsActive(EventType::Xmas));
}

TEST_F(RemoteDataTest, TheOfferHolderKeepsItsProductId) {
    EventOfferPackConfigSo holder;
    holder.SetData(data::RemoteValue<std::string>("winter_pack"));
    EXPECT_EQ(holder.SKU, "winter_pack");
}

} // namespace
} // namespace data
