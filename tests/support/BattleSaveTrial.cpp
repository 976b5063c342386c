/*
 * Plays random battles on a disk that keeps a copy of its whole content each time the profile or
 * the preferences are written. After each frame of a battle, Observe takes these copies, works out
 * what a start from each would find, and compares it with `resting`, the last state that a start
 * may rely on. Kill does the same for real: it restarts the game on the newest content and demands
 * that very state. StartBattle has to set `resting`, `lastRun` and `lastGoods` before `isFighting`
 * lets Observe work.
 */
#include "support/BattleSaveTrial.h"

#include "battle/board/LevelManager.h"
#include "battle/flow/savedrun/BattleBilling.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/hall/MainHall.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/files/DataSecurityManager.h"
#include "data/save/ProgressionData.h"
#include "engine/core/Worker.h"
#include "platform/common/FilePreferences.h"
#include "platform/common/FolderFiles.h"
#include "sandbox/store/Till.h"
#include "support/Harness.h"
#include "support/MenuPlayer.h"
#include "support/Require.h"
#include "support/TempFolder.h"

#include <mutex>

namespace support {

using namespace engine;
using namespace data;
using battle::SaveChapterController;

namespace {

// An index from 0. The unlocked chapter, the wave data that are cut down and the battle that is
// entered must all agree on it.
constexpr int kChapter = 6;
constexpr int kWaves = 4;
/// So little that the mini shop is needed.
constexpr int kGems = 300;
constexpr int kReviveTokens = 2;
// Bounds the loop in Move, since the end of one offer may bring up another.
constexpr int kMostOffers = 9;
constexpr float kLongestRest = 1.5f;
// Counts only while some control can be pressed; otherwise the move goes to the battle itself.
constexpr float kChanceOfAPress = 0.3f;
// Drawn once after each move, so a game lives for 25 moves on average.
constexpr float kChanceOfAKill = 0.04f;
constexpr const char* kPreferences = "preferences.json";

// The list can mix controls of the battle, the shop, the advertisements and the finish screen,
// because Move first drops those that cannot be pressed at the moment.
constexpr const char* kControls[] = {"BoosterOpener",    "ExtraCard/buy",  "Chicken/buy",     "RefreshCards",
                                     "Revive/gems",      "Revive/token",   "Revive/ad",       "SandboxAd/continue",
                                     "MiniShop/buy",     "MiniShop/close", "Revive/close",    "StoreSheet/confirm",
                                     "settings/home",    "dialog/confirm", "Finish/continue", "settings/continue",
                                     "BoosterPanel/back"};

// Takes the first enemy group of the chapter's first wave as the pattern, cuts it to a single
// enemy and repeats that wave. Each next wave waits for the death of all enemies, so one kill is
// enough to move the battle on.
void ShortenTheChapter() {
    WaveData wave;
    wave.nextWaveStartCondition = WaveStartCondition::AllEnemiesDied;
    wave.waveEnemyDatas = {
        AppData::Instance()->GetChapters().at(kChapter)->waveConfig.waveEnemyDatas.at(0).waveEnemyDatas.at(0)};
    wave.waveEnemyDatas[0].count = 1;
    BattleDriver::SetWaves(kChapter, std::vector(kWaves, wave));
}

// The order matters: the manager is asked only when nothing is loading and the scene is a battle.
bool IsBattleOver() {
    return Scenes::IsLoading() || MyScene::GetCurrentScene() != foundation::SceneType::Game ||
           BattleDriver::Manager().IsChapterEnd();
}

} // namespace

/// Keeps what the disk held after each write.
class BattleSaveTrial::Recorder : public platform::FolderFiles {
public:
    explicit Recorder(const std::string& folder) : FolderFiles(folder, Durability::Cached) {}

    // Records after the folder has written, so a write that throws leaves no trace in the copies.
    // The texts are shared by pointer, which keeps a copy of the whole disk cheap. The lock lets
    // writes come from another thread while the trial reads.
    void Replace(const std::string& name, std::string_view bytes) override {
        FolderFiles::Replace(name, bytes);
        const std::lock_guard lock(mutex);
        newest[name] = std::make_shared<const std::string>(bytes);
        // A write to another file makes no state of its own; it shows in the next one.
        if (name == DataHub::kProfileFileName || name == kPreferences) states.push_back(newest);
    }

    std::vector<Disk> TakeStates() {
        const std::lock_guard lock(mutex);
        return std::exchange(states, {});
    }

    Disk Newest() {
        const std::lock_guard lock(mutex);
        return newest;
    }

