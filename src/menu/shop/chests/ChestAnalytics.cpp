#include "menu/shop/chests/ChestAnalytics.h"

#include "analytics/AnalyticManager.h"
#include "foundation/text/NumberFormat.h"
#include "foundation/text/StringHelper.h"

namespace menu {

using analytics::AnalyticData;
using analytics::AnalyticManager;
using analytics::EventTypes;
using analytics::OrUnknown;

namespace {

constexpr int kTutorialChapterIndex = -1;

std::string RatioText(const ActiveChest& chest) {
    return DecimalNumber(chest.ratio).Format({}, Culture::Of(StringHelper::SelectedLocaleCode()));
}

AnalyticData Describe(const std::string& chestType, const std::string& wave, const std::string& ratio,
                      const std::string& chapter) {
    return {{"ChestType", OrUnknown(chestType)},
            {"ratio", OrUnknown(ratio)},
            {"Wave", OrUnknown(wave)},
            {"Chapter", OrUnknown(chapter)}};
}

} // namespace

void LogChestUnlockStart(const ActiveChest& chest) {
    const std::string chapter =
        chest.chapterIndex == kTutorialChapterIndex ? "Tutorial" : std::to_string(chest.chapterIndex);
    AnalyticManager::LogEvent(
        EventTypes::ChestUnclockStart,
        Describe(EnumName(chest.ChestType), std::to_string(chest.waveIndex), RatioText(chest), chapter));
}

void LogChestOpened(const ActiveChest& chest, ChestOpenType openType) {
    LogChestOpened(EnumName(chest.ChestType), std::to_string(chest.waveIndex), RatioText(chest),
                   std::to_string(chest.chapterIndex), openType);
}

void LogChestOpened(const std::string& chestType, const std::string& wave, const std::string& ratio,
                    const std::string& chapter, ChestOpenType openType) {
    AnalyticData data = Describe(chestType, wave, ratio, chapter);
    data["OpenType"] = OrUnknown(EnumName(openType));
    AnalyticManager::LogEvent(EventTypes::ChestOpened, std::move(data));
}

} // namespace menu
