/*
 * Builds and compares request addresses as plain text, without sending anything or keeping state.
 */
#include "foundation/backend/BackendUrl.h"

#include "engine/core/Strings.h"
#include "platform/Http.h"

namespace foundation::BackendUrl {
namespace {

std::string Escape(std::string_view text) {
    constexpr std::string_view kPlain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.~";
    std::string escaped;
    for (const char c : text) {
        if (kPlain.find(c) != std::string_view::npos) {
            escaped += c;
        } else {
            // The cast keeps bytes above 127 from being formatted as negative numbers. An
            // ampersand becomes %26, so it cannot split a value into two pairs.
            escaped += c == ' ' ? "+" : fmt::format("%{:02X}", static_cast<unsigned char>(c));
        }
    }
    return escaped;
}

void AppendPair(std::string& url, std::string_view key, const Json& value) {
    if (value.IsNull()) throw std::invalid_argument(fmt::format("the query parameter {} is null", key));
    // An address that already has a query is continued with an ampersand.
    url += Contains(url, "?") ? '&' : '?';
    url += Escape(key) + '=' + Escape(value.AsString());
}

std::string OriginOf(std::string_view url) {
    // Skipping the three characters keeps the scheme's own slashes from ending the host. The text
    // must be a web address, which HaveSameOrigin checks first.
    const size_t hostStart = url.find("://") + 3;
    return ToLower(url.substr(0, url.find_first_of("/?#", hostStart)));
}

} // namespace

std::string Resolve(std::string_view baseUrl, std::string_view path) {
    if (platform::IsWebUrl(path)) return std::string(path);
    if (path.starts_with('/')) path.remove_prefix(1);
    // No slash is put between the two, so the base has to end with one.
    return fmt::format("{}{}", baseUrl, path);
}

std::string BuildQuery(std::string url, const Json& parameters) {
    for (const std::string& key : parameters.Keys()) {
        const Json& value = parameters[key];
        if (!value.IsArray()) {
            AppendPair(url, key, value);
            continue;
        }
        // The list "a", "b" under the key id gives id=a&id=b, and an empty list adds nothing.
        for (const Json& element : value.Items())
            AppendPair(url, key, element);
    }
    return url;
}

bool HaveSameOrigin(std::string_view a, std::string_view b) {
    return platform::IsWebUrl(a) && platform::IsWebUrl(b) && OriginOf(a) == OriginOf(b);
}

} // namespace foundation::BackendUrl
