#pragma once

namespace platform {

/// The platform's performance tuner. Both calls answer with an error code.
class PerformanceTuner {
public:
    static constexpr int kOk = 0;

    virtual ~PerformanceTuner() = default;

    virtual int Start() = 0;
    virtual int Stop() = 0;
};

} // namespace platform
