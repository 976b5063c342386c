// A libFuzzer target. An input's first byte chooses the reader, and the rest is the document.

#include "support/Harness.h"
#include "support/readers/JsonMutation.h"
#include "support/readers/SampleDocuments.h"

#include <fstream>

using namespace engine;
using support::Reader;

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t maxSize);

namespace {

/// Never destroyed: libFuzzer leaves by `exit`, when the engine's own statics may be gone.
support::Harness* game = nullptr;

std::string_view DocumentOf(const uint8_t* data, size_t size) {
    return {reinterpret_cast<const char*>(data) + 1, size - 1};
}

void WriteSeeds(const std::filesystem::path& corpus, const support::Documents& samples) {
    for (const auto& [reader, text] : samples)
        std::ofstream(corpus / EnumName(reader), std::ios::binary) << static_cast<char>(reader) << text;
}

std::optional<std::string> MutateAsJson(std::string_view text, Rng& random) {
    try {
        const Json document = Json::Parse(text);
        return support::JsonMutation::Draw(document, random).ApplyTo(document).Dump();
    } catch (const std::exception&) {
        return std::nullopt;
    }
}

} // namespace

/// If the last argument is a folder, it is the corpus and gets the sound documents.
extern "C" int LLVMFuzzerInitialize(int* argc, char*** argv) {
    game = new support::Harness();
    const support::Documents samples = support::RecordSampleDocuments(*game);
    if (const char* last = (*argv)[*argc - 1]; std::filesystem::is_directory(last)) WriteSeeds(last, samples);
    support::BootForFeeding(*game, samples);
    Log::SetSink([](LogLevel, std::string_view) {});
    return 0;
}

/// Changed bytes seldom get past the parser, so every other mutation changes a value instead.
extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t maxSize, unsigned seed) {
    Rng random(seed);
    const auto text = size > 1 && random.Range(0, 2) == 0 ? MutateAsJson(DocumentOf(data, size), random) : std::nullopt;
    if (!text || text->size() >= maxSize) return LLVMFuzzerMutate(data, size, maxSize);
    std::ranges::copy(*text, data + 1);
    return text->size() + 1;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    if (size == 0 || !IsDefined(Reader(data[0]))) return -1;
    support::Feed(*game, Reader(data[0]), DocumentOf(data, size));
    return 0;
}
