/*
 * Brings a battle into a wanted state for tests, by calling the game's own managers. `Start` boots
 * the game and hands over to `Enter`, which prepares the chapter's data, loads the scene and waits
 * for the battle to boot. After that, items are held, then confirmed or cancelled, and enemies are
 * put on the road directly. Failures are thrown as errors, so a test does not go on with a battle
 * that is only half set up.
 */
#include "support/BattleDriver.h"

#include "app/NavigationManager.h"
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/ui/hand/DeckUI.h"
#include "battle/ui/hand/PlayCard.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/cards/PlayerInventory.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/enemies/BossResources.h"
#include "support/Harness.h"
#include "support/Require.h"

namespace support {

using namespace battle;

namespace {

constexpr int kMostRefreshes = 20;

/// Nobody comes in it, and the next wave is never due.
WaveData EndlessQuietWave() {
    WaveData wave;
    wave.nextWaveStartCondition = WaveStartCondition::TimePassed;
    wave.timeToNextWave = std::numeric_limits<float>::max();
    return wave;
}

// A tower already in the deck is left as it is, so the stats a test has given it remain.
void EnsureInDeck(TurretType type) {
    PlayerTurrets& deck = *CurrentDeck().PlayerTurrets;
    if (deck.HasEqual(type)) return;
    deck.AddCardToDeck({type, RarityType::Common, AppData::Instance()->GetClassTypeByTurretType(type), 1});
}

} // namespace

void BattleDriver::Start(const BattleSetup& setup) {
    BootTo(game, foundation::SceneType::MainMenu, {.lastUnlockedChapter = setup.chapter});
    Enter(setup);
}

void BattleDriver::Enter(const BattleSetup& setup) {
    AppData::Instance()->SetCurrentChapter(setup.chapter);
    // Runs after the chapter is chosen and before its waves are read, so changes to either the
    // profile or the waves reach the battle.
    if (setup.edit) setup.edit();
    if (!setup.waves) {
        std::vector<WaveData> waves = AppData::Instance()->GetCurrentLevelConfig().waveConfig.waveEnemyDatas;
        // The chapter's own waves stay in the list behind the quiet one, which never gives way to
        // them.
        waves.insert(waves.begin(), EndlessQuietWave());
        SetWaves(setup.chapter, waves);
    }

    // Noted before the load begins. Comparing counts also works when the game is already in a
    // battle, where the scene's name would not change.
    const int loads = Scenes::LoadCount();
    MyScene::LoadGame();
    Require(game.WaitUntil([&] { return Scenes::LoadCount() > loads; }), "the battle's scene did not load");
    // The scene must have loaded, for its level manager to exist, but the boot must not be over
    // yet.
    LevelManager::Instance()->layoutIndex = setup.layout;
    if (!setup.waves) Manager().totalCardSuggestCount = 1; // as if the first offer had been taken
    Require(game.WaitUntil([] { return Manager().IsBooted(); }), "the battle did not boot");
}

// Changes the loaded design data, so it affects battles entered afterwards. An unknown chapter
// makes `at` throw.
void BattleDriver::SetWaves(int chapter, std::vector<WaveData> waves) {
    AppData::Instance()->GetChapters().at(chapter)->waveConfig.waveEnemyDatas = std::move(waves);
}

Ref<DeckItem> BattleDriver::Hold(const std::string& cardKey, Vec3 position) {
    const Ref<DeckItem> item =
        PlayCard(*AppData::Instance()->GetSuggestedCards({cardKey}, &TurretManager::NextInBattleLevel).at(0), position);
    game.Step(2);
    return item;
}

// Placing reports through a callback, which this turns into a plain result by running the game
// until it arrives. On false the item is still held, and the caller has to cancel or move it.
bool BattleDriver::Confirm() {
    const Completion<bool> result;
    Manager().PlaceDeckItem([result](bool isPlaced) { result.TrySet(isPlaced); });
    if (!game.Await(result.Result())) return false;
    // The placement may have opened the next offer, which must stay open. Otherwise the battle is
    // put back into play here, as an item made by `Hold` did not come from an offer that would do
    // so.
    if (Manager().GameState() == GameState::SuggestCard) return true;
    Manager().ChangeUIState(GameUIState::GamePlayState);
    if (Manager().GameState() != GameState::Play) Manager().SetState(GameState::Play);
    return true;
}

Ref<BaseTurret> BattleDriver::HoldTower(TurretType type, Vec3 position) {
    EnsureInDeck(type);
    return Hold(EnumName(type), position).As<BaseTurret>();
}

Ref<BaseTurret> BattleDriver::PlaceTower(TurretType type, Vec3 position) {
    const Ref<BaseTurret> tower = HoldTower(type, position);
    Require(Confirm(), fmt::format("{} cannot stand at {} {}", type, position.x, position.z));
    return tower;
}

void BattleDriver::TakeAnyCard() {
    const auto isRoad = [](const auto& card) { return card->itemType == DeckItemType::Road; };
    for (int attempt = 0; attempt < kMostRefreshes; ++attempt) {
        auto cards = GameUI::Instance()->GetDeckUI()->CardItemsData();
        // Sorts a copy by "is a road", false before true: road, tower, upgrade becomes tower,
        // upgrade, road. Equal cards keep their order, so the choice can be repeated.
        std::ranges::stable_sort(cards, {}, isRoad);
        for (const auto& card : cards) {
            if (card->itemType == DeckItemType::Switch || card->itemType == DeckItemType::Move) continue;
            PlayCard(*card, {});
            game.Step(2);
            // An upgrade takes effect when played and has nothing to confirm. Other cards are held
            // first, and one that cannot stand is cancelled before the next is tried.
            if (card->itemType == DeckItemType::Upgrade || Confirm()) return;
            Manager().CancelDeckItem();
        }
        Manager().RefreshCards();
    }
    Require(false, "no card of the offer can be played");
}

Ref<BaseEnemy> BattleDriver::SpawnEnemy(EnemyType type, int level, int path) {
    // Paths are counted from 1 here, but from 0 in the path manager.
    const Vec3 entrance = PathManager::Instance()->GetEndPosition(path - 1);
    return SpawnManager::Instance()->SpawnEnemy(entrance, type, level, path, false);
}

Ref<BaseBoss> BattleDriver::SpawnBoss(BossType type, int path) {
    const Vec3 entrance = PathManager::Instance()->GetEndPosition(path - 1);
    return SpawnManager::Instance()->SpawnBoss(entrance, type, path, AppData::Instance()->FindBossLevel().at(0), 1);
}

void BattleDriver::KillAllEnemies() {
    constexpr float kOverkill = 1e9f;
    for (const Ref<IKillable>& unit : Manager().FindExistingEnemies()) {
        // Units that are already dead but still listed are passed over, so they are not killed
        // twice.
        if (!unit->IsDead()) unit->TakeDamage({kOverkill, ClassType::None, false, unit->GetTransform()->Position()});
    }
}

Vec3 BattleDriver::RoadPoint(int cellsFromHall) {
    std::vector<Vec3> cells;
    for (const Vec3& point : PathManager::Instance()->GetPointsPath(1)) {
        // Keeps the points at the centre of a cell and drops those in between. Inserting at the
        // front turns the order round: a path A, B, C towards the hall becomes C, B, A, so 1 gives
        // C. With 0, or more cells than the path has, `at` throws.
        if (DistanceXZ(point, SnapToCell(point)) < 0.1f) cells.insert(cells.begin(), SnapToCell(point));
    }
    return cells.at(cellsFromHall - 1);
}

} // namespace support
