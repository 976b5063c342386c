// Usage: bake_sounds INSTRUMENTS.json RECIPES.json FOLDER. Writes one WAV file for each recipe.

#include "bake/Synth.h"

#include <filesystem>
#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>

namespace bake {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Layer, wave, partials, attack, decay, release, slide, slideTime,
                                                vibrato, tremolo, rate, filter, cutoff, cutoffEnd, resonance, notes,
                                                step, length, at, repeat, gain)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Recipe, layers, peak, room, loop)

namespace {
using nlohmann::json;

json ReadJson(const char* path) {
    return json::parse(std::ifstream(path), nullptr, true, true);
}

void RefuseUnknownFields(const json& given, const json& known) {
    for (const auto& [key, value] : given.items()) {
        if (!known.contains(key)) throw std::invalid_argument("unknown field '" + key + "'");
    }
}

/// A layer starts from the instrument that it names with "use".
Recipe ReadRecipe(json recipe, const json& instruments) {
    RefuseUnknownFields(recipe, Recipe());
    for (json& layer : recipe.at("layers")) {
        json merged = layer.contains("use") ? instruments.at(layer.at("use").get<std::string>()) : json::object();
        merged.update(layer);
        merged.erase("use");
        RefuseUnknownFields(merged, Layer());
        layer = merged;
    }
    return recipe;
}

void WriteWav(const std::filesystem::path& path, const Samples& sound) {
    std::ofstream file(path, std::ios::binary);
    file.exceptions(std::ios::failbit | std::ios::badbit);
    const auto put = [&](size_t value, int bytes) {
        for (int i = 0; i < bytes; ++i)
            file.put(char(value >> 8 * i));
    };
    constexpr size_t kBytesPerSample = 2;
    constexpr size_t kHeaderAfterSize = 36;
    constexpr size_t kFormatSize = 16;
    constexpr size_t kPcm = 1;
    constexpr size_t kMono = 1;
    file << "RIFF";
    put(kHeaderAfterSize + sound.size() * kBytesPerSample, 4);
    file << "WAVEfmt ";
    put(kFormatSize, 4);
    put(kPcm, 2);
    put(kMono, 2);
    put(kSampleRate, 4);
    put(kSampleRate * kBytesPerSample, 4);
    put(kBytesPerSample, 2);
    put(kBytesPerSample * 8, 2);
    file << "data";
    put(sound.size() * kBytesPerSample, 4);
    for (const float sample : sound)
        put(size_t(std::lround(sample * INT16_MAX)), kBytesPerSample);
}
} // namespace

} // namespace bake

int main(int argc, char** argv) {
    if (argc != 4) return EXIT_FAILURE;
    std::string current;
    try {
        const auto instruments = bake::ReadJson(argv[1]);
        const auto recipes = bake::ReadJson(argv[2]);
        const std::filesystem::path folder = argv[3];
        std::filesystem::create_directories(folder);
        for (const auto& [name, recipe] : recipes.items()) {
            current = name;
            bake::WriteWav(folder / (name + ".wav"), bake::Render(bake::ReadRecipe(recipe, instruments)));
        }
    } catch (const std::exception& error) {
        std::cerr << argv[2] << ": " << current << ": error: " << error.what() << '\n';
        return EXIT_FAILURE;
    }
}
