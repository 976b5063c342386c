/*
 * Writes mono samples to an Ogg Vorbis file. Building the Encoder opens the file and writes the
 * headers, each Add hands over a block of samples, and Finish marks the end. Samples pass from the
 * analysis buffer into blocks, then packets, then pages, and only whole pages reach the file.
 * Finish must come last, or the sound still held in the encoder is not written.
 */
#include "bake/OggFile.h"

#include <algorithm>
#include <fstream>
#include <stdexcept>
#include <vorbis/vorbisenc.h>

namespace bake {
namespace {

constexpr int kMono = 1;
constexpr float kQuality = 0.4f;
constexpr size_t kBlock = 1024;

/// The encoder's state, in the order in which it must be built and taken down again.
class Encoder {
public:
    explicit Encoder(const std::filesystem::path& path) : file(path, std::ios::binary) {
        // From here on a failed write throws, and so does a file that could not be opened, since
        // the stream checks its present state at once.
        file.exceptions(std::ios::failbit | std::ios::badbit);
        vorbis_info_init(&info);
        if (vorbis_encode_init_vbr(&info, kMono, kSampleRate, kQuality) != 0)
            throw std::runtime_error("the Vorbis encoder does not start");
        vorbis_comment_init(&comment);
        vorbis_analysis_init(&analysis, &info);
        vorbis_block_init(&analysis, &block);
        ogg_stream_init(&stream, 0); // A fixed serial number: the same recipe gives the same file.
        WriteHeaders();
    }
    ~Encoder() {
        // Each part is cleared before the one it was built on: the block before the analysis, and
        // the analysis before the info.
        ogg_stream_clear(&stream);
        vorbis_block_clear(&block);
        vorbis_dsp_clear(&analysis);
        vorbis_comment_clear(&comment);
        vorbis_info_clear(&info);
    }
    Encoder(const Encoder&) = delete;
    Encoder& operator=(const Encoder&) = delete;

    void Add(const float* samples, size_t count) {
        // The library returns one buffer for each channel; with mono, the first is the only one.
        std::copy_n(samples, count, *vorbis_analysis_buffer(&analysis, int(count)));
        Submit(int(count));
    }
    // A count of zero tells the library that the sound has ended, so Add must not be called with
    // an empty block.
    void Finish() { Submit(0); }

private:
    void Submit(int count) {
        vorbis_analysis_wrote(&analysis, count);
        ogg_packet packet;
        // The library needs enough samples before it gives out a block, so one call may yield none
        // or several.
        while (vorbis_analysis_blockout(&analysis, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            while (vorbis_bitrate_flushpacket(&analysis, &packet) == 1)
                ogg_stream_packetin(&stream, &packet);
        }
        // Takes only pages that are full, leaving the rest for later calls; the last packet
        // carries the end mark, which releases what remains.
        WritePages(ogg_stream_pageout);
    }

    /// The sound begins on a page of its own.
    void WriteHeaders() {
        ogg_packet identification, comments, codebooks;
        vorbis_analysis_headerout(&analysis, &comment, &identification, &comments, &codebooks);
        for (ogg_packet* header : {&identification, &comments, &codebooks})
            ogg_stream_packetin(&stream, header);
        // Flushing forces out a page that is only partly filled, where the page-out call would
        // wait for more.
        WritePages(ogg_stream_flush);
    }

    void WritePages(int (*nextPage)(ogg_stream_state*, ogg_page*)) {
        ogg_page page;
        while (nextPage(&stream, &page) != 0) {
            file.write(reinterpret_cast<const char*>(page.header), page.header_len);
            file.write(reinterpret_cast<const char*>(page.body), page.body_len);
        }
    }

    std::ofstream file;
    vorbis_info info{};
    vorbis_comment comment{};
    vorbis_dsp_state analysis{};
    vorbis_block block{};
    ogg_stream_state stream{};
};

} // namespace

void WriteOgg(const std::filesystem::path& path, const Samples& sound) {
    Encoder encoder(path);
    // The last block may be shorter: 2500 samples go in as 1024, 1024 and 452. An empty sound
    // skips the loop but still gets its headers and its end.
    for (size_t at = 0; at < sound.size(); at += kBlock)
        encoder.Add(&sound[at], std::min(kBlock, sound.size() - at));
    encoder.Finish();
}

} // namespace bake
