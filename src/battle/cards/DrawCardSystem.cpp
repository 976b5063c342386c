#include "battle/cards/DrawCardSystem.h"

#include "battle/board/LevelManager.h"
#include "battle/cards/DeckItemPickSystem.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/cards/PlayerInventory.h"
#include "engine/Application.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace battle {

namespace {

constexpr const char* kSeedKey = "RandomnessSeed";
constexpr const char* kChunkIndexKey = "ActiveChunkIndex";
constexpr const char* kChunkStepKey = "ActiveChunkStep";
constexpr int kLowestSeed = 100;
constexpr int kSeedLimit = 99999;
constexpr int kInitialOffers = 3;
constexpr int kOffersPerCycle = 5;
constexpr int kCardsPerOffer = 3;
constexpr int kPercent = 100;
constexpr float kWeightPerMissingFlag = 0.3f;
constexpr float kLeastCongestion = 0.2f;
constexpr float kOnTileDistance = 0.6f;
constexpr std::array kCategories{EDrawCategory::Tower, EDrawCategory::UpgradeTower, EDrawCategory::RoadAndFlag,
                                 EDrawCategory::Misc};

platform::Preferences& Stored() {
    return *Device().preferences;
}

const DrawChapterStaticData& Tuning() {
    return *AppData::Instance()->drawChapterStaticData;
}

const DrawDataPerChapter& ChapterRow() {
    return Tuning().GetRelatedChapterData(CurrentInventory().currentChapter);
}

bool IsFreeBuildingCell(const Ref<Tile>& tile) {
    return !tile->IsFakeTile() && tile->IsNearRoad() && !tile->IsOnRoad() && !tile->IsNearEnemyEntrance() &&
           !tile->IsNearTurret() && !tile->IsNearMisc() && !tile->IsInMainHall();
}

} // namespace

REGISTER_COMPONENT(DrawCardSystem)

void DrawCardSystem::Init() {
    if (!SaveChapterController::HaveSave()) {
        Stored().SetInt(kSeedKey, Random::Range(kLowestSeed, kSeedLimit));
        Stored().SetInt(kChunkIndexKey, 0);
        Stored().SetInt(kChunkStepKey, 0);
    }
    _random = Rng(static_cast<uint64_t>(Stored().GetInt(kSeedKey)));
    allChunk = GenerateChunks(CardSuggestions(), _random);
    // Copies, so that remote tuning which arrives in mid-battle changes nothing.
    for (ChunkInGameData& chunk : allChunk)
        chunk.chunkTableData = AppData::Instance()->chunkRepository->GetChunk(chunk.kind)->chunkTable.ToDic();
    EnterTargetChunk(Stored().GetInt(kChunkIndexKey));
    _isInit = true;
}

std::vector<ChunkInGameData> DrawCardSystem::GenerateChunks(int totalCardSuggestions, Rng& random) {
    const int total = totalCardSuggestions - 1;
    std::vector<ChunkInGameData> plan{{EChunkType::Initial, kInitialOffers}};
    for (int cycle = 0; cycle < total / kOffersPerCycle; ++cycle) {
        plan.push_back({EChunkType::Normal, random.Range(2, 4)});
        // Always 1, but it uses up a random value, on which every later draw of this seed depends.
        plan.push_back({cycle % 2 == 0 ? EChunkType::Rest : EChunkType::Upgrade, random.Range(1, 2)});
    }
    int sum = 0;
    for (const ChunkInGameData& chunk : plan)
        sum += chunk._max;
    if (total < sum) plan.back()._max = std::max(1, plan.back()._max + total - sum);
    return plan;
}

void DrawCardSystem::EnterTargetChunk(int index) {
    index = std::clamp(index, 0, static_cast<int>(allChunk.size()) - 1);
    Stored().SetInt(kChunkIndexKey, index);
    activeChunk = static_cast<size_t>(index);
}

CardKeys DrawCardSystem::GetSuggestionCard() {
    CardKeys keys = CalculateCategoryChances({});
    _suggesting = true;
    _lastSuggestedCards = keys;
    _refreshedOnce = false;
    OnSuggestedCard(keys);
    return keys;
}

CardKeys DrawCardSystem::GetRefreshedCard() {
    _isRefresh = true;
    const Finally done([this] { _isRefresh = false; });
    return CalculateCategoryChances(std::exchange(_refreshedOnce, true) ? CardKeys() : _lastSuggestedCards);
}

std::string DrawCardSystem::DrawTowerOrUpgrade(const CardKeys& hand) {
    const float towers = GetChance(EDrawCategory::Tower);
    const float all = towers + GetChance(EDrawCategory::UpgradeTower);
    const bool isTower = all * static_cast<float>(_random.Range(0, kPercent)) / kPercent < towers;
    DeckItemPickSystem picker(CardChoices::Gather(ChapterRow(), FlagBalanceValue()), _random);
    const EDrawCategory category = isTower ? EDrawCategory::Tower : EDrawCategory::UpgradeTower;
    std::string key = picker.GetOneMoreItem(category, hand, excludedCards);
    _lastSuggestedCards.push_back(key); // so that the first refresh brings another
    return key;
}

