#include "foundation/encoding/Digest.h"

#include <array>
#include <fmt/format.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <stdexcept>

namespace foundation::Digest {
namespace {

using Buffer = std::array<unsigned char, EVP_MAX_MD_SIZE>;

std::string Hash(const EVP_MD* algorithm, std::string_view bytes) {
    Buffer digest{};
    unsigned length = 0;
    if (EVP_Digest(bytes.data(), bytes.size(), digest.data(), &length, algorithm, nullptr) != 1)
        throw std::runtime_error("The digest could not be computed");
    return {digest.begin(), digest.begin() + length};
}

} // namespace

std::string Md5(std::string_view bytes) {
    return Hash(EVP_md5(), bytes);
}

std::string Sha256(std::string_view bytes) {
    return Hash(EVP_sha256(), bytes);
}

std::string HmacSha1(std::string_view key, std::string_view bytes) {
    Buffer digest{};
    unsigned length = 0;
    const char* keyBytes = key.empty() ? "" : key.data(); // OpenSSL takes a null key for "reuse the last one"
    if (!HMAC(EVP_sha1(), keyBytes, static_cast<int>(key.size()), reinterpret_cast<const unsigned char*>(bytes.data()),
              bytes.size(), digest.data(), &length))
        throw std::runtime_error("The keyed digest could not be computed");
    return {digest.begin(), digest.begin() + length};
}

std::string ToHex(std::string_view bytes) {
    std::string hex;
    for (unsigned char byte : bytes)
        hex += fmt::format("{:02x}", byte);
    return hex;
}

} // namespace foundation::Digest
