#pragma once

#include "devtools/Prelude.h"
#include "engine/render/Sprite.h"

namespace devtools {

/// A large obstacle is four tiles in a square.
ENUM(TileTypesEnum, GROUND = 0, MAIN_HALL = 1, ROAD = 2, ENTRY_POINT = 3, SECOND_ROAD = 4, LOOSE_ROAD = 5,
     SMALL_OBSTACLE = 6, LARGE_OBSTACLE = 7)

/// A kind of tile, as the palette and the board show it.
struct EditorTileColor {
    TileTypesEnum tileTypes = TileTypesEnum::GROUND;
    Sprite image;
    std::string label;
    FIELDS(tileTypes, image, label)
};

struct EditorTileTypes {
    std::vector<EditorTileColor> editorTileColor;
    FIELDS(editorTileColor)
};

} // namespace devtools
