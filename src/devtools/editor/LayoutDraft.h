#pragma once

#include "data/design/chapters/LevelLayout.h"
#include "devtools/editor/EditorTileTypes.h"

namespace devtools {

/// A board as the editor holds it, a heap of tiles, and the way between that and a layout's character map.
struct LayoutDraft {
    struct Tile {
        TileTypesEnum kind = TileTypesEnum::GROUND;
        /// Column and row, from the top left.
        Vec2i cell{0};
        /// A map keeps it only for a loose road: paths and the hall turn as they must.
        int quarterTurns = 0;
    };

    /// Has ground under everything, and an entry point on the last cell of each path.
    static LayoutDraft Of(const LevelLayout& layout);
    /// Throws `JsonError` for a board that no battle can be played on. The map grows to hold every tile, and has
    /// ground wherever something stands. An entry point may be left out, but lies at a path's open end.
    LevelLayout ToLayout(std::string name) const;

    int Count(TileTypesEnum kind) const;

    /// Columns and rows.
    Vec2i size{0};
    std::vector<Tile> tiles;
};

} // namespace devtools
