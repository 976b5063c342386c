/*
 * Checks small helpers against fixed results, from digests, codecs and ids to stat arithmetic,
 * timestamps, queued actions, manifests and mixed bitmaps. The encoding and sprite tests call
 * plain functions without the engine. The others run in the engine fixture, which supplies the
 * device's files and records logged errors for ExpectError to match.
 */
#include "data/design/Operation.h"
#include "foundation/Errors.h"
#include "foundation/async/Dispatcher.h"
#include "foundation/encoding/Base64.h"
#include "foundation/encoding/ChunkStore.h"
#include "foundation/encoding/Compression.h"
#include "foundation/encoding/Digest.h"
#include "foundation/graphics/SpriteTool.h"
#include "foundation/resources/Manifest.h"
#include "foundation/time/DateTimeHelper.h"
#include "menu/announcements/AnnouncementIdHandler.h"
#include "platform/Files.h"
#include "support/EngineTest.h"

namespace foundation {
namespace {

using namespace engine;
using HelpersTest = support::EngineTest;

TEST(EncodingTest, DigestsHaveTheirPublishedValues) {
    // Sha256 returns Base64 text, whereas HmacSha1 returns bytes that ToHex has to spell out.
    EXPECT_EQ(ChunkStore::Sha256(""), "47DEQpj8HBSa+/TImW+5JCeuQeRkm5NMpJWZG3hSuFU=");
    EXPECT_EQ(Digest::ToHex(Digest::HmacSha1("Jefe", "what do ya want for nothing?")),
              "effcdf6ae5eb2fa2d27416d5f184df9c259a7c79");
}

TEST(EncodingTest, AnnouncementIdsNeverChange) {
    // The number's digits follow a six-digit prefix that depends on the name: 924568 and 7 give
    // 9245687. With 1000 the id would be 9245681000, beyond a 32-bit int.
    EXPECT_EQ(menu::AnnouncementIdHandler::JoinId("Boss", 7), 9245687);
    EXPECT_EQ(menu::AnnouncementIdHandler::JoinId("ChapterIndex", 12), 61446412);
    EXPECT_EQ(menu::AnnouncementIdHandler::JoinId("Ability", 999), 567191999);
    EXPECT_THROW(menu::AnnouncementIdHandler::JoinId("Boss", 1000), std::overflow_error);
    EXPECT_THROW(menu::AnnouncementIdHandler::JoinId("Boss", -1), FormatError);
}

TEST(EncodingTest, TheCodecsReadEachOtherAndRefuseDamage) {
    using namespace GzipBase64;
    using namespace StringCompressionExtensions;
    // Each codec reads what the other wrote, so the two formats must stay alike.
    for (const std::string& text : {std::string(), std::string("برج"), std::string(100'000, 'x')}) {
        EXPECT_EQ(DecompressAndDecode(CompressToBase64(text)), text);
        EXPECT_EQ(DecompressFromBase64(CompressAndEncode(text)), text);
    }
    // A leading UTF-8 byte order mark is dropped when decoding.
    EXPECT_EQ(DecompressAndDecode(CompressAndEncode("\xEF\xBB\xBF{}")), "{}");
    // 40 MiB of zeros shrink to a short text, so it is the size after inflation that is refused.
    EXPECT_THROW(DecompressFromBase64(CompressAndEncode(std::string(40 << 20, 0))), DataError);

    const std::string stream = Base64::Decode(CompressToBase64("tower"));
    EXPECT_TRUE(stream.starts_with("\x1f\x8b"));
    // A gzip stream may hold several members, and reading must go on after the first.
    EXPECT_EQ(DecompressFromBase64(Base64::Encode(stream + stream)), "towertower");
    // The cut falls into the eight-byte trailer of checksum and length: the text itself is whole,
    // but the stream still counts as damaged.
    EXPECT_THROW(DecompressFromBase64(Base64::Encode(stream.substr(0, stream.size() - 3))), DataError);
    // In turn: a length that is no multiple of four, a foreign character, padding in the middle,
    // and too much padding.
    for (const char* text : {"abc", "ab!d", "a=bc", "a==="})
        EXPECT_THROW(DecompressFromBase64(text), FormatError);
    EXPECT_THAT(ChunkStore::Split("abcde", 2), testing::ElementsAre("ab", "cd", "e"));
}

TEST_F(HelpersTest, StatOperationsAndTimestamps) {
    using enum data::OperationType;
    // 20 percent is added to 10. MultiplyBaseStat multiplies the base when one is given, 4 by 3,
    // and otherwise the current value, 10 by 3.
    EXPECT_EQ(data::Operation::ApplyOperation(10, 20, Percent), 12);
    EXPECT_EQ(data::Operation::ApplyOperation(10, 3, MultiplyBaseStat, 4), 12);
    EXPECT_EQ(data::Operation::ApplyOperation(10, 3, MultiplyBaseStat), 30);

    using namespace DateTimeHelper;
    // Reading a timestamp rounds to the nearest millisecond, but writing one rounds down to whole
    // seconds, so -0.5 becomes -1 and not 0.
    EXPECT_EQ(ConvertTimestampToDateTime(1'700'000'000.4996).ToUnixMilliseconds(), 1'700'000'000'500);
    EXPECT_EQ(ConvertDateTimeToTimestamp(ConvertTimestampToDateTime(1.999)), 1);
    EXPECT_EQ(ConvertDateTimeToTimestamp(ConvertTimestampToDateTime(-0.5)), -1);
}

TEST_F(HelpersTest, AFailingActionDoesNotBlockTheDispatcher) {
    Dispatcher dispatcher;
    int ran = 0;
    dispatcher.Add([] { throw std::runtime_error("callback"); });
    // An action may add another during Dispatch; it must have run exactly once by the end of the
    // second call.
    dispatcher.Add([&] { dispatcher.Add([&] { ++ran; }); });
    dispatcher.Dispatch();
    ExpectError("callback");
    dispatcher.Dispatch();
    EXPECT_EQ(ran, 1);
}

TEST_F(HelpersTest, ReadsAManifestsChecksum) {
    // A missing file yields 0, while a file without a CRC line is an error.
    EXPECT_EQ(RetrieveCrcFromManifest("pack.manifest"), 0u);
    Device().files->Replace("pack.manifest", "Version: 0\r\nCRC: 4000000000\r\n");
    // Beyond the signed 32-bit range, so the value has to be parsed as unsigned.
    EXPECT_EQ(RetrieveCrcFromManifest("pack.manifest"), 4'000'000'000u);
    Device().files->Replace("pack.manifest", "Version: 0");
    EXPECT_THROW(RetrieveCrcFromManifest("pack.manifest"), FormatError);
}

TEST(SpriteToolTest, CentresTheOverlayInAHundredPixels) {
    const Pixel blue{0, 0, 255, 255};
    const Pixel red{255, 0, 0, 255};
    const Bitmap mixed = SpriteTool::MixPixels(Bitmap(256, 256, blue), Bitmap(512, 256, red));
    // The overlay keeps its two-to-one shape as 100 by 50 pixels. In a square of 128 that leaves
    // margins of 14 and 39, so red covers x 14 to 113 and y 39 to 88. The blue points lie one
    // pixel beyond each edge.
    EXPECT_EQ(mixed.At(14, 39), red);
    EXPECT_EQ(mixed.At(113, 88), red);
    for (const auto& [x, y] : {std::pair(13, 39), {14, 38}, {114, 88}, {113, 89}})
        EXPECT_EQ(mixed.At(x, y), blue);
}

} // namespace
} // namespace foundation
