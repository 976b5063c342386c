#pragma once

#include "foundation/Prelude.h"

namespace menu {

/// The older version check, against a record in the preferences; at most one prompt in a run. The menu's boot uses
/// `GameUpdateManager` instead.
class ForceUpdatePopupManager : public Component {
public:
    static constexpr const char* kRecordKey = "UpdateInfo";

    void CheckVersion();
};

} // namespace menu
