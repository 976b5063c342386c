#pragma once

#include "engine/core/Task.h"
#include "platform/Http.h"

namespace engine {

/// Sends a request and waits for its answer. Cancelling the task aborts the request.
Task<platform::HttpResponse> SendHttp(platform::HttpRequest request);

} // namespace engine
