#pragma once

#include "foundation/Prelude.h"

namespace boot {

/// Brings in the managers that live for the whole run (templates/app/AppRoot.xml), unless they are there already.
/// It comes first in the scenes that a run can begin with.
class AppRootLoader : public Component {
public:
    static void EnsureLoaded();
    /// Drops the managers, at the end of the frame, and the services, so that the boot scene builds them anew.
    static void Unload();

    void OnCreated() override { EnsureLoaded(); }
};

} // namespace boot
