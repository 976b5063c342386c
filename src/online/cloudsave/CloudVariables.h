#pragma once

#include "data/enums/ESaveJsonKey.h"

#include <optional>
#include <string>

namespace platform {
class CloudValues;
}

/// How a save document lies in the cloud's key-value store: compressed, cut into chunks, with their count, a
/// checksum and a version. Every later version of the game must read what this writes.
namespace online::CloudVariables {

inline constexpr int ChunkSize = 700;
/// Enough for many years of play. Earlier versions wrote up to 15, and take a copy with more for one they cannot read.
inline constexpr int MaxChunks = 60;

/// Changes the local values only. False, with nothing changed, when the document is too large.
bool Write(platform::CloudValues& values, data::ESaveJsonKey document, const std::string& text);
/// Empty when there is no copy; nothing when it is partly synced or damaged. Throws when it does not decode.
std::optional<std::string> Read(const platform::CloudValues& values, data::ESaveJsonKey document);

} // namespace online::CloudVariables
