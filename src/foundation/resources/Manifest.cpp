/*
 * Extracts a checksum from a text manifest, keeping a file that gives no text, which yields 0,
 * apart from a malformed one, which throws.
 */
#include "foundation/resources/Manifest.h"

#include "engine/Application.h"
#include "engine/core/Strings.h"
#include "foundation/Errors.h"
#include "foundation/text/StringHelper.h"
#include "platform/Files.h"
#include "platform/Platform.h"

#include <utility>

namespace foundation {

uint32_t RetrieveCrcFromManifest(const std::string& fileName) {
    constexpr size_t kLabelLength = 5;
    const auto text = engine::Device().files->Read(fileName);
    if (!text) return 0;

    const std::vector<std::string> lines = StringHelper::SplitLines(*text);
    const bool hasLine = lines.size() > 1 && lines[1].size() > kLabelLength;
    const auto crc = hasLine ? engine::ParseInteger(lines[1].substr(kLabelLength)) : std::nullopt;
    // "CRC: 123" without its first five characters gives 123. A negative number or one above
    // 4294967295 throws instead of being cut to 32 bits.
    if (!crc || !std::in_range<uint32_t>(*crc)) throw FormatError(fileName + " holds no checksum");
    return static_cast<uint32_t>(*crc);
}

} // namespace foundation
