#pragma once

#include "foundation/Prelude.h"

namespace app {

/// Brings in the managers that live for the whole run (templates/app/AppRoot.xml), unless they are there already.
/// It comes first in the scenes that a run can begin with.
class AppRootLoader : public Component {
public:
    static void EnsureLoaded();

    void OnCreated() override { EnsureLoaded(); }
};

} // namespace app