    // Writes through Replace, so that `newest` fills up again along with the folder. This leaves
    // states behind as well, which StartBattle throws away.
    void GoBackTo(const Disk& disk) {
        for (const auto& [name, text] : newest)
            Delete(name);
        newest.clear();
        for (const auto& [name, text] : disk)
            Replace(name, *text);
    }

private:
    std::mutex mutex;
    Disk newest;
    std::vector<Disk> states;
};

// The recorder goes in before the boot, so that the installed save is already written through it.
BattleSaveTrial::BattleSaveTrial(Harness& game, uint64_t seed) : game(game), random(seed) {
    UseRecorder({});
    const auto enrich = [] {
        Hub().AddCurrency(kGems, CurrencyType::Gem, false, SinkSourceReason::CheatConsole);
        Hub().AddCurrency(kReviveTokens, CurrencyType::ReviveCoin, false, SinkSourceReason::CheatConsole);
    };
    BootTo(game, foundation::SceneType::MainMenu, {.lastUnlockedChapter = kChapter, .edit = enrich});
    game.afterFrame = [this] {
        if (isFighting) Observe();
    };
}

BattleSaveTrial::~BattleSaveTrial() {
    // The hook holds `this`, so it must not outlive the trial.
    game.afterFrame = {};
}

// Reduces a start to two values that can be compared: a hash of the saved run, or 0 for none, and
// a text of totals from the profile in force. What was spent is counted instead of the balance, so
// a payment stays visible even if the balance is filled up again.
BattleSaveTrial::Start BattleSaveTrial::Describe(const std::string& run) {
    const UserProfile& profile = CurrentProfile();
    const std::string goods =
        fmt::format("{} gems and {} tokens spent, {} coins and {} experience earned, {} chests", profile.spentGem,
                    profile.spentReviveCoin, profile.earnedCoin, profile.progressionData->playerLevel.totalExperience,
                    profile.chestData->Chests.size());
    return {run.empty() ? 0 : std::hash<std::string>()(run), goods};
}

BattleSaveTrial::Start BattleSaveTrial::DescribeWithRun() {
    return Describe(SaveChapterController::HaveSave() ? SaveChapterController::LevelData() : "");
}

// Files and preferences must share one recorder, or writes of the preferences would be missing
// from the states. The content is laid down before the preferences open on it.
void BattleSaveTrial::UseRecorder(const Disk& content) {
    disk = std::make_shared<Recorder>(game.Device().files->PathOf("trial"));
    disk->GoBackTo(content);
    game.Device().files = disk;
    game.Device().preferences = std::make_shared<platform::FilePreferences>(disk, kPreferences);
}

void BattleSaveTrial::Play(int moves) {
    for (int move = 0; move < moves; ++move) {
        if (MyScene::GetCurrentScene() == foundation::SceneType::MainMenu) StartBattle();
        Move();
        Log::Info("battle trial: " + lastMove);
        game.Wait(random.Range(0.0f, kLongestRest));
        if (random.Value() < kChanceOfAKill) Kill();
    }
    // Makes even a trial without a random kill end in a real restart, and lets the purchases be
    // counted after it.
    Kill();
    CheckPurchases();
}

/// Half of the saved runs are resumed, the others given up.
void BattleSaveTrial::StartBattle() {
    // Observe has to rest while the menu writes and the battle loads, as `resting` is not yet set
    // for this battle.
    isFighting = false;
    if (!SaveChapterController::HaveSave() || random.Range(0, 2) == 0) MenuPlayer(game).Settle();
    // Writes under way must land first, so that the next line discards all that came from the menu
    // and none of it is held against the battle.
    Worker::Drain();
    disk->TakeStates();
    resting = DescribeWithRun();
    lastRun = SaveChapterController::LevelData();
    lastGoods = resting.goods;
    driver.Enter({.chapter = kChapter, .waves = true, .edit = ShortenTheChapter});
    isFighting = true;
}

// Presses a random control or acts on the battle. When the battle is over and nothing is pressed,
// the move does nothing and `lastMove` keeps its old text.
void BattleSaveTrial::Move() {
    std::vector<std::string> controls;
    std::ranges::copy_if(kControls, std::back_inserter(controls),
                         [](const char* path) { return Finger::CanPress(path); });
    if (!controls.empty() && random.Value() < kChanceOfAPress) {
        lastMove = controls[random.Range(0, int(controls.size()))];
        return finger.Tap(lastMove);
    }
    if (IsBattleOver()) return;
    // Offers are ended through the manager, not by touch. If one is still open after the last try,
    // the battle is not in play and the move ends there.
    for (int offer = 0; offer < kMostOffers && driver.Manager().GameState() == battle::GameState::SuggestCard; ++offer)
        driver.Manager().DoneSuggestCard();
    if (driver.Manager().GameState() == battle::GameState::Play) Fight();
}

void BattleSaveTrial::Fight() {
    const auto waves = battle::WaveManager::Instance();
    // The upper bound is excluded. Of the eight outcomes, one fells the hall, one pauses, three
    // call the next wave, and 5 to 7 kill the enemies.
    switch (random.Range(0, 8)) {
    case 0:
        lastMove = "the fall of the hall";
        return battle::LevelManager::Instance()->MainHall()->TakeDamage({1e7f, ClassType::None, false, {}});
    case 1:
        lastMove = "the pause";
        if (Finger::CanPress("Pause")) finger.Tap("Pause");
        return;
    case 2:
    case 3:
    case 4:
        lastMove = "the next wave";
        return waves->NextWave();
    default:
        lastMove = "the end of the enemies";
        return driver.KillAllEnemies();
    }
}

/// A write of the frame that reaches the saved run or the end may still hold what was before; a later one may not.
void BattleSaveTrial::Observe() {
    const bool isOver = IsBattleOver();
    const std::string run = isOver ? "" : SaveChapterController::LevelData();
    // The expected state moves on only when the saved run changes or the battle ends. Goods that
    // change in between are not expected on the disk: a start must still find those of `resting`.
    const Start reached = isOver || run != lastRun ? Describe(run) : resting;
    lastRun = run;
    const std::string goodsBefore = std::exchange(lastGoods, Describe("").goods);
    // Waits for the worker's writes, so that they are judged against this frame's state and not
    // the next one's.
    Worker::Drain();
    const std::vector<Disk> states = disk->TakeStates();
    for (const Disk& state : states) {
        const Start found = DescribeStartFrom(state);
        // The last wave may be saved in the very frame that ends it.
        const bool isBeforeTheEnd = isOver && found.run != 0 && found.run != resting.run && found.goods == goodsBefore;
        // So may any wave in the frame of a payment, and the profile is written after the run.
        const bool isBeforeThePayment =
            found.run == reached.run && found.run != resting.run && &state != &states.back();
        // Say run A gives way to run B in this frame. A disk with A and its goods passes, and so
        // does B with its new goods. B with older goods passes only if a later state follows in
        // the same frame.
        if (found != resting && !isBeforeTheEnd && !isBeforeThePayment) CheckStart(found, reached);
    }
    // Set last, because the loop still compares with the state before this frame.
    resting = reached;
}

/// As a start of the game would find it.
BattleSaveTrial::Start BattleSaveTrial::DescribeStartFrom(const Disk& found) {
    // Lends the running game an empty profile and a copy of the preferences, and reads the state
    // into them. The real ones come back on every way out, even after a throw, and only once the
    // result has been built.
    const auto profile = std::exchange(Hub().userProfile, std::make_shared<UserProfile>());
    const auto preferences = game.Device().preferences;
    const Finally putBack([&] {
        Hub().userProfile = profile;
        game.Device().preferences = preferences;
    });
    const TempFolder folder;
    const auto copy = std::make_shared<platform::FolderFiles>(folder.Path(), platform::FolderFiles::Durability::Cached);
    for (const auto& [name, text] : found)
        copy->Replace(name, *text);
    game.Device().preferences = std::make_shared<platform::FilePreferences>(copy, kPreferences);
    const std::string json = DataSecurityManager::EnsureChecksum(*found.at(DataHub::kProfileFileName)).value();
    ReadJson(*Hub().userProfile, Json::Parse(json));
    // Must come before the description, so that the totals include what it changes in the profile.
    battle::BattleBilling::GiveBackWhatWasLost();
    return DescribeWithRun();
}

void BattleSaveTrial::CheckStart(const Start& found, const Start& expected) const {
    // A run of 0 in the message means that no saved run was found or expected.
    Require(found == expected, fmt::format("killed after {}, the game starts with run {}, {}; it was run {}, {}",
                                           lastMove, found.run, found.goods, expected.run, expected.goods));
}

void BattleSaveTrial::Kill() {
    isFighting = false;
    // Copied before the recorder is let go, since the new recorder is filled from it. That has to
    // happen before Launch, which reads the files.
    const Disk content = disk->Newest();
    disk.reset();
    game.Restart();
    UseRecorder(content);
    Launch(game);
    Log::Info(fmt::format("battle trial: killed after {}, found {}", lastMove, DescribeWithRun().goods));
    CheckStart(DescribeWithRun(), resting);
}

void BattleSaveTrial::CheckPurchases() {
    game.Wait(2);
    const size_t paid = sandbox::Find<sandbox::Till>(game.Device()).Receipts().size();
    const size_t granted = std::ranges::count(CurrentAccount().purchases, true, &PurchaseRecord::isGranted);
    // Fewer grants than receipts mean that a paid purchase was lost; more mean that something was
    // granted without a payment of its own.
    Require(granted == paid, fmt::format("{} purchases were paid for, {} granted", paid, granted));
}

} // namespace support
