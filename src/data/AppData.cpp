/*
 * Builds the game's design data and carries out changes to the player's save. The constructor
 * loads the tables and takes the card lists out of them; the object then stays across scenes, and
 * a second one destroys itself. The progress methods work on the current profile, which must exist
 * by then, and changes to play counts, milestones, name and main hall are followed by a save
 * through `datahub`. Main-hall questions go to `MainHallUpgrades`, with the profile's
 * `levelupCount` as the number of the next upgrade.
 */
#include "data/AppData.h"

#include "data/CurrentSave.h"
#include "data/design/FindBy.h"
#include "data/design/cards/DeckItemResources.h"
#include "data/liveops/SpecialEvents.h"
#include "data/progression/MainHallUpgrades.h"
#include "data/progression/ProgressionSystem.h"
#include "data/remote/RemoteStringContainer.h"
#include "foundation/math/Saturating.h"
#include <cmath>

namespace data {

REGISTER_COMPONENT(AppData)

namespace {

constexpr int kAllWavesPassed = 100;
constexpr size_t kShortestUsername = 3;
constexpr size_t kLongestUsername = 20;

bool IsUsernameCharacter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == ' ' || c == '_' ||
           c == '-';
}

} // namespace

AppData::AppData()
    : datahub(std::make_shared<DataHub>()),
      EventOfferPackSKUHolder(std::make_unique<RemoteStringContainer>()),
      LiveOpsCampaignsHolder(std::make_unique<RemoteStringContainer>()),
      specialEvents(std::make_unique<SpecialEvents>()) {
    // Must run first, because the lines below need the tables that it loads.
    LoadDesignData();
    mainHallUpgrades = std::make_unique<MainHallUpgrades>(mainHallUpgradeCostResources);
    turrets = deckItemResources->turrets;
    roads = deckItemResources->roads;
    miscs = deckItemResources->miscs;
    swap = deckItemResources->swap;
    move = deckItemResources->move;
    extraRange = deckItemResources->extraRange;
}

AppData::~AppData() = default;

void AppData::OnCreated() {
    if (Instance() && Instance() != this) {
        Owner()->Destroy();
        return;
    }
    Owner()->KeepAcrossScenes();
}

void AppData::OnFirstFrame() {
    if (HasInitialized) Owner()->Destroy();
}

float AppData::DotOfValaue() const {
    // The angle is in degrees. The default of 100 gives about -0.17, negative because it is past a
    // right angle.
    return std::cos(angleOfDot * kDegToRad);
}

void AppData::SetDeactivatedObjects(bool active) {
    for (const Ref<SceneObject>& object : deactivatedObjects) {
        if (object && object->IsActive() != active) object->SetActive(active);
    }
}

void AppData::CreateNewAccount() {
    CurrentPlayerData().CreateDefaultData();
    ProgressionSystem::ResetData();
}

void AppData::SetGameMode(GameMode mode) {
    gameMode = mode;
    // Follows from `gameMode`; code that sets either field directly can put the two at odds.
    isEpic = mode == GameMode::Epic;
}

void AppData::IncrementChapterPlayCount(int chapterId, bool isEpicPlay, int count) {
    auto& records = CurrentProfile().ChapterPlayDatas;
    if (!records) records.emplace();
    ChapterPlayData* record = FindBy(*records, &ChapterPlayData::chapterId, chapterId);
    // A chapter's first play adds its record; normal and epic plays then share that one record,
    // each with its own count.
    if (!record) record = &records->emplace_back(ChapterPlayData{chapterId});
    CountUp(isEpicPlay ? record->epicPlayCount : record->normalPlayCount, count);
    datahub->SaveProfile();
}

bool AppData::IsWavePassed(int chapter, int wave) const {
    const ProgressionData& progression = CurrentProgression();
    const auto found = progression.passedWavesPerChapter.find(chapter);
    // A chapter without an entry counts as 0 waves. With 12 waves passed in chapter 3, wave 12
    // gives true and wave 13 false, and both give false while `lastUnlockedChapter` is below 3.
    const int passedWaves = found == progression.passedWavesPerChapter.end() ? 0 : found->second;
    return progression.lastUnlockedChapter >= chapter && passedWaves >= wave;
}

bool AppData::IsMileStoneClaimed(int milestoneId) const {
    return std::ranges::count(CurrentProgression().claimedWavesMilestonesIDs, milestoneId) > 0;
}

void AppData::ClaimMileStone(int milestoneId) {
    // Adds the id without looking for it, so a caller that pays out once must ask
    // `IsMileStoneClaimed` first.
    CurrentProgression().claimedWavesMilestonesIDs.push_back(milestoneId);
    datahub->SaveProfile();
}

void AppData::ManuelPassPreviewsChapterWavesPass() {
    ProgressionData& progression = CurrentProgression();
    // The last unlocked chapter itself keeps its count. If it is 3, chapters 0, 1 and 2 are set to
    // 100, whether or not they had an entry.
    for (int chapter = 0; chapter < progression.lastUnlockedChapter; ++chapter)
        progression.passedWavesPerChapter[chapter] = kAllWavesPassed;
}

bool AppData::IsValidUsername(std::string_view username) {
    // The length test comes first because `front` and `back` need a text that is not empty. Length
    // is counted in bytes, and a space is allowed inside the name but not at either end.
    if (username.size() < kShortestUsername || username.size() > kLongestUsername) return false;
    return username.front() != ' ' && username.back() != ' ' && std::ranges::all_of(username, IsUsernameCharacter);
}

void AppData::ChangeUserName(std::string newUserName) {
    // Stored as given; checking it with `IsValidUsername` is up to the caller.
    CurrentProfile().username = std::move(newUserName);
    datahub->SaveProfile();
}

SkillType AppData::GetMainHallUpgradeType(int upgradeNumber) {
    return MainHallUpgrades::TypeOf(upgradeNumber);
}

int AppData::GetMainHallUpgradeCost(int upgradeNumber) const {
    return mainHallUpgrades->CostOf(upgradeNumber);
}

std::optional<int> AppData::TryGetMainHallMaxUpgradeNumber() const {
    return mainHallUpgrades->MaxNumber();
}

bool AppData::IsMainHallUpgradeAvailable(int upgradeNumber) const {
    return mainHallUpgrades->IsAvailable(upgradeNumber);
}

void AppData::UpgradeMainHall(SkillType) {
    MainHallStatLevels& levels = *CurrentProfile().mainHallStatLevels;
    // `levelupCount` is the number of the upgrade to apply, and the argument is ignored. At 4,
    // upgrade 4 is checked and its stat raised, and only then does the count move on. Counting
    // first would pick the stat of the wrong upgrade.
    if (!IsMainHallUpgradeAvailable(levels.levelupCount)) {
        return BetterDebug::LogWarning(
            fmt::format("MainHall upgrade {} is beyond configured max.", levels.levelupCount));
    }
    const SkillType type = GetMainHallUpgradeType(levels.levelupCount);
    if (type == SkillType::MaxHealth) ++levels.healthLevel;
    if (type == SkillType::Dps) ++levels.damageLevel;
    if (type == SkillType::AttackSpeed) ++levels.attackSpeed;
    CountUp(levels.levelupCount);
    datahub->SaveProfile();
}

} // namespace data
