#include "devtools/editor/board/GridGenerator.h"

#include "devtools/console/Controls.h"
#include "devtools/editor/board/ItemSlot.h"
#include "engine/ui/pointer/PointerRouter.h"

namespace devtools {

namespace {
constexpr float kFrameMargin = 20;
constexpr float kLargestScale = 1.4f;
} // namespace

REGISTER_COMPONENT(GridGenerator)

void GridGenerator::OnFirstFrame() {
    for (const Ref<InputField>& side : {xInputField, yInputField})
        side->onValueChanged.Subscribe(this, [this](const std::string&) { OnInputChanged(); });
}

void GridGenerator::SetSize(Vec2i size) {
    xInputField->SetTextWithoutNotify(std::to_string(size.x));
    yInputField->SetTextWithoutNotify(std::to_string(size.y));
    GenerateGrid();
}

Ref<ItemSlot> GridGenerator::SlotAt(Vec2 screenPoint) const {
    for (const Ref<SceneObject>& hit : PointerRouter::RaycastAll(screenPoint)) {
        if (!hit->IsInside(editingArea->Owner())) break;
        if (const Ref<ItemSlot> slot = hit->GetComponent<ItemSlot>()) return slot;
    }
    return nullptr;
}

void GridGenerator::OnInputChanged() {
    if (!Trim(xInputField->GetText()).empty() && !Trim(yInputField->GetText()).empty()) GenerateGrid();
}

void GridGenerator::GenerateGrid() {
    gridPositions.clear();
    gridContainer->DestroyChildren();
    const int columns = std::min(NumberIn(*xInputField, 0), kMaxSide);
    const int rows = std::min(NumberIn(*yInputField, 0), kMaxSide);
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column)
            AddCell({column, row});
    }
    if (!gridPositions.empty()) FitArea();
}

void GridGenerator::AddCell(Vec2i position) {
    const Ref<ItemSlot> cell = tileTemplate.Instantiate(gridContainer)->GetComponent<ItemSlot>();
    cell->itemPosition = position;
    cell->Owner()->SetName(fmt::format("Grid-{},{}", position.x, position.y));
    RectTransform::Of(cell)->SetAnchoredPosition(AnchoredPositionOf(position));
    gridPositions.push_back(position);
}

void GridGenerator::FitArea() {
    const Vec2 room = (editingArea->ParentRect()->Size() - 2 * kFrameMargin) / (Vec2(Size()) * kCellSize);
    const float scale = std::min({room.x, room.y, kLargestScale});
    editingArea->SetLocalScale(Vec3(scale));
    editingArea->SetAnchoredPosition(AnchoredPositionOf(gridPositions.back()) * -scale / 2.0f);
}

} // namespace devtools
