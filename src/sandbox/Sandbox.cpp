#include "sandbox/Sandbox.h"

#include "platform/Platform.h"
#include "sandbox/StandIn.h"

namespace sandbox {

void Install(platform::Platform&) {}

} // namespace sandbox
