#pragma once

#include "data/design/chapters/WaveConfig.h"
#include "foundation/Observer.h"
#include "foundation/Prelude.h"

namespace data {
struct ChapterConfig;
}

namespace battle {

class EntrancePortals;
class ExperienceBar;
class WaveLoadingView;
class WaveSpawner;

ENUM(WaveLoadingMode, Timed = 0, EarlyCall = 1)

/// Runs the chapter's waves one after another, and declares the win when the last one is cleared.
class WaveManager : public SceneSingleton<WaveManager> {
public:
    /// Once for each unit, a spawn interval before it appears.
    static inline Event<const WaveBossData&> OnBossSpawned;
    static inline Event<const WaveEnemyData&> OnEnemySpawned;
    static inline Event<const ChapterConfig&> OnChapterStarted;
    /// A wave other than the last is cleared.
    static inline Event<> endEnemies;

    /// The first battle's player has called its first wave, which the preview showed until then.
    bool HasSeenFirstWavePreview = false;

    /// The chapter is design data, and outlives the battle.
    Task<> Init(const ChapterConfig& chapter);
    /// For a resumed run, before `Init`.
    void LoadWaveIndex(int index) { currentWaveIndex.SetValue(index); }
    /// Does nothing at the last wave.
    void NextWave();
    /// A developer's jump; a wave that has begun does not run again.
    void SetWave(int waveIndex);
    /// The field is empty.
    void CheckEnemyEnd();
    void ShowWaveCompleteView(int waveIndex);
    void ShowLoadingWaveView(WaveLoadingMode mode);

    int CurrentWaveIndex() const { return currentWaveIndex.Value(); }
    /// Empty before `Init`.
    const std::vector<WaveData>& CurrentWaveData() const { return currentWaveData; }
    /// The index of the last wave.
    int TotalWaveCount() const { return static_cast<int>(currentWaveData.size()) - 1; }
    /// That of the last boss spawned; an estimate before the first.
    float BossHealth() const;
    int IndexOfSuggestCard() const;
    Ref<battle::WaveLoadingView> WaveLoadingView() const { return waveLoadingView; }
    /// Null before `Init`.
    const ChapterConfig* GetCurrentLevelConfig() const { return currentChapter; }
    static bool IsPathAvailable(Vec3 pathEndPosition);

    /// To every write of the wave index.
    template <class Owner, class Listener>
    void Subscribe(Owner* owner, Listener listener) {
        currentWaveIndex.onChange.Subscribe(owner, std::move(listener));
    }
    void Unsubscribe(const Object* owner) { currentWaveIndex.onChange.Unsubscribe(owner); }
    /// To the win, just before the state changes.
    void SubscribeEndGame(Object* owner, std::function<void()> action) { endGame.Subscribe(owner, std::move(action)); }
    /// To the beginning of each wave's run.
    static void SubscribeEndWave(Object* owner, std::function<void()> action) {
        endWaveTroop.Subscribe(owner, std::move(action));
    }
    /// To every target that the experience bar sets.
    void SubscribeIndexSuggesst(Object* owner, std::function<void()> action);

    void OnGainXP(float xpToGain);
    void OnGainCoin();
    /// The portals hide while a road card is held, as they lie over its place.
    void SetRoadPlacementActive(bool active);
    void TryToSaveChapter();
    void SavePerformanceChapterByHotkey();

    void OnCreated() override;

private:
    void OfferFirstCards();
    void CheckTotalSpawn();
    Task<> RunWave();
    bool CanBeginSpawning() const;
    void FinishSpawning(int waveIndex);
    Task<> OfferNextWave();
    Task<> CheckAfterRevive();
    void SaveWaveIndex() const;
    const WaveData& CurrentWave() const { return currentWaveData.at(CurrentWaveIndex()); }
    bool IsLastWave() const { return CurrentWaveIndex() >= TotalWaveCount(); }

    Prefab waveLoadingViewTemplate;
    Ref<WaveSpawner> spawner;
    Ref<EntrancePortals> portals;
    Ref<ExperienceBar> experience;
    FIELDS(waveLoadingViewTemplate, spawner, portals, experience)

    static inline Event<> endWaveTroop;
    Event<> endGame;
    const ChapterConfig* currentChapter = nullptr;
    std::vector<WaveData> currentWaveData;
    Observer<int> currentWaveIndex;
    Ref<battle::WaveLoadingView> waveLoadingView;
    std::set<int> startedWaves, wavesFinishedSpawning, pendingWaveCompleteBanners, shownWaveCompleteBanners;
};

} // namespace battle
