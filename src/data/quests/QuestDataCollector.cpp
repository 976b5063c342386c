/*
 * Adds each reported action to the daily, weekly and lifetime counters of the place where it
 * happened, and sums them for quests on request. Counters live in the profile, grouped by place,
 * period, data type and key. `CollectData` first starts any period that is due, then counts,
 * optionally saves, and raises the progress event. Lookups go through `CountsOf`, which merges the
 * places asked for.
 */
#include "data/quests/QuestDataCollector.h"

#include "analytics/AnalyticManager.h"
#include "data/CurrentSave.h"
#include "data/quests/QuestPeriods.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/math/Saturating.h"
#include "foundation/scene/MyScene.h"
#include "foundation/time/TimeUtils.h"
#include "foundation/time/TrustedClock.h"

namespace data {
namespace {

// Kept apart from the collector object, so the static `SetShopOpen` works without an instance.
RunState<bool> isShopOpen;

using Counters = std::vector<CollectedDataObject>;

// `All` is absent because it is not a place of its own: a lookup for it visits these three.
constexpr CollectionSource kPlaces[] = {CollectionSource::Game, CollectionSource::Shop, CollectionSource::Other};
constexpr DataCollectionPeriod kCollectedPeriods[] = {DataCollectionPeriod::Daily, DataCollectionPeriod::Weekly,
                                                      DataCollectionPeriod::Lifetime};

/// The counters of one place and one collected period.
Counters& CountersOf(CollectionSource place, DataCollectionPeriod period) {
    QuestsCollectionData& all = QuestDataCollector::CollectionData();
    CollectionDataSource* source = &all.OtherResources;
    if (place == CollectionSource::Shop) source = &all.ShopResources;
    if (place == CollectionSource::Game) source = &all.GameResources;

    if (period == DataCollectionPeriod::Daily) return source->DailyData;
    // Whatever is neither daily nor weekly gets the lifetime counters, which is why the lookups
    // call `CheckPeriod` first.
    return period == DataCollectionPeriod::Weekly ? source->WeeklyData : source->LifetimeData;
}

CollectedDataObject* FindType(Counters& counters, QuestDataType type) {
    // Counters are stored under the enum value's name, so renaming a value cuts it off from the
    // counters already saved. The returned pointer is valid only until the vector grows or is
    // cleared.
    const auto found = std::ranges::find(counters, EnumName(type), &CollectedDataObject::DataType);
    return found == counters.end() ? nullptr : &*found;
}

void Add(std::map<std::string, int>& counts, std::string_view key, int amount) {
    // A new key starts at 0. The sum stops at the int limit instead of wrapping around.
    int& count = counts[std::string(key)];
    count = SaturatingAdd(count, amount);
}

bool CheckPeriod(DataCollectionPeriod period) {
    if (std::ranges::find(kCollectedPeriods, period) != std::end(kCollectedPeriods)) return true;
    BetterDebug::LogWarning(fmt::format("[QuestData] Collection period '{}' is not implemented.", period));
    return false;
}

/// The counts of a data type by key, summed over the places that `source` names; nothing if it was never reported.
std::optional<std::map<std::string, int>> CountsOf(QuestDataType type, CollectionSource source,
                                                   DataCollectionPeriod period) {
    if (!IsDefined(source))
        BetterDebug::LogWarning("[QuestData] CollectionSource.All is not supported by this method.");
    std::optional<std::map<std::string, int>> counts;
    for (const CollectionSource place : kPlaces) {
        if (source != place && source != CollectionSource::All) continue;
        const CollectedDataObject* object = FindType(CountersOf(place, period), type);
        if (!object) continue;
        // Created once a place has the type, so a type never reported stays distinct from one
        // whose counts are 0. If a key has 2 in Game and 3 in Shop, `All` gives 5.
        if (!counts) counts.emplace();
        for (const auto& [key, amount] : object->Data)
            Add(*counts, key, amount);
    }
    return counts;
}

/// The end of the running day or week; the default date-time before the first login.
DateTime EndOf(DataCollectionPeriod period) {
    const DailyRewardStats stats = CurrentProfile().dailyRewardStats.value_or(DailyRewardStats());
    return period == DataCollectionPeriod::Daily ? stats.NextDailyRewardTime : stats.NextWeekTime;
}

void StartDuePeriods() {
    // Nothing is emptied while the clock is synchronising; a later report tries again.
    if (TrustedClock::IsSynchronising()) return;
    for (const DataCollectionPeriod period : {DataCollectionPeriod::Daily, DataCollectionPeriod::Weekly}) {
        const DateTime end = EndOf(period);
        // Before the first login there is no boundary to pass, so the counters just keep growing.
        if (end != DateTime() && TimeUtils::IsTimePassed(end)) QuestDataCollector::StartPeriod(period);
    }
}

} // namespace

REGISTER_COMPONENT(QuestDataCollector)

void QuestDataCollector::Report(QuestDataType baseType, std::string_view key, int amount, bool saveImmediate) {
    if (const Ref<QuestDataCollector> collector = Instance())
        collector->CollectData(baseType, key, amount, saveImmediate);
}

void QuestDataCollector::CollectData(QuestDataType baseType, std::string_view key, int amount, bool saveImmediate) {
    if (!CanCollectData || !FindHub()) return;
    // Must come before the counting, or an action after the boundary would be added to the old
    // period and then wiped with it.
    StartDuePeriods();
    // Read once, so all three periods book the action under the same place.
    const CollectionSource place = GetCurrentCollectionSource();
    for (const DataCollectionPeriod period : kCollectedPeriods) {
        Counters& counters = CountersOf(place, period);
        CollectedDataObject* object = FindType(counters, baseType);
        // Adding an entry may move the others, so the pointer is taken from the new entry itself.
        if (!object) object = &counters.emplace_back(CollectedDataObject{EnumName(baseType), {}});
        Add(object->Data, key, amount);
    }
    // Saved before listeners are told. Without `saveImmediate` the counts wait in the loaded
    // profile for another save.
    if (saveImmediate) SaveData();
    OnQuestProgressChanged();
}

int QuestDataCollector::GetDataValue(QuestDataType dataType, std::string_view targetType, CollectionSource sourceType,
                                     DataCollectionPeriod period) {
    if (!CheckPeriod(period)) return 0;
    const auto counts = CountsOf(dataType, sourceType, period);
    if (!counts) {
        BetterDebug::LogWarning(
            fmt::format("[QuestData] Base key '{}' was not found for period '{}'.", dataType, period));
        return 0;
    }
    // Reached only if the type was reported; a missing key then gets its own warning below.
    if (const auto count = counts->find(std::string(targetType)); count != counts->end()) return count->second;
    BetterDebug::LogWarning(fmt::format("[QuestData] Target key '{}' does not exist for '{}'.", targetType, dataType));
    return 0;
}

int QuestDataCollector::GetBaseTypeTotalValue(QuestDataType baseType, CollectionSource sourceType,
                                              DataCollectionPeriod period) {
    if (!CheckPeriod(period)) return 0;
    const auto counts = CountsOf(baseType, sourceType, period);
    if (!counts) {
        BetterDebug::LogWarning(fmt::format("[QuestData] Key '{}' was not found for period '{}'.", baseType, period));
        return 0;
    }
    // Adds up all keys of the type: counts of 2 and 3 under two keys give 5.
    int total = 0;
    for (const auto& [key, amount] : *counts)
        total = SaturatingAdd(total, amount);
    return total;
}

int QuestDataCollector::GetTotalDataValueOfAllSources(QuestDataType baseType, std::string_view targetType,
                                                      DataCollectionPeriod period) {
    return GetDataValue(baseType, targetType, CollectionSource::All, period);
}

int QuestDataCollector::GetBaseTotalValueOfAllSources(QuestDataType baseType, DataCollectionPeriod period) {
    return GetBaseTypeTotalValue(baseType, CollectionSource::All, period);
}

void QuestDataCollector::SetShopOpen(bool isOpen) {
    *isShopOpen = isOpen;
}

CollectionSource QuestDataCollector::GetCurrentCollectionSource() {
    // The scene is tested first, so anything reported during a battle counts as Game even if the
    // shop flag is set.
    if (MyScene::GetCurrentScene() == SceneType::Game) return CollectionSource::Game;
    return *isShopOpen ? CollectionSource::Shop : CollectionSource::Other;
}

// Meant for Daily or Weekly only: any other period would use the weekly start time but empty the
// lifetime counters.
void QuestDataCollector::StartPeriod(DataCollectionPeriod period) {
    QuestsCollectionData& all = CollectionData();
    const bool isDaily = period == DataCollectionPeriod::Daily;
    DateTime& since = isDaily ? all.DailySince : all.WeeklySince;
    const DateTime end = isDaily ? QuestPeriods::GetNextDayTime(since) : QuestPeriods::GetNextWeekTime(since);
    // Keeps counters that began after the stored boundary and whose own period still runs. If the
    // day ended at midnight and a report at 00:05 emptied them, a second call finds 00:05 past
    // that boundary and changes nothing. Once the stored end has moved to the next midnight, 00:05
    // lies before it and the counters are emptied again.
    if (since > EndOf(period) && !TimeUtils::IsTimePassed(end)) return;
    since = TrustedClock::UtcNow();
    for (const CollectionSource place : kPlaces)
        CountersOf(place, period).clear();
}

QuestsCollectionData& QuestDataCollector::CollectionData() {
    std::optional<QuestsCollectionData>& counters = CurrentProfile().QuestsCollectionData;
    // The first access creates the counters without saving them. The reference points into the
    // profile, so fetch it anew instead of keeping it.
    if (!counters) counters.emplace();
    return *counters;
}

QuestResourcesDTO& QuestDataCollector::QuestResources() {
    return CurrentProfile().QuestResources;
}

void QuestDataCollector::SaveData() {
    if (!FindHub()) return;
    // The breadcrumb is left before the save starts, so it is already there if the save fails.
    analytics::AnalyticManager::LogCrash(fmt::format("{} QuestDataCollector.SaveData breadcrumb source={}, frame={}",
                                                     DataHub::StackDebugPrefix, GetCurrentCollectionSource(),
                                                     Time::Frame()));
    Hub().SaveProfile();
}

void QuestDataCollector::OnCreated() {
    DataHub::OnProfileLoaded.Subscribe(this, [] {
        // Counters loaded with the profile are kept; only a profile without them gets an empty
        // set, which is saved at once.
        if (CurrentProfile().QuestsCollectionData) return;
        CurrentProfile().QuestsCollectionData.emplace();
        SaveData();
    });
}

} // namespace data
