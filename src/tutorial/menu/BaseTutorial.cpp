/*
 * Supplies what menu tutorials share: a key derived from TutorialType, a completion record stored
 * under that key in the profile, and the analytics calls. RunAsync ends at once unless a tutorial
 * overrides it.
 */
#include "tutorial/menu/BaseTutorial.h"

#include "analytics/AnalyticManager.h"
#include "analytics/providers/GameAnalytic.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserProfile.h"
#include "engine/core/Time.h"
#include "monetization/recording/SmartLookInit.h"
#include "tutorial/menu/MenuTutorialManager.h"

#include <fmt/format.h>

namespace tutorial {
namespace {

using analytics::GameAnalytic;

void LogProgression(GameAnalytic::Status status, ETutorialType type) {
    GameAnalytic::LogMenuTutorial(status, fmt::format("Tutorial_{}", type));
}

} // namespace

Task<> BaseTutorial::RunAsync(TutorialContext) {
    co_return;
}

std::string BaseTutorial::Key() const {
    // Each type needs a key for its integer value; without one this fails, and IsDone and
    // MarkCompleted with it.
    return TutorialKeys::LegacyIntIdToKey(static_cast<int>(TutorialType())).value();
}

bool BaseTutorial::IsDone() const {
    return MenuTutorialManager::IsCompleted(Key());
}

void BaseTutorial::MarkCompleted() const {
    // Replaces an earlier entry, so marking twice keeps the later time, which is taken from the
    // device's clock.
    CurrentProfile().tutorialStates[Key()] = {
        .key = Key(), .status = TutorialStatus::Completed, .completedAtUnix = Time::DeviceUtcNow().ToUnixSeconds()};
    Hub().SaveProfile();
}

void BaseTutorial::LogStart() const {
    LogProgression(GameAnalytic::Status::Start, TutorialType());
}

void BaseTutorial::LogComplete() const {
    LogProgression(GameAnalytic::Status::Complete, TutorialType());
}

void BaseTutorial::LogTutorialAction(const std::string& eventName) {
    analytics::AnalyticManager::LogEvent(eventName);
    monetization::SmartLookInit::TrackEvent(eventName);
}

} // namespace tutorial
