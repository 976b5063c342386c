#pragma once

#include "app/services/ShareService.h"
#include "foundation/Prelude.h"
#include "foundation/events/IEvent.h"
#include "foundation/resources/ResourceInterfaces.h"
#include "foundation/services/ServiceProvider.h"

namespace menu {

class ScreenShotCameraController;

/// Answers the finish screen's share button: it photographs the board under the run's statistics, and hands the
/// picture to the device's share sheet; only the text if there is no picture.
class ShareGameStatManager : public Object {
public:
    static constexpr const char* kPictureFile = "cache/gameStat.jpg";

    using Dependencies = Inject<IEvent, app::IShareService>;
    ShareGameStatManager(Service<IEvent> events, Service<app::IShareService> shareService);
    ~ShareGameStatManager() override;
    void Initialization(Service<IVariableDatabase> resources);

private:
    void Share();
    void FrameBoard();
    /// The picture's path; empty when there is none.
    std::string TakePicture();

    Service<app::IShareService> shareService;
    Ref<ScreenShotCameraController> _screenshotCamera;
};

} // namespace menu
