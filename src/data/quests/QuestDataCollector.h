#pragma once

#include <string_view>

#include "data/enums/QuestTypes.h"
#include "data/quests/QuestDataKeyConstants.h"
#include "data/records/QuestRecords.h"
#include "foundation/scene/SceneSingleton.h"

namespace data {

/// Counts what the player does, for the quests: daily, weekly and for life, by the place where it happened. The
/// counters are those of the profile in force. One collector serves the whole run.
class QuestDataCollector : public SceneSingleton<QuestDataCollector> {
public:
    static inline Event<> OnQuestProgressChanged;

    bool CanCollectData = true;

    /// `CollectData` on the collector, if there is one.
    static void Report(QuestDataType baseType, std::string_view key, int amount, bool saveImmediate);
    void CollectData(QuestDataType baseType, std::string_view key, int amount, bool saveImmediate);

    // A lookup of something never counted warns and gives 0.
    static int GetDataValue(QuestDataType dataType, std::string_view targetType, CollectionSource sourceType,
                            DataCollectionPeriod period);
    static int GetBaseTypeTotalValue(QuestDataType baseType, CollectionSource sourceType, DataCollectionPeriod period);
    static int GetTotalDataValueOfAllSources(QuestDataType baseType, std::string_view targetType,
                                             DataCollectionPeriod period);
    static int GetBaseTotalValueOfAllSources(QuestDataType baseType, DataCollectionPeriod period);
    static CollectionSource GetCurrentCollectionSource();
    /// What is reported while the shop page is open counts as done there.
    static void SetShopOpen(bool isOpen);

    /// Empties the counters of the day or the week, unless they began in it: a battle may outlast the boundary, and the
    /// menu then hears of the new day only afterwards.
    static void StartPeriod(DataCollectionPeriod period);
    static QuestsCollectionData& CollectionData();
    static QuestResourcesDTO& QuestResources();
    static void SaveData();

    void OnCreated() override;

    FIELDS(CanCollectData)
};

} // namespace data
