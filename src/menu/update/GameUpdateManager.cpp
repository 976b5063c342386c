#include "menu/update/GameUpdateManager.h"

#include "app/services/AppService.h"
#include "app/services/UpdateService.h"
#include "app/time/TimeManager.h"
#include "data/remote/IRemoteConfigService.h"
#include "data/remote/RemoteKeys.h"
#include "foundation/events/IEvent.h"
#include "menu/update/ForceUpdatePopup.h"

namespace menu {

GameUpdateManager::GameUpdateManager(Service<IEvent> events, Service<app::IUpdateService> updateService,
                                     Service<app::IAppService> appService,
                                     Service<IRemoteConfigService> remoteConfigService)
    : updateService(std::move(updateService)),
      appService(std::move(appService)),
      remoteConfigService(std::move(remoteConfigService)) {
    events->ListenToEvent(EEventType::OnCheckForUpdate, this, &GameUpdateManager::CheckForUpdate);
}

void GameUpdateManager::CheckForUpdate() {
    // Who is offline could not update, and may play. Until a server has answered, that is not known.
    if (_isShown || !app::TimeManager::IsOnline().Value()) return;
    const auto data = remoteConfigService->GetData<app::UpdateData>(RemoteKeys::GameUpdateDataKey);
    if (!data) return;
    updateService->SetupData(*data, updateService->StoreTypeToPlatformKey(appService->GetStoreType()));

    const int build = appService->BundleVersion();
    const bool isBuildKnown = build >= 0;
    if (!updateService->IsDataValid() || !isBuildKnown) return;
    const bool isForced = build < updateService->ForceUpdateVersion();
    if (!isForced && build >= updateService->OptionalUpdateVersion()) return;

    ForceUpdatePopup::Enqueue(updateService->ReleaseVersion(), isForced);
    _isShown = true;
}

} // namespace menu
