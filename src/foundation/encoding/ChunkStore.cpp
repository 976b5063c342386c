#include "foundation/encoding/ChunkStore.h"

#include "foundation/encoding/Base64.h"
#include "foundation/encoding/Digest.h"

#include <stdexcept>

namespace foundation::ChunkStore {

std::vector<std::string> Split(std::string_view s, int chunkSize) {
    if (chunkSize <= 0) throw std::invalid_argument("The chunk size must be positive");
    std::vector<std::string> chunks;
    for (size_t start = 0; start < s.size(); start += chunkSize)
        chunks.emplace_back(s.substr(start, chunkSize));
    return chunks;
}

std::string Sha256(std::string_view s) {
    return Base64::Encode(Digest::Sha256(s));
}

} // namespace foundation::ChunkStore
