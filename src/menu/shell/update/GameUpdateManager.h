#pragma once

#include "foundation/Prelude.h"
#include "foundation/services/ServiceProvider.h"

namespace foundation {
class IEvent;
} // namespace foundation

namespace app {
class IAppService;
class IUpdateService;
} // namespace app

namespace online {
class IRemoteConfigService;
} // namespace online

namespace menu {

/// Asks the player to update when the remote configuration calls this build too old; at most once in a run.
class GameUpdateManager : public Object {
public:
    using Dependencies = Inject<IEvent, app::IUpdateService, app::IAppService, online::IRemoteConfigService>;
    GameUpdateManager(Service<IEvent> events, Service<app::IUpdateService> updateService,
                      Service<app::IAppService> appService, Service<online::IRemoteConfigService> remoteConfigService);

    void CheckForUpdate();

private:
    Service<app::IUpdateService> updateService;
    Service<app::IAppService> appService;
    Service<online::IRemoteConfigService> remoteConfigService;
    bool _isShown = false;
};

} // namespace menu