void DrawCardSystem::EnterNextStep() {
    if (!std::exchange(_suggesting, false)) return;
    const int step = Stored().GetInt(kChunkStepKey);
    const bool isLastStep = step >= ActiveChunk()._max - 1;
    Stored().SetInt(kChunkStepKey, isLastStep ? 0 : step + 1);
    if (isLastStep) EnterTargetChunk(static_cast<int>(activeChunk) + 1);
}

CardKeys DrawCardSystem::CalculateCategoryChances(const CardKeys& excluded) {
    if (!_isInit) Init();
    excludedCards = excluded;
    const std::vector<EDrawCategory> categories = PickThreeBasedOnWeights();
    DeckItemPickSystem picker(CardChoices::Gather(ChapterRow(), FlagBalanceValue()), _random);
    CardKeys keys = picker.Get3FinalItem(categories, excluded);
    if (IsSpawnFrontTileRoadBlocked()) ReplaceOneRoadByField(keys);
    return keys;
}

std::vector<EDrawCategory> DrawCardSystem::PickThreeBasedOnWeights() {
    std::vector<float> runningTotals;
    float sum = 0;
    for (const EDrawCategory category : kCategories)
        runningTotals.push_back(sum += GetChance(category));

    std::vector<EDrawCategory> picked;
    for (int card = 0; card < kCardsPerOffer; ++card) {
        const float threshold = sum * static_cast<float>(_random.Range(0, kPercent)) / kPercent;
        picked.push_back(kCategories.at(std::ranges::lower_bound(runningTotals, threshold) - runningTotals.begin()));
    }
    return picked;
}

void DrawCardSystem::ReplaceOneRoadByField(CardKeys& keys) {
    const std::string field = DeckItemPickSystem::GetMiscKey(DeckItemType::ExtraField);
    if (std::ranges::count(keys, field) > 0) return;
    std::vector<size_t> roads;
    for (size_t i = 0; i < keys.size(); ++i) {
        if (DeckItemPickSystem::IsRoadKey(keys[i])) roads.push_back(i);
    }
    if (!roads.empty()) keys[roads[_random.Range(0, static_cast<int>(roads.size()))]] = field;
}

float DrawCardSystem::GetChance(EDrawCategory category) const {
    if (category == EDrawCategory::None) return 0;
    const auto table = _isRefresh ? AppData::Instance()->chunkRepository->refreshChunk.chunkTable.ToDic()
                                  : ActiveChunk().chunkTableData;
    const auto [start, growth] = table.at(category);
    const float progress = LerpPosition();
    float weight = start;
    if (category == EDrawCategory::Tower) {
        const float balance = std::pow(TowerBalanceValue(), Tuning().alpha);
        weight = Tuning().towerMultiplier * (start + progress * growth) * balance *
                 (1 - ChapterRow().cFactor * GetCongestion());
    } else if (category == EDrawCategory::UpgradeTower) {
        weight = ChapterRow().upgradeMultiplier * (progress + start);
    } else if (category == EDrawCategory::RoadAndFlag) {
        weight = Tuning().roadMultiplier * (progress + start) * (1 + ChapterRow().cFactor * GetCongestion());
    }
    return std::max(0.0f, weight);
}

float DrawCardSystem::LerpPosition() const {
    return Clamp01(static_cast<float>(Stored().GetInt(kChunkStepKey)) / static_cast<float>(ActiveChunk()._max));
}

float DrawCardSystem::GetCongestion() const {
    const auto freeCells =
        static_cast<float>(std::ranges::count_if(LevelManager::Instance()->Tiles(), IsFreeBuildingCell));
    const CardCurveConfig& curve = *AppData::Instance()->cardCurveConfig;
    const float target =
        PathManager::Instance()->PathCount() > 1 ? curve.DoublePathTargetTile : curve.SinglePathTargetTile;
    return std::max(kLeastCongestion, 1 - freeCells / target);
}

bool DrawCardSystem::IsSpawnFrontTileRoadBlocked() const {
    const PathManager& paths = *PathManager::Instance();
    if (paths.PathCount() == 0 || paths.Paths().front().IsEmpty()) return false;
    const Vec3 front = paths.GetEndFreePositionPath(paths.Paths().front());
    return std::ranges::none_of(LevelManager::Instance()->Tiles(), [&](const Ref<Tile>& tile) {
        return DistanceXZ(tile->Position(), front) < kOnTileDistance;
    });
}

int DrawCardSystem::CardSuggestions() const {
    return ChapterRow().cardSuggestions - 1;
}

int DrawCardSystem::MaxTowers() const {
    return ChapterRow().maximumTowers;
}

int DrawCardSystem::SpawnedTowers() const {
    return static_cast<int>(TurretManager::Instance()->Turrets().size());
}

int DrawCardSystem::SpawnedFlages() const {
    return TurretManager::Instance()->extraFieldCounter;
}

float DrawCardSystem::TowerBalanceValue() const {
    return MaxTowers() == 0 ? 1 : 1 - Clamp01(static_cast<float>(SpawnedTowers()) / static_cast<float>(MaxTowers()));
}

float DrawCardSystem::FlagBalanceValue() const {
    const auto missing = static_cast<float>(Tuning().intendedFlags - SpawnedFlages());
    return std::max(0.0f, Tuning().flagMultiplier * missing * kWeightPerMissingFlag);
}

} // namespace battle
