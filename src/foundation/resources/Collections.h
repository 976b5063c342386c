#pragma once

#include "engine/core/Fields.h"
#include "engine/render/Sprite.h"

// Authored lists, each under a name. An index or a name that a list lacks is logged, and gives the empty value.
namespace foundation {

struct SpriteCollection {
    std::string name;
    std::vector<engine::Sprite> spriteItems;
    FIELDS(spriteItems)

    int ItemCount() const { return static_cast<int>(spriteItems.size()); }
    const std::vector<engine::Sprite>& GetSprites() const { return spriteItems; }
    engine::Sprite GetSpriteByIndex(int index) const;
    /// A miss is not logged.
    engine::Sprite FindSprite(std::string_view spriteName) const;
};

struct SpriteData {
    std::string spriteName;
    engine::Sprite iconSprite;
    FIELDS(spriteName, iconSprite)
};

struct SpriteCollectionByName {
    std::string name;
    std::vector<SpriteData> spriteItems;
    FIELDS(spriteItems)

    int ItemCount() const { return static_cast<int>(spriteItems.size()); }
    SpriteData operator[](int index) const;
    engine::Sprite operator[](std::string_view spriteName) const;
};

struct ColorCollection {
    std::string name;
    std::vector<engine::Color> colorItems;
    FIELDS(colorItems)

    int ItemCount() const { return static_cast<int>(colorItems.size()); }
    engine::Color operator[](int index) const;
};

/// The paths of authored assets.
struct DataCollection {
    std::string name;
    std::vector<std::string> collection;
    FIELDS(collection)

    int DataCount() const { return static_cast<int>(collection.size()); }
    std::string operator[](int index) const;
};

} // namespace foundation
