/*
 * Counts each start and answers it later with a result settled at the call, which is the chosen
 * failure if failing is set.
 */
#include "sandbox/store/SandboxServicesCore.h"

namespace sandbox {

void SandboxServicesCore::Start(const std::string&, std::function<void(const platform::ServicesStartResult&)> done) {
    ++startCount;
    platform::ServicesStartResult result;
    if (failing) result = {failure, "The sandbox services core is set to fail."};
    Later([done, result] { done(result); });
}

} // namespace sandbox
