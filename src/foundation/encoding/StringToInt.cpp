#include "foundation/encoding/StringToInt.h"

#include "foundation/encoding/Digest.h"

#include <cstdint>
#include <cstdlib>

namespace foundation::StringToInt {

int GetDeterministicInt(std::string_view input) {
    constexpr int kRange = 1'000'000;
    const std::string digest = Digest::Md5(input);
    uint32_t littleEndian = 0;
    for (int i = 3; i >= 0; --i)
        littleEndian = littleEndian << 8 | static_cast<unsigned char>(digest[i]);
    return std::abs(static_cast<int32_t>(littleEndian) % kRange);
}

} // namespace foundation::StringToInt
