#pragma once

#include <string>
#include <string_view>

// Save texts leave the device as gzip streams in Base64. The decoders throw `FormatError` for bad Base64 and
// `DataError` for a damaged stream, and each reads what the other's encoder writes.

/// The codec of the platform cloud save.
namespace foundation::GzipBase64 {

std::string CompressToBase64(std::string_view input);
std::string DecompressFromBase64(std::string_view base64);

} // namespace foundation::GzipBase64

/// The codec of the backend's document storage.
namespace foundation::StringCompressionExtensions {

std::string CompressAndEncode(std::string_view text);
/// Drops a leading byte-order mark.
std::string DecompressAndDecode(std::string_view text);

} // namespace foundation::StringCompressionExtensions
