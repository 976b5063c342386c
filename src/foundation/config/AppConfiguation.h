#pragma once

#include "foundation/Prelude.h"
#include "foundation/resources/ResourceInterfaces.h"

namespace foundation {

/// The resource system's configuration.
class AppConfiguation : public IResourceConfig {
public:
    int ShiftCount() const override { return kShiftCount; }
    bool IsPreloadBundles() const override { return false; }

private:
    static constexpr int kShiftCount = 2;
};

} // namespace foundation
