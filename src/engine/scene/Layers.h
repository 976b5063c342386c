#pragma once

#include "engine/core/Fields.h"

#include <initializer_list>
#include <string_view>

namespace engine {

/// One of the 32 layers that content/layers.json names. As a field it is written as its name.
struct Layer {
    int index = 0;

    /// Throws for a name that the table lacks.
    static Layer Named(std::string_view name);
    std::string Name() const;
    bool operator==(const Layer&) const = default;
};

/// A set of layers. As a field it is written as "Road, Tower", or "Everything".
struct LayerMask {
    uint32_t bits = 0;

    static LayerMask Of(std::initializer_list<std::string_view> names);
    static constexpr LayerMask Of(Layer layer) { return {1u << layer.index}; }
    static constexpr LayerMask Everything() { return {~0u}; }
    constexpr bool Has(Layer layer) const { return (bits >> layer.index & 1) != 0; }
    constexpr LayerMask operator|(LayerMask other) const { return {bits | other.bits}; }
    constexpr LayerMask operator&(LayerMask other) const { return {bits & other.bits}; }
    constexpr LayerMask operator~() const { return {~bits}; }
    bool operator==(const LayerMask&) const = default;
};

ENGINE_DECLARE_CODEC(Layer);
ENGINE_DECLARE_CODEC(LayerMask);

} // namespace engine
