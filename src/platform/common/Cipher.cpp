/*
 * Encrypts and decrypts byte strings with AES-256-GCM through OpenSSL. Seal and Unseal share one
 * routine, Run, and differ in the direction and in where the nonce and tag come from. Both rely on
 * the same layout, so a change to one must be made in the other.
 */
#include "platform/common/Cipher.h"

#include <memory>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <stdexcept>

namespace platform {
namespace {

// Twelve bytes is the nonce length that OpenSSL assumes for GCM; another length would have to be
// set on the context first.
constexpr int kNonceBytes = 12;
constexpr int kTagBytes = 16;

enum class Direction { Decrypt = 0, Encrypt = 1 };

const unsigned char* In(std::string_view bytes) {
    return reinterpret_cast<const unsigned char*>(bytes.data());
}

unsigned char* Out(std::string& bytes) {
    return reinterpret_cast<unsigned char*>(bytes.data());
}

/// Encrypting fills in `tag`; decrypting checks it.
std::optional<std::string> Run(Direction direction, std::string_view key, std::string_view nonce,
                               std::string_view input, std::string& tag) {
    // Owns the context, so every return below frees it.
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> owner(EVP_CIPHER_CTX_new(),
                                                                                EVP_CIPHER_CTX_free);
    auto* context = owner.get();
    // OpenSSL gets only a pointer to the key and reads 32 bytes from it, so a shorter key would be
    // read past its end.
    if (!context || key.size() != kCipherKeyBytes) return std::nullopt;

    const bool encrypt = direction == Direction::Encrypt;
    // GCM adds no padding: the output is as long as the input.
    std::string output(input.size(), '\0');
    int length = 0;
    // The order matters: the tag to check must be set before the final step, which does the
    // comparing, and a new tag can be read only after it.
    const bool done = EVP_CipherInit_ex(context, EVP_aes_256_gcm(), nullptr, In(key), In(nonce), encrypt) &&
                      EVP_CipherUpdate(context, Out(output), &length, In(input), static_cast<int>(input.size())) &&
                      (encrypt || EVP_CIPHER_CTX_ctrl(context, EVP_CTRL_GCM_SET_TAG, kTagBytes, tag.data())) &&
                      EVP_CipherFinal_ex(context, Out(output) + length, &length) &&
                      (!encrypt || EVP_CIPHER_CTX_ctrl(context, EVP_CTRL_GCM_GET_TAG, kTagBytes, tag.data()));
    // When the tag does not match, the decrypted bytes are dropped here and never reach the
    // caller.
    if (!done) return std::nullopt;
    return output;
}

} // namespace

std::string SecureRandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(Out(bytes), static_cast<int>(count)) != 1) throw std::runtime_error("No secure random numbers");
    return bytes;
}

std::string Seal(std::string_view key, std::string_view plain) {
    // Drawn anew for each call, because GCM loses its protection when a nonce is repeated under
    // the same key.
    const std::string nonce = SecureRandomBytes(kNonceBytes);
    std::string tag(kTagBytes, '\0');
    const auto encrypted = Run(Direction::Encrypt, key, nonce, plain, tag);
    if (!encrypted) throw std::runtime_error("Encryption failed");
    // Five plain bytes become 12 + 5 + 16 = 33.
    return nonce + *encrypted + tag;
}

std::optional<std::string> Unseal(std::string_view key, std::string_view sealed) {
    // Keeps the subtractions below from wrapping around. Exactly 28 bytes is allowed and stands
    // for an empty text.
    if (sealed.size() < kNonceBytes + kTagBytes) return std::nullopt;
    std::string tag(sealed.substr(sealed.size() - kTagBytes));
    const auto encrypted = sealed.substr(kNonceBytes, sealed.size() - kNonceBytes - kTagBytes);
    return Run(Direction::Decrypt, key, sealed.substr(0, kNonceBytes), encrypted, tag);
}

} // namespace platform
