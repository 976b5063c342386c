#include "devtools/editor/LayoutDraft.h"

#include "data/design/chapters/LayoutMap.h"
#include "engine/core/Strings.h"

namespace devtools {

namespace {

auto FindLayout(auto& layouts, const std::string& name) {
    return std::ranges::find_if(layouts,
                                [&](const LevelLayout& layout) { return EqualsIgnoreCase(layout.name, name); });
}

} // namespace

void LayoutDraft::Resize(int columns, int rows) {
    map.resize(std::clamp(rows, 0, kMaxSide));
    for (std::string& row : map)
        row.resize(std::clamp(columns, 0, kMaxSide), kNoTile);
}

void LayoutDraft::Erase(Cell cell) {
    Draw(cell, At(cell) == kGround || At(cell) == kNoTile ? kNoTile : kGround);
}

void LayoutDraft::Rotate(Cell cell) {
    if (At(cell) != '-' && At(cell) != '|') return;
    Log::Info("Tile clicked for 90-degree rotation");
    Draw(cell, At(cell) == '-' ? '|' : '-');
}

void LayoutDraft::Move(Cell from, Cell to) {
    if (from == to || At(from) == kNoTile) return;
    Draw(to, At(from));
    Erase(from);
}

int LayoutDraft::Count(char mark) const {
    int count = 0;
    for (const std::string& row : map)
        count += static_cast<int>(std::ranges::count(row, mark));
    return count;
}

bool LayoutDraft::Load(const LayoutConfig& config, const std::string& name) {
    const auto found = FindLayout(config.levelLayouts, name);
    if (found == config.levelLayouts.end()) {
        Log::Warning("No level found with the name: " + name);
        return false;
    }
    Log::Info("Found layout for level: " + found->name);
    map = found->map;
    Log::Info("Cleared existing grids.");
    Resize(static_cast<int>(std::ranges::max(map, {}, &std::string::size).size()), Rows());
    return true;
}

bool LayoutDraft::Save(LayoutConfig& config, const std::string& name) const {
    if (Count(kNoTile) == Columns() * Rows()) {
        Log::Warning("Fill Layout with sth, layout not saved");
        return false;
    }
    if (const int halls = Count(kHall); halls != 1) {
        Log::Error(halls == 0 ? "File not saved, Please add a main hall"
                              : "Adding more than one mail hall isn't allowed, Erase one");
        return false;
    }
    LevelLayout layout;
    layout.name = name;
    layout.map = map;
    try {
        ReadLayoutMap(layout);
    } catch (const JsonError& fault) {
        Log::Warning(fmt::format("Layout not saved: {}", fault.what()));
        return false;
    }
    Log::Info("Saved layout: " + ToJson(layout, JsonForm::Content).Dump(/*indented=*/true));
    const auto found = FindLayout(config.levelLayouts, name);
    if (found == config.levelLayouts.end())
        config.levelLayouts.push_back(std::move(layout));
    else
        *found = std::move(layout);
    return true;
}

} // namespace devtools
