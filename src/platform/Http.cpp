#include "platform/Http.h"

#include "platform/common/AsciiCase.h"

namespace platform {

std::optional<std::string> HttpResponse::Header(std::string_view name) const {
    const std::string wanted = AsciiLower(name);
    for (const auto& [key, value] : headers) {
        if (AsciiLower(key) == wanted) return value;
    }
    return std::nullopt;
}

bool IsWebUrl(std::string_view text) {
    const std::string lower = AsciiLower(text);
    return lower.starts_with("http://") || lower.starts_with("https://");
}

} // namespace platform
