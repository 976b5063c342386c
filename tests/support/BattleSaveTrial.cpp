#include "support/BattleSaveTrial.h"

#include "battle/core/board/LevelManager.h"
#include "battle/core/hall/MainHall.h"
#include "battle/core/waves/WaveManager.h"
#include "battle/core/waves/save/SaveChapterController.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/save/ProgressionData.h"
#include "engine/core/Worker.h"
#include "platform/common/FilePreferences.h"
#include "platform/common/FolderFiles.h"
#include "support/Harness.h"
#include "support/MenuPlayer.h"
#include "support/Require.h"

#include <fmt/ranges.h>
#include <mutex>

namespace support {

using namespace engine;
using namespace data;
using battle::SaveChapterController;

namespace {

constexpr int kChapter = 6;
constexpr int kWaves = 5;
constexpr int kMoney = 100'000;
constexpr float kLongestRest = 1.5f;
constexpr float kChanceOfAKill = 0.12f;
constexpr const char* kPreferences = "preferences.json";
constexpr const char* kRemembered[] = {DataHub::kProfileFileName, DataHub::kAccountFileName, kPreferences};

constexpr const char* kControls[] = {
    "BoosterOpener", "ExtraCard/buy",      "Chicken/buy",    "RefreshCards",   "Revive/gems",   "Revive/token",
    "Revive/ad",     "SandboxAd/continue", "Revive/close",   "Pause",          "settings/home", "dialog/confirm",
    "MiniShop/buy",  "StoreSheet/confirm", "MiniShop/close", "Finish/continue"};

void ShortenTheChapter() {
    WaveData wave;
    wave.nextWaveStartCondition = WaveStartCondition::AllEnemiesDied;
    wave.waveEnemyDatas = {
        AppData::Instance()->GetChapters().at(kChapter)->waveConfig.waveEnemyDatas.at(0).waveEnemyDatas.at(0)};
    BattleDriver::SetWaves(kChapter, std::vector(kWaves, wave));
}

/// With the run that could be resumed, if any.
std::string Describe(const std::string& run) {
    const UserProfile& profile = CurrentProfile();
    return fmt::format("run {}, {} gems and {} tokens spent, {} coins and {} experience earned, {} chests",
                       run.empty() ? 0 : std::hash<std::string>()(run), profile.spentGem, profile.spentReviveCoin,
                       profile.earnedCoin, profile.progressionData->playerLevel.totalExperience,
                       profile.chestData->Chests.size());
}

bool IsBattleOver() {
    return Scenes::IsLoading() || app::MyScene::GetCurrentScene() != foundation::SceneType::Game ||
           BattleDriver::Manager().IsChapterEnd();
}

} // namespace

/// Remembers what the disk held after each write.
class BattleSaveTrial::Recorder : public platform::FolderFiles {
public:
    using State = std::map<std::string, std::shared_ptr<const std::string>>;

    explicit Recorder(const std::string& folder) : FolderFiles(folder, Durability::Cached) {}

    void Replace(const std::string& name, std::string_view bytes) override {
        FolderFiles::Replace(name, bytes);
        if (std::ranges::count(kRemembered, name) == 0) return;
        const std::lock_guard lock(mutex);
        State state = states.empty() ? State() : states.back();
        state[name] = std::make_shared<const std::string>(bytes);
        states.push_back(std::move(state));
    }

    void ForgetAllButTheLast() {
        const std::lock_guard lock(mutex);
        if (states.size() > 1) states.erase(states.begin(), states.end() - 1);
    }

    void GoBackTo(const State& state) {
        for (const char* name : kRemembered)
            FolderFiles::Delete(name);
        states.clear();
        for (const auto& [name, text] : state)
            Replace(name, *text);
        ForgetAllButTheLast();
    }

    std::vector<State> states;

private:
    std::mutex mutex;
};

BattleSaveTrial::BattleSaveTrial(Harness& game, uint64_t seed) : game(game), random(seed) {
    UseRecorder();
    const auto enrich = [] {
        for (const CurrencyType currency : {CurrencyType::Gem, CurrencyType::ReviveCoin})
            Hub().AddCurrency(kMoney, currency, false, SinkSourceReason::CheatConsole);
    };
    BootTo(game, foundation::SceneType::MainMenu, {.lastUnlockedChapter = kChapter, .edit = enrich});
    game.afterFrame = [this] {
        if (isFighting) Observe();
    };
}

BattleSaveTrial::~BattleSaveTrial() {
    game.afterFrame = {};
}

void BattleSaveTrial::UseRecorder() {
    disk = std::make_shared<Recorder>(game.Device().files->PathOf("trial"));
    game.Device().files = disk;
    game.Device().preferences = std::make_shared<platform::FilePreferences>(disk, kPreferences);
}

void BattleSaveTrial::Play(int moves) {
    for (int move = 0; move < moves; ++move) {
        if (app::MyScene::GetCurrentScene() == foundation::SceneType::MainMenu) StartBattle();
        Move();
        game.Wait(random.Range(0.0f, kLongestRest));
        if (random.Value() < kChanceOfAKill) Kill();
    }
    Kill();
}

/// Half of the saved runs are resumed, the others given up.
void BattleSaveTrial::StartBattle() {
    isFighting = false;
    if (!SaveChapterController::HaveSave() || random.Range(0, 2) == 0) MenuPlayer(game).Settle();
    Worker::Drain();
    disk->ForgetAllButTheLast();
    lastRun = SaveChapterController::HaveSave() ? SaveChapterController::LevelData() : "";
    resting = {Describe(lastRun)};
    driver.Enter({.chapter = kChapter, .waves = true, .edit = ShortenTheChapter});
    isFighting = true;
}

void BattleSaveTrial::Move() {
    std::vector<std::string> controls;
    std::ranges::copy_if(kControls, std::back_inserter(controls),
                         [](const char* path) { return Finger::CanPress(path); });
    const int choice = random.Range(0, int(controls.size()) + 3);
    if (choice < int(controls.size())) {
        lastMove = controls[choice];
        return finger.Tap(lastMove);
    }
    if (IsBattleOver()) return;
    if (driver.Manager().GameState() == battle::GameState::SuggestCard) return driver.Manager().DoneSuggestCard();
    if (driver.Manager().GameState() != battle::GameState::Play) return;
    if (random.Range(0, 4) == 0) {
        lastMove = "the fall of the hall";
        battle::LevelManager::Instance()->MainHall()->TakeDamage({1e7f, ClassType::None, false, {}});
    } else {
        lastMove = "the end of a wave";
        driver.KillAllEnemies();
    }
}

void BattleSaveTrial::Observe() {
    const bool isOver = IsBattleOver();
    const std::string run = isOver ? "" : SaveChapterController::LevelData();
    if (isOver || run != lastRun) resting.insert(Describe(run));
    lastRun = run;
}

void BattleSaveTrial::Kill() {
    Worker::Drain();
    const Recorder::State found = disk->states.at(random.Range(0, int(disk->states.size())));
    isFighting = false;
    disk.reset();
    game.Restart();
    UseRecorder();
    disk->GoBackTo(found);
    game.Device().preferences = std::make_shared<platform::FilePreferences>(disk, kPreferences);
    Launch(game);
    const std::string state = Describe(SaveChapterController::HaveSave() ? SaveChapterController::LevelData() : "");
    Require(resting.contains(state), fmt::format("killed after {}, the game starts with {}; it was {}", lastMove, state,
                                                 fmt::join(resting, " or ")));
}

} // namespace support
