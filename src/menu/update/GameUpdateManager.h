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

namespace data {
class IRemoteConfigService;
}

namespace menu {

/// Asks the player to update when the remote configuration calls this build too old; at most once in a run.
class GameUpdateManager : public Object {
public:
    using Dependencies = Inject<IEvent, app::IUpdateService, app::IAppService, IRemoteConfigService>;
    GameUpdateManager(Service<IEvent> events, Service<app::IUpdateService> updateService,
                      Service<app::IAppService> appService, Service<IRemoteConfigService> remoteConfigService);

    void CheckForUpdate();

private:
    Service<app::IUpdateService> updateService;
    Service<app::IAppService> appService;
    Service<IRemoteConfigService> remoteConfigService;
    bool _isShown = false;
};

} // namespace menu
