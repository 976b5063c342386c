#pragma once

#include <optional>
#include <string>

namespace platform {
struct HttpResponse;
}

namespace foundation {

/// The name under which a download is stored: the requested one, or else the server's or a random one, with the
/// extension that the answer to a HEAD request suggests. Nothing for a name that could lead out of its folder.
std::optional<std::string> LocalFileName(const std::string& requestedName, const platform::HttpResponse& head);

/// No path separator, no ".." and no control character.
bool IsPlainFileName(std::string_view name);

} // namespace foundation
