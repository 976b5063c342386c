#pragma once

#include "data/save/run/SaveChapterModel.h"
#include "foundation/Prelude.h"

namespace battle {

/// Reads and writes the one unfinished run, and a developer's copy of a run for measuring performance.
class SaveChapterController {
public:
    static constexpr const char* LevelDataKey = "LevelData";
    static constexpr const char* PerformanceChapterFileName = "performance_chapter.json";

    /// Whether there is a run that `Load` can give.
    static bool HaveSave();
    static std::string LevelData();
    static void SetLevelData(const std::string& text);
    /// Also captures the picture of the battlefield.
    static void Save(const SaveChapterModel& run);
    /// A run that is unreadable, names a chapter or wave that does not exist, or whose battle is over is cleared and
    /// counts as none.
    static std::optional<SaveChapterModel> Load();
    static void Clear();

    static std::string PerformanceChapterPath();
    static bool HavePerformanceSave();
    static void SavePerformance(const SaveChapterModel& run);
    /// The developer's file, or else the packaged snapshot.
    static std::optional<std::string> TryGetPerformanceJson();
    static std::optional<std::string> TryGetPackagedPerformanceJson();
    static std::optional<SaveChapterModel> LoadPerformance();
    static std::optional<SaveChapterModel> TryLoadPerformanceIntoCurrentSave();
};

} // namespace battle
