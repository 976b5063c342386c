/*
 * Gives the authored resource asset its shape: named objects, variables and sprites, which
 * ResourceSystem copies into its lookup tables.
 */
#pragma once

#include "engine/scene/Prefab.h"
#include "foundation/resources/Collections.h"

namespace foundation {

// ResourceSystem unpacks this by position, so the name must stay the first member and the value
// the second.
template <class T>
struct NamedVariable {
    std::string name;
    T variable = T();
    FIELDS(name, variable)
};

using StringVariable = NamedVariable<std::string>;
using FloatVariable = NamedVariable<float>;
using IntVariable = NamedVariable<int>;

/// A named data object: whichever one of the kinds is given.
struct AssetObject {
    // Becomes the lookup key, and is also copied into the collection, whose own fields leave its
    // name out.
    std::string name;
    engine::Prefab prefab;
    // If several kinds are set, the first in this order is used; the prefab counts only when none
    // is.
    std::optional<SpriteCollection> sprites;
    std::optional<SpriteCollectionByName> spritesByName;
    std::optional<ColorCollection> colors;
    std::optional<DataCollection> assets;
    FIELDS(name, prefab, sprites, spritesByName, colors, assets)
};

/// The authored asset behind the resource database.
struct ResourceData {
    static constexpr const char* RESOURCES_PATH = "design/ResourceData";

    std::vector<AssetObject> assetObjects;
    std::vector<StringVariable> stringVars;
    std::vector<FloatVariable> floatVars;
    std::vector<IntVariable> intVars;
    std::vector<engine::Sprite> persistSprites;
    FIELDS(assetObjects, stringVars, floatVars, intVars, persistSprites)
};

} // namespace foundation
