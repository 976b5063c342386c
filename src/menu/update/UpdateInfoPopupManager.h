#pragma once

#include "data/design/menus/MenuResources.h"
#include "foundation/Prelude.h"

namespace menu {

/// Tells the player what is new, once, on the first visit to the menu after the build number has grown.
class UpdateInfoPopupManager : public Component {
public:
    static constexpr const char* kLastBuildKey = "UpdateInfoBundleVersion";

    void CheckForShowPopup();

private:
    UpdateInfo updateInfo;
    FIELDS(updateInfo)
};

} // namespace menu
