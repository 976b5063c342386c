#include "battle/flow/savedrun/SaveChapterController.h"

#include "battle/flow/savedrun/BattleBilling.h"
#include "battle/flow/savedrun/ChapterScreenshot.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/chapters/ChapterConfig.h"
#include "engine/Application.h"
#include "engine/assets/Content.h"
#include "engine/core/Worker.h"
#include "foundation/math/Saturating.h"
#include "platform/Files.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace battle {

namespace {

/// Packaged snapshots are run documents in this content folder; the one of this name is preferred.
constexpr std::string_view kSnapshotFolder = "snapshots";
constexpr std::string_view kSnapshotName = "PerformanceChapterSnapshot";

/// Far beyond anything that extra fields can add to a board.
constexpr float kFarthestTile = 1000;

bool IsNearBoard(Vec3 position) {
    return Length(position) <= kFarthestTile;
}

bool CanBeResumed(const SaveChapterModel& run) {
    const std::vector<Asset<ChapterConfig>>& chapters = AppData::Instance()->GetChapters();
    if (run.chapter < 0 || run.chapter >= std::ssize(chapters) || !IsDefined(run.gameMode)) return false;
    if (run.waveIndex < 0 || run.waveIndex >= chapters[run.chapter]->waveConfig.WaveCount()) return false;
    if (!std::ranges::all_of(run.tilesPos, IsNearBoard)) return false;
    return !run.roadObjects.empty() && run.mainHallHealth > 0;
}

std::optional<SaveChapterModel> Parse(const std::string& text) {
    try {
        SaveChapterModel run = FromJsonText<SaveChapterModel>(text);
        if (!CanBeResumed(run)) return std::nullopt;
        for (const BoosterType type : {BoosterType::ExtraCard, BoosterType::Chicken})
            run.boosterUsageCount.try_emplace(type, 0);
        return run;
    } catch (const JsonError&) {
        return std::nullopt;
    }
}

std::optional<std::string> UnlessEmpty(std::optional<std::string> text) {
    return text && !text->empty() ? text : std::nullopt;
}

std::optional<std::string> ReadSnapshot(std::string_view name) {
    return UnlessEmpty(Content::Read(fmt::format("{}/{}.json", kSnapshotFolder, name)));
}

} // namespace

bool SaveChapterController::HaveSave() {
    return Load().has_value();
}

std::string SaveChapterController::LevelData() {
    return Device().preferences->GetString(LevelDataKey);
}

void SaveChapterController::SetLevelData(const std::string& text) {
    Device().preferences->SetString(LevelDataKey, text);
    Worker::Post(Device().preferences->PrepareFlush());
}

void SaveChapterController::Save(const SaveChapterModel& run) {
    SetLevelData(ToJson(run).Dump());
    ChapterScreenshot::CaptureScreenshot();
}

std::optional<SaveChapterModel> SaveChapterController::Load() {
    const std::string text = LevelData();
    if (text.empty()) return std::nullopt;
    std::optional<SaveChapterModel> run = Parse(text);
    if (!run) {
        BetterDebug::LogWarning("The unfinished run cannot be resumed, and is dropped.");
        Clear();
    } else if (BattleBilling::IsClosed(*run)) {
        Clear();
        return std::nullopt;
    }
    return run;
}

void SaveChapterController::Clear() {
    SetLevelData({});
}

std::string SaveChapterController::PerformanceChapterPath() {
    return Device().files->PathOf(PerformanceChapterFileName);
}

bool SaveChapterController::HavePerformanceSave() {
    return Device().files->Exists(PerformanceChapterFileName) || TryGetPackagedPerformanceJson();
}

void SaveChapterController::SavePerformance(const SaveChapterModel& run) {
    Device().files->Replace(PerformanceChapterFileName, ToJson(run).Dump());
    BetterDebug::Log("Performance chapter saved at: " + PerformanceChapterPath());
}

std::optional<std::string> SaveChapterController::TryGetPerformanceJson() {
    const std::optional<std::string> text = Device().files->Read(PerformanceChapterFileName);
    return text ? UnlessEmpty(text) : TryGetPackagedPerformanceJson();
}

std::optional<std::string> SaveChapterController::TryGetPackagedPerformanceJson() {
    if (auto text = ReadSnapshot(kSnapshotName)) return text;
    for (const std::string& name : Content::List(kSnapshotFolder, ".json")) {
        if (auto text = ReadSnapshot(name)) return text;
    }
    return std::nullopt;
}

std::optional<SaveChapterModel> SaveChapterController::LoadPerformance() {
    const std::optional<std::string> text = TryGetPerformanceJson();
    return text ? Parse(*text) : std::nullopt;
}

std::optional<SaveChapterModel> SaveChapterController::TryLoadPerformanceIntoCurrentSave() {
    std::optional<SaveChapterModel> run = LoadPerformance();
    if (!run) return std::nullopt;
    run->bill = {.battle = SaturatingAdd(CurrentProfile().battleBill.battle, 1)};
    SetLevelData(ToJson(*run).Dump());
    return run;
}

} // namespace battle
