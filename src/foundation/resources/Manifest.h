#pragma once

#include <cstdint>
#include <string>

namespace foundation {

/// Spare: the checksum on the second line ("CRC: 123") of a manifest in the data folder; 0 when there is no such file.
/// Throws `FormatError` when that line holds none.
uint32_t RetrieveCrcFromManifest(const std::string& fileName);

} // namespace foundation
