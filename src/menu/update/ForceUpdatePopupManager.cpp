#include "menu/update/ForceUpdatePopupManager.h"

#include "app/time/TimeManager.h"
#include "data/design/remote/UpdateInfoDTO.h"
#include "engine/Application.h"
#include "engine/core/Json.h"
#include "engine/core/RunState.h"
#include "foundation/config/BuildConfig.h"
#include "foundation/config/BuildNumber.h"
#include "foundation/logging/BetterDebug.h"
#include "menu/update/ForceUpdatePopup.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace menu {

namespace {

RunState<bool> isShown;

std::optional<UpdateInfoDTO> ReadRecord() {
    try {
        return FromJsonText<UpdateInfoDTO>(Device().preferences->GetString(ForceUpdatePopupManager::kRecordKey));
    } catch (const JsonError&) {
        return std::nullopt;
    }
}

} // namespace

REGISTER_COMPONENT(ForceUpdatePopupManager)

void ForceUpdatePopupManager::CheckVersion() {
    if (*isShown || (app::TimeManager::Initialized() && !app::TimeManager::IsOnline().Value())) return;
    const std::optional<UpdateInfoDTO> record = ReadRecord();
    const auto build = BuildNumber::TryParseFromVersion(AppVersion());
    if (!record || !build) return;

    BetterDebug::Log("appVersion: {} , min: {}, current: {},  currentRelease: {}", *build, record->minBundleVersion,
                     record->currentBundleVersion, record->currentReleaseVersion);
    if (*build >= record->currentBundleVersion) return;
    ForceUpdatePopup::Enqueue(record->currentReleaseVersion, *build < record->minBundleVersion);
    *isShown = true;
}

} // namespace menu
