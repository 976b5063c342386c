#pragma once

#include "data/design/chapters/LevelLayout.h"
#include "devtools/Prelude.h"

namespace devtools {

/// A board being drawn, as the character map that `ReadLayoutMap` describes. Cells are counted from the top left.
class LayoutDraft {
public:
    static constexpr int kMaxSide = 20;
    static constexpr char kNoTile = ' ';
    static constexpr char kGround = '.';
    static constexpr char kHall = 'H';

    struct Cell {
        int column = 0;
        int row = 0;
        bool operator==(const Cell&) const = default;
    };

    int Columns() const { return map.empty() ? 0 : static_cast<int>(map.front().size()); }
    int Rows() const { return static_cast<int>(map.size()); }
    char At(Cell cell) const { return map.at(cell.row).at(cell.column); }

    /// Keeps what still fits.
    void Resize(int columns, int rows);
    void Draw(Cell cell, char mark) { map.at(cell.row).at(cell.column) = mark; }
    /// Takes off what stands on the tile, or else the tile.
    void Erase(Cell cell);
    /// Only a loose road has a direction of its own.
    void Rotate(Cell cell);
    void Move(Cell from, Cell to);

    /// Names are compared ignoring case. Both log why they fail.
    bool Load(const LayoutConfig& config, const std::string& name);
    /// Replaces the layout of that name, or appends one; only a board that a battle can be played on is taken.
    bool Save(LayoutConfig& config, const std::string& name) const;

private:
    int Count(char mark) const;

    std::vector<std::string> map;
};

} // namespace devtools
