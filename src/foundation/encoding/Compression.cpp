#include "foundation/encoding/Compression.h"

#include "foundation/Errors.h"
#include "foundation/encoding/Base64.h"

#include <array>
#include <memory>
#define ZLIB_CONST
#include <zlib.h>

namespace foundation {
namespace {

constexpr int kGzipWindowBits = MAX_WBITS + 16;
constexpr int kMemoryLevel = 8;
constexpr size_t kBlockSize = 16384;
/// Far above any save; a few bytes from a server must not be able to fill the memory.
constexpr size_t kLargestOutput = 32 * 1024 * 1024;
constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";

using StreamCloser = std::unique_ptr<z_stream, int (*)(z_stream*)>;

z_stream StreamOver(std::string_view input) {
    z_stream stream{};
    stream.next_in = reinterpret_cast<const Bytef*>(input.data());
    stream.avail_in = static_cast<uInt>(input.size());
    return stream;
}

std::string Gzip(std::string_view input, int level) {
    z_stream stream = StreamOver(input);
    if (deflateInit2(&stream, level, Z_DEFLATED, kGzipWindowBits, kMemoryLevel, Z_DEFAULT_STRATEGY) != Z_OK)
        throw DataError("The compressor could not start");
    const StreamCloser closer(&stream, deflateEnd);

    std::string output(deflateBound(&stream, input.size()), '\0');
    stream.next_out = reinterpret_cast<Bytef*>(output.data());
    stream.avail_out = static_cast<uInt>(output.size());
    if (deflate(&stream, Z_FINISH) != Z_STREAM_END) throw DataError("The text could not be compressed");
    output.resize(stream.total_out);
    return output;
}

std::string Gunzip(std::string_view input) {
    z_stream stream = StreamOver(input);
    if (inflateInit2(&stream, kGzipWindowBits) != Z_OK) throw DataError("The decompressor could not start");
    const StreamCloser closer(&stream, inflateEnd);

    std::string output;
    std::array<Bytef, kBlockSize> block;
    while (true) {
        stream.next_out = block.data();
        stream.avail_out = block.size();
        const int status = inflate(&stream, Z_NO_FLUSH);
        if (status != Z_OK && status != Z_STREAM_END) throw DataError("The gzip stream is corrupt");
        output.append(block.begin(), block.end() - stream.avail_out);
        if (output.size() > kLargestOutput) throw DataError("The gzip stream is too large");
        if (status != Z_STREAM_END) continue;
        if (stream.avail_in == 0) return output;
        inflateReset(&stream); // a gzip stream may hold several members
    }
}

} // namespace

std::string GzipBase64::CompressToBase64(std::string_view input) {
    return Base64::Encode(Gzip(input, Z_BEST_COMPRESSION));
}

std::string GzipBase64::DecompressFromBase64(std::string_view base64) {
    return Gunzip(Base64::Decode(base64));
}

std::string StringCompressionExtensions::CompressAndEncode(std::string_view text) {
    return Base64::Encode(Gzip(text, Z_DEFAULT_COMPRESSION));
}

std::string StringCompressionExtensions::DecompressAndDecode(std::string_view text) {
    std::string decoded = GzipBase64::DecompressFromBase64(text);
    if (decoded.starts_with(kByteOrderMark)) decoded.erase(0, kByteOrderMark.size());
    return decoded;
}

} // namespace foundation
