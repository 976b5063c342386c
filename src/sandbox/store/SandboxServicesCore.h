#pragma once

#include "platform/billing/ServicesCore.h"
#include "sandbox/StandIn.h"

namespace sandbox {

/// A services core that has nothing to start.
class SandboxServicesCore : public platform::ServicesCore, public StandIn {
public:
    /// How a start ends while `failing` is set.
    platform::ServicesStartResult::Status failure = platform::ServicesStartResult::Status::Faulted;
    int startCount = 0;

    void Start(const std::string& environment, std::function<void(const platform::ServicesStartResult&)> done) override;
};

} // namespace sandbox
