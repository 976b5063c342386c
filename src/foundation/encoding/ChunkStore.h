#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Cuts an encoded save into pieces that fit a cloud record, and gives the digest that guards them.
namespace foundation::ChunkStore {

/// Consecutive pieces of an ASCII text, the last one shorter. `chunkSize` must be positive.
std::vector<std::string> Split(std::string_view s, int chunkSize);
/// The SHA-256 digest in Base64.
std::string Sha256(std::string_view s);

} // namespace foundation::ChunkStore
