#include "engine/net/HttpTask.h"

#include "engine/Application.h"
#include "engine/core/Waits.h"
#include "platform/Platform.h"

namespace engine {

Task<platform::HttpResponse> SendHttp(platform::HttpRequest request) {
    const std::shared_ptr<platform::Http> http = Device().http;
    const Completion<platform::HttpResponse> answer;
    const auto id = http->Send(std::move(request),
                               [answer](platform::HttpResponse response) { answer.TrySet(std::move(response)); });
    const Finally abort([&] { http->Abort(id); });
    co_return co_await answer;
}

} // namespace engine
