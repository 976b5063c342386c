/*
 * Translates layers and masks to and from the names used in content. The position of a name in the
 * loaded table is the layer's index, and that index is also the layer's bit in a mask.
 */
#include "engine/scene/Layers.h"

#include "engine/assets/Asset.h"
#include "engine/core/RunState.h"
#include "engine/core/Strings.h"

#include <algorithm>
#include <fmt/format.h>

namespace engine {

namespace {
constexpr size_t kLayerCount = 32;

struct LayerTable {
    std::vector<std::string> names = *Asset<std::vector<std::string>>("layers");
};
RunState<LayerTable> table;
} // namespace

Layer Layer::Named(std::string_view name) {
    // A missing name gives the table's size, which the next line rejects. It also rejects names
    // from position 32 on, which have no bit in a mask.
    const size_t index = size_t(std::ranges::find(table->names, name) - table->names.begin());
    if (index >= std::min(table->names.size(), kLayerCount)) throw JsonError(fmt::format("'{}' is no layer", name));
    return {int(index)};
}

std::string Layer::Name() const {
    // As a size_t, a negative index becomes huge, so one comparison covers both ends.
    return size_t(index) < table->names.size() ? table->names[size_t(index)] : std::string();
}

LayerMask LayerMask::Of(std::initializer_list<std::string_view> names) {
    // Starts empty and gains one bit per name: the positions 1 and 3 give 2 | 8, which is 10.
    LayerMask mask;
    for (const std::string_view name : names)
        mask = mask | Of(Layer::Named(name));
    return mask;
}

void Codec<Layer>::Read(Layer& value, const Json& json, FieldReader&) {
    value = Layer::Named(json.AsString());
}

Json Codec<Layer>::Write(const Layer& value, JsonForm) {
    return value.Name();
}

void Codec<LayerMask>::Read(LayerMask& value, const Json& json, FieldReader&) {
    const std::string text = json.AsString();
    value = {};
    for (const std::string_view name : Split(text, ",")) {
        value = value | (name == "Everything" ? LayerMask::Everything() : LayerMask::Of({name}));
    }
}

Json Codec<LayerMask>::Write(const LayerMask& value, JsonForm) {
    std::vector<std::string> names;
    for (size_t i = 0; i < table->names.size(); ++i) {
        if (value.Has({int(i)})) names.push_back(table->names[i]);
    }
    return fmt::format("{}", fmt::join(names, ", "));
}

} // namespace engine
