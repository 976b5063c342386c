#pragma once

#include "foundation/Prelude.h"
#include "foundation/ui/grid/GridGeometry.h"

namespace engine {
class ScrollView;
}

namespace foundation {

/// A long grid of equal cards inside a vertical scroll view, of which only the visible rows exist: their views are
/// bound to other items as the player scrolls. The caller may also place views of its own in slots before and after
/// the items. The `GridLayout` on its object only describes the geometry. Its template is `<GridSection>`.
class VirtualizedGridSection : public UiComponent {
public:
    /// `bind` fills the component on a copy of the template with an item. Without a scroll view, template or `bind`
    /// the section is cleared.
    template <class TView>
    void Configure(Ref<ScrollView> scrollView, Prefab cellTemplate, int itemCount,
                   std::function<void(Ref<TView>, int)> bind) {
        const auto bindCell = [bind](SceneObject& cell, int index) {
            const Ref<TView> view = cell.GetComponent<TView>();
            if (!view) engine::detail::ThrowMissingComponent(cell, typeid(TView));
            bind(view, index);
        };
        ConfigureCells(scrollView, std::move(cellTemplate), itemCount, bind ? Binder(bindCell) : Binder());
    }
    void Refresh(bool rebindVisibleCells = true);
    void Clear();

    /// Reserves slots for the caller's views: `leadingCount` before the items, and the rest after them.
    void SetSupplementaryItemCount(int count, int leadingCount = 0);
    /// Moves the caller's view into a slot, counted from the section's first.
    void PositionSupplementaryCell(Ref<SceneNode> cell, int logicalIndex);

    /// The views that show items now, in the items' order.
    template <class TView>
    std::vector<Ref<TView>> ActiveViews() const {
        std::vector<Ref<TView>> views;
        for (const Cell& cell : _pool) {
            if (cell.index < 0 || !cell.view) continue;
            if (const Ref<TView> view = cell.view->GetComponent<TView>()) views.push_back(view);
        }
        return views;
    }
    int ActiveCellCount() const;
    int InstantiatedCellCount() const { return static_cast<int>(_pool.size()); }

    void OnBound() override { SwitchLayoutOff(); }
    void OnEnabled() override;
    void OnDisabled() override { DeactivateFrom(0); }
    void OnLateFrame() override;

private:
    using Binder = std::function<void(SceneObject&, int)>;

    struct Cell {
        Ref<RectTransform> view;
        /// A pooled view's item, -1 while it is idle; a supplementary view's slot.
        int index = -1;
    };

    void ConfigureCells(Ref<ScrollView> scrollView, Prefab newTemplate, int count, Binder newBind);
    void ListenTo(Ref<ScrollView> scrollView);
    bool EnsureComponents();
    void SwitchLayoutOff();
    void UpdateGeometry();
    void SetLayoutHeight(float height);
    void RefreshVisibleCells();
    void ShowItems(int firstItem, int count);
    bool EnsurePoolSize(int needed);
    void TrimPool(int limit);
    void DeactivateFrom(int first);
    void PositionCell(RectTransform& cell, int slot) const;
    void PlaceSupplementary(const Cell& cell);
    void RepositionSupplementaryCells();

    std::vector<Cell> _pool;
    std::vector<Cell> _supplementaryCells;
    Ref<ScrollView> _scrollRect;
    Prefab cellTemplate;
    Binder bind;
    int itemCount = 0;
    int _supplementaryItemCount = 0;
    int _leadingSupplementaryItemCount = 0;

    GridGeometry geometry;
    float _preferredWidth = 0;
    Vec2 lastSectionSize{0};
    Vec2 lastViewportSize{0};
    bool configured = false;
    bool forceRebind = false;
    bool supplementaryLayoutDirty = false;
};

} // namespace foundation
