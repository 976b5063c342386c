#pragma once

#include "foundation/Prelude.h"

namespace app {

/// Something that finishes its set-up once the analytics platform is ready.
class IAnalyticsPlatformInitListener {
public:
    virtual ~IAnalyticsPlatformInitListener() = default;
    virtual Task<> OnInitDoneAsync() = 0;
};

} // namespace app
