#include "foundation/download/DownloadNames.h"

#include "engine/core/Random.h"
#include "engine/core/Strings.h"
#include "platform/Http.h"

#include <algorithm>

namespace foundation {
namespace {

std::string RandomIdentifier() {
    constexpr std::string_view kHexDigits = "0123456789abcdef";
    std::string identifier = "xxxxxxxx-xxxx-xxxx-xxxx-xxxxxxxxxxxx";
    for (char& c : identifier) {
        if (c == 'x') c = kHexDigits[engine::Random::Cosmetic().Range(0, static_cast<int>(kHexDigits.size()))];
    }
    return identifier;
}

std::string NameFromDisposition(const std::string& requestedName, const std::string& quotedHeader) {
    const std::string header = engine::ReplaceAll(quotedHeader, "\"", "");
    const size_t dot = header.rfind('.');
    const std::string extension = dot == header.npos || dot == 0 ? "" : header.substr(dot);
    if (!requestedName.empty()) return requestedName + extension;

    const size_t equals = header.rfind('=');
    if (equals == header.npos || equals == 0) return RandomIdentifier() + extension;
    const size_t apostrophes = header.find("''", equals);
    return header.substr(apostrophes == header.npos ? equals + 1 : apostrophes + 2);
}

std::string DeriveName(const std::string& requestedName, const platform::HttpResponse& head) {
    if (const auto header = head.Header("Content-Disposition")) return NameFromDisposition(requestedName, *header);
    const std::string base = requestedName.empty() ? RandomIdentifier() : requestedName;
    const auto type = head.Header("Content-Type");
    return type ? base + "." + type->substr(type->rfind('/') + 1) : base;
}

} // namespace

bool IsPlainFileName(std::string_view name) {
    const auto isForbidden = [](unsigned char c) { return c == '/' || c == '\\' || c < ' '; };
    return !engine::Contains(name, "..") && std::ranges::none_of(name, isForbidden);
}

std::optional<std::string> LocalFileName(const std::string& requestedName, const platform::HttpResponse& head) {
    const std::string name = DeriveName(requestedName, head);
    if (name.empty() || name == "." || !IsPlainFileName(name)) return std::nullopt;
    return name;
}

} // namespace foundation
