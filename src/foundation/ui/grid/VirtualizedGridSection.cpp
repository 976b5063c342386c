/*
 * Shows a long grid through a small pool of views, placed and bound by the rows that the viewport
 * covers. Configuring, scrolling, enabling and the late frame all end in RefreshVisibleCells,
 * which turns the viewport into rows, rows into items, and hands these to ShowItems. It relies on
 * `geometry`, so UpdateGeometry has to run first whenever counts or sizes change. Two flags carry
 * work over to the next refresh that gets far enough: one to bind every shown view again, one to
 * place the caller's own views again.
 */
#include "foundation/ui/grid/VirtualizedGridSection.h"

#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/Fitters.h"
#include "engine/ui/layout/LayoutElement.h"

#include <algorithm>

namespace foundation {
namespace {

const Vec2 kTopLeft{0, 1};

} // namespace

REGISTER_COMPONENT(VirtualizedGridSection)

void VirtualizedGridSection::ConfigureCells(Ref<ScrollView> scrollView, Prefab newTemplate, int count, Binder newBind) {
    if (!scrollView || !newTemplate || !newBind) return Clear();
    if (!EnsureComponents()) {
        Log::Error(Owner()->Name() + " requires its rectangle transform and grid layout.");
        return Clear();
    }
    ListenTo(scrollView);
    // The pooled views are copies of the old template, so a new one cannot reuse them. With the
    // same template they stay and are only bound again.
    if (cellTemplate != newTemplate) TrimPool(0);
    cellTemplate = std::move(newTemplate);
    itemCount = std::max(0, count);
    bind = std::move(newBind);
    configured = true;
    Refresh();
}

void VirtualizedGridSection::Refresh(bool rebindVisibleCells) {
    if (!configured) return;
    // Adds to the flag instead of setting it, so a rebind that is still pending survives a call
    // with false.
    forceRebind |= rebindVisibleCells;
    UpdateGeometry();
    RefreshVisibleCells();
}

void VirtualizedGridSection::Clear() {
    itemCount = _supplementaryItemCount = _leadingSupplementaryItemCount = 0;
    // The caller's views are only forgotten here, while the pooled ones are destroyed by TrimPool.
    _supplementaryCells.clear();
    configured = false;
    bind = {};
    cellTemplate = {};
    TrimPool(0);
    ListenTo({});
    SetLayoutHeight(0);
}

void VirtualizedGridSection::SetSupplementaryItemCount(int count, int leadingCount) {
    count = std::max(0, count);
    leadingCount = std::clamp(leadingCount, 0, count);
    if (count == _supplementaryItemCount && leadingCount == _leadingSupplementaryItemCount) return;
    _supplementaryItemCount = count;
    _leadingSupplementaryItemCount = leadingCount;
    // Another leading count moves the items to other slots even where a view keeps its item, and
    // ShowItems places a view only when it binds it.
    forceRebind = supplementaryLayoutDirty = true;
    UpdateGeometry();
    RefreshVisibleCells();
}

void VirtualizedGridSection::PositionSupplementaryCell(Ref<SceneNode> cell, int logicalIndex) {
    if (!cell || !EnsureComponents()) return;
    const Cell placed{RectTransform::Of(cell), std::max(0, logicalIndex)};
    PlaceSupplementary(placed);
    // One record per view: placing a view again replaces its slot, so a later layout change does
    // not send it back to an old one.
    const auto recorded = std::ranges::find(_supplementaryCells, placed.view, &Cell::view);
    if (recorded == _supplementaryCells.end())
        _supplementaryCells.push_back(placed);
    else
        *recorded = placed;
}

int VirtualizedGridSection::ActiveCellCount() const {
    return static_cast<int>(std::ranges::count_if(_pool, [](const Cell& cell) { return cell.index >= 0; }));
}

void VirtualizedGridSection::OnEnabled() {
    forceRebind = true;
    RefreshVisibleCells();
}

void VirtualizedGridSection::OnLateFrame() {
    if (!configured || !_scrollRect) return;
    SwitchLayoutOff();
    const Vec2 sectionSize = GetRectTransform().Size();
    const Vec2 viewportSize = _scrollRect->Viewport()->Size();
    // Comparing the whole geometry catches a change of cell size, spacing or padding that leaves
    // the section's own size as it was.
    const bool layoutChanged = GridGeometry::Of(*GetComponent<GridLayout>(), sectionSize.x) != geometry;
    if (layoutChanged || sectionSize != lastSectionSize || viewportSize != lastViewportSize) {
        lastSectionSize = sectionSize;
        lastViewportSize = viewportSize;
        forceRebind = supplementaryLayoutDirty = true;
        UpdateGeometry();
    }
    RefreshVisibleCells();
}

void VirtualizedGridSection::ListenTo(Ref<ScrollView> scrollView) {
    // Returning early for the same view keeps the subscription as it is when the section is
    // configured again.
    if (_scrollRect == scrollView) return;
    if (_scrollRect) _scrollRect->onValueChanged.Unsubscribe(this);
    _scrollRect = scrollView;
    if (_scrollRect) _scrollRect->onValueChanged.Subscribe(this, &VirtualizedGridSection::RefreshVisibleCells);
}

bool VirtualizedGridSection::EnsureComponents() {
    const Ref<RectTransform> rect = RectTransform::Of(this);
    const Ref<GridLayout> grid = GetComponent<GridLayout>();
    if (!rect || !grid) return false;

    // Takes the larger of the actual width and the size delta, and the parent's width if neither
    // is above 0. UpdateGeometry later applies the result to a section that is not stretched.
    _preferredWidth = std::max(rect->Size().x, rect->SizeDelta().x);
    if (_preferredWidth <= 0 && rect->ParentRect()) _preferredWidth = rect->ParentRect()->Size().x;
    if (const Ref<LayoutElement> element = GetComponent<LayoutElement>()) {
        element->SetMinWidth(_preferredWidth);
        element->SetPreferredWidth(_preferredWidth);
        element->SetFlexibleWidth(0);
    }
    SwitchLayoutOff();
    geometry = GridGeometry::Of(*grid, _preferredWidth);
    return true;
}

void VirtualizedGridSection::SwitchLayoutOff() {
    if (const auto grid = GetComponent<GridLayout>()) grid->SetEnabled(false);
    if (const auto fitter = GetComponent<ContentSizeFitter>()) fitter->SetEnabled(false);
}

void VirtualizedGridSection::UpdateGeometry() {
    const Ref<RectTransform> rect = RectTransform::Of(this);
    const Ref<GridLayout> grid = GetComponent<GridLayout>();
    if (!rect || !grid) return;

    // A section between two anchors follows the window's width.
    if (_preferredWidth > 0 && !rect->IsStretched(kHorizontal)) rect->SetSize(kHorizontal, _preferredWidth);
    // The column count can depend on the width, and the height on the column count, so the width
    // is set first, then the geometry, then the height.
    geometry = GridGeometry::Of(*grid, rect->Size().x);
    const float height = geometry.Height(itemCount + _supplementaryItemCount);
    SetLayoutHeight(height);
    rect->SetSize(kVertical, height);
}

void VirtualizedGridSection::SetLayoutHeight(float height) {
    const Ref<LayoutElement> element = GetComponent<LayoutElement>();
    if (!element) return;
    element->SetMinHeight(height);
    element->SetPreferredHeight(height);
}

void VirtualizedGridSection::RefreshVisibleCells() {
    if (!configured || !IsActiveAndEnabled() || !_scrollRect) return;
    // Comes before the check for no items, because the caller's views may fill slots in a section
    // that has none.
    if (std::exchange(supplementaryLayoutDirty, false)) RepositionSupplementaryCells();
    if (itemCount == 0) return TrimPool(0);
    // RowsBetween divides by the row height. The views are hidden but stay in the pool.
    if (geometry.RowHeight() <= 0) return DeactivateFrom(0);

    // While its panel grows from nothing, the section has no space to measure the viewport in.
    const Vec3 scale = GetTransform()->WorldScale();
    if (scale.x == 0 || scale.y == 0 || scale.z == 0) return;

    const Rect viewport = _scrollRect->Viewport()->BoundsIn(GetTransform());
    // RowsBetween counts y from the section's top edge, so both viewport edges are shifted by it.
    const float top = GetRectTransform().GetRect().Max().y;
    const GridGeometry::Rows rows =
        geometry.RowsBetween(viewport.Min().y - top, viewport.Max().y - top, itemCount + _supplementaryItemCount);
    // A viewport that starts partway down a row can touch one row more than `fitting`. With 4
    // columns and a `fitting` of 3, up to 16 views are kept and the rest destroyed.
    TrimPool(geometry.columns * (rows.fitting + 1));

    // Leading slots come before item 0. With 3 columns, 2 leading slots and rows 1 to 2, slots 3
    // to 8 hold items 1 to 6, so the end is 7, or the item count if that is lower.
    const int firstItem = std::max(0, geometry.columns * rows.first - _leadingSupplementaryItemCount);
    const int endItem = std::min(itemCount, geometry.columns * (rows.last + 1) - _leadingSupplementaryItemCount);
    // The range is also empty when no row is in view, or when the visible rows hold only the
    // caller's slots.
    if (endItem <= firstItem || !EnsurePoolSize(endItem - firstItem)) return DeactivateFrom(0);
    ShowItems(firstItem, endItem - firstItem);
}

void VirtualizedGridSection::ShowItems(int firstItem, int count) {
    // Cleared before any binding runs, so a rebind requested from within one is kept for the next
    // refresh.
    const bool rebindAll = std::exchange(forceRebind, false);
    DeactivateFrom(count);
    // A view's hooks, or the binding itself, may configure the section anew.
    for (int k = 0; k < std::min(count, InstantiatedCellCount()); ++k) {
        const int item = firstItem + k;
        const Ref<RectTransform> view = _pool[k].view;
        // Pool entry k shows item `firstItem` + k. While the first item stays the same, shown
        // views are left alone; once it changes, every shown view gets another item and is placed
        // and bound again.
        const bool showsAnother = std::exchange(_pool[k].index, item) != item;
        view->SetActive(true);
        if (!rebindAll && !showsAnother) continue;
        PositionCell(*view, item + _leadingSupplementaryItemCount);
        // Calls a copy, since the binding may configure or clear the section and so replace `bind`
        // while it runs.
        if (const Binder bindCell = bind) RunGuarded(view, [&] { bindCell(*view->Owner(), item); });
    }
}

bool VirtualizedGridSection::EnsurePoolSize(int needed) {
    // A view destroyed from elsewhere leaves an empty reference, which must not count towards the
    // number needed.
    std::erase_if(_pool, [](const Cell& cell) { return !cell.view; });
    while (InstantiatedCellCount() < needed) {
        const Ref<SceneObject> copy = cellTemplate.InstantiateInactive(Owner());
        const Ref<RectTransform> view = RectTransform::Of(copy);
        if (!view) {
            Log::Error(cellTemplate.Path() + " must have a rectangle transform.");
            copy->Destroy();
            return false;
        }
        // The new entry has index -1, so ShowItems sees a change of item and binds it on first
        // use.
        _pool.push_back({view});
    }
    return true;
}

void VirtualizedGridSection::TrimPool(int limit) {
    DeactivateFrom(limit);
    for (; InstantiatedCellCount() > limit; _pool.pop_back()) {
        if (_pool.back().view) _pool.back().view->Owner()->Destroy();
    }
}

void VirtualizedGridSection::DeactivateFrom(int first) {
    for (int k = first; k < InstantiatedCellCount(); ++k) {
        // No item has this index, so the view is bound afresh when it is next shown.
        _pool[k].index = -1;
        if (_pool[k].view) _pool[k].view->SetActive(false);
    }
}

void VirtualizedGridSection::PositionCell(RectTransform& cell, int slot) const {
    // With both anchors at the top left and the pivot in the middle, the anchored position is
    // exactly what CenterOf returns.
    cell.SetAnchors(kTopLeft, kTopLeft);
    cell.SetPivot(Vec2(0.5f));
    cell.SetSizeDelta(geometry.cellSize);
    cell.SetAnchoredPosition(geometry.CenterOf(slot));
}

void VirtualizedGridSection::PlaceSupplementary(const Cell& cell) {
    const Ref<SceneObject> object = cell.view->Owner();
    if (object->Parent() != Owner()) object->SetParent(Owner(), false);
    cell.view->SetLocalRotation(kNoRotation);
    cell.view->SetLocalScale(Vec3(1));
    PositionCell(*cell.view, cell.index);
    object->SetAsLastSibling();
}

void VirtualizedGridSection::RepositionSupplementaryCells() {
    std::erase_if(_supplementaryCells, [](const Cell& cell) { return !cell.view; });
    // Each placement makes its view the last sibling, so going backwards leaves the first recorded
    // view as the very last one.
    const std::vector<Cell> lastToFirst(_supplementaryCells.rbegin(), _supplementaryCells.rend());
    for (const Cell& cell : lastToFirst)
        PlaceSupplementary(cell);
}

} // namespace foundation
