#include "foundation/encoding/Base64.h"

#include "foundation/Errors.h"

#include <openssl/evp.h>

namespace foundation::Base64 {
namespace {

constexpr size_t kMaxPadding = 2;

unsigned char* Bytes(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}

size_t CountPadding(std::string_view text) {
    const size_t first = text.find('=');
    if (first == text.npos) return 0;
    const size_t padding = text.size() - first;
    if (padding > kMaxPadding || text.back() != '=') throw FormatError("The Base64 text is padded wrongly");
    return padding;
}

} // namespace

std::string Encode(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4, '\0');
    EVP_EncodeBlock(Bytes(text), reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size()));
    return text;
}

std::string Decode(std::string_view text) {
    std::string compact(text);
    std::erase_if(compact, [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; });
    if (compact.size() % 4 != 0) throw FormatError("The Base64 text has a wrong length");
    const size_t padding = CountPadding(compact);

    std::string bytes(compact.size() / 4 * 3, '\0');
    const int length = EVP_DecodeBlock(Bytes(bytes), Bytes(compact), static_cast<int>(compact.size()));
    if (length != static_cast<int>(bytes.size())) throw FormatError("The text is not Base64");
    bytes.resize(bytes.size() - padding);
    return bytes;
}

} // namespace foundation::Base64
