#pragma once

#include "foundation/Prelude.h"

namespace analytics {

/// Something that finishes its set-up once the analytics platform is ready.
class IAnalyticsPlatformInitListener {
public:
    virtual ~IAnalyticsPlatformInitListener() = default;
    virtual Task<> OnInitDoneAsync() = 0;
};

} // namespace analytics
