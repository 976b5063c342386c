// Usage: bake_sounds INSTRUMENTS.json RECIPES.json FOLDER. Writes one Ogg file for each recipe.

#include "bake/OggFile.h"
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
            bake::WriteOgg(folder / (name + ".ogg"), bake::Render(bake::ReadRecipe(recipe, instruments)));
        }
    } catch (const std::exception& error) {
        std::cerr << argv[2] << ": " << current << ": error: " << error.what() << '\n';
        return EXIT_FAILURE;
    }
}
