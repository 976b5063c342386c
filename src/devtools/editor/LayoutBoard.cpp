/*
 * Draws a LayoutDraft as a centred grid of cell objects and turns pointer events into edits of
 * that draft. Each event is mapped from a screen point to a cell, the draft is changed, and Show
 * repaints from it, so the draft holds the truth and the cells only mirror it. `cells` is in row
 * order, and CellOf depends on that.
 */
#include "devtools/editor/LayoutBoard.h"

#include "engine/core/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"

namespace devtools {

namespace {
constexpr float kCellSize = 100;
constexpr float kBoardSize = 1000;
} // namespace

REGISTER_COMPONENT(LayoutBoard)

void LayoutBoard::GenerateGrid() {
    Owner()->DestroyChildren();
    cells.clear();
    const Vec2 count(draft.Columns(), draft.Rows());
    // Cells shrink once the longer side passes ten: 20 columns give 1000 / 20 = 50, while 8 stay
    // at 100. The 1 keeps an empty draft from dividing by zero.
    const float size = std::min(kCellSize, kBoardSize / std::max({count.x, count.y, 1.0f}));
    for (int index = 0; index < draft.Columns() * draft.Rows(); ++index) {
        const auto [column, row] = CellOf(index);
        const Ref<SceneObject> cell = cells.emplace_back(tileTemplate.Instantiate(Owner()));
        cell->SetName(fmt::format("Grid-{},{}", column, row));
        RectTransform::Of(cell)->SetSize(Vec2(size));
        // Centres the grid on its owner: with three columns of size 100 the cells stand at -100, 0
        // and 100. The negated height puts row 0 at the top.
        RectTransform::Of(cell)->SetAnchoredPosition((Vec2(column, row) - (count - 1.0f) / 2.0f) * Vec2(size, -size));
    }
    Show();
}

void LayoutBoard::Show() const {
    for (int index = 0; index < std::ssize(cells); ++index) {
        const std::string shown(1, draft.At(CellOf(index)));
        // A palette entry matches by its plain or its turned character; the first match gives the
        // colour.
        const auto kind = std::ranges::find_if(palette, [&](const auto& tile) { return Contains(tile.mark, shown); });
        cells[index]->GetComponentInChildren<Image>()->SetColor(kind == palette.end() ? emptyColor : kind->color);
        cells[index]->GetComponentInChildren<Text>()->SetText(shown);
    }
}

std::optional<LayoutDraft::Cell> LayoutBoard::CellAt(Vec2 screenPoint) const {
    for (int index = 0; index < std::ssize(cells); ++index) {
        if (RectTransform::Of(cells[index])->ContainsScreenPoint(screenPoint)) return CellOf(index);
    }
    return std::nullopt;
}

void LayoutBoard::ApplyTool(Vec2 screenPoint) {
    const auto cell = CellAt(screenPoint);
    if (!cell) return;
    if (tool == ToolTypes::ERASE)
        draft.Erase(*cell);
    else if (tool == ToolTypes::ROTATE)
        draft.Rotate(*cell);
    else
        draft.Draw(*cell, mark);
    Show();
}

void LayoutBoard::OnPointerClick(PointerEvent& event) {
    // A click that ends a drag is ignored, or a move would also place a tile.
    if (!event.dragging) ApplyTool(event.position);
}

void LayoutBoard::OnDrag(PointerEvent& event) {
    if (tool != ToolTypes::INSTANT_PLACE) return;
    // By the first drag event the finger may have left the cell it pressed, so that cell is filled
    // too.
    ApplyTool(event.pressPosition);
    ApplyTool(event.position);
}

void LayoutBoard::OnEndDrag(PointerEvent& event) {
    const auto from = CellAt(event.pressPosition);
    const auto to = CellAt(event.position);
    if (tool != ToolTypes::DRAW || !from || !to) return;
    draft.Move(*from, *to);
    Show();
}

} // namespace devtools
