#pragma once

#include "foundation/Prelude.h"

namespace engine {
class GridLayout;
class RectTransform;
} // namespace engine

namespace menu {

/// Sets the cell size of a grid at the start, and again whenever `parentRect` changes its size.
class ResponsiveGrid : public Component {
public:
    virtual void AdjustCellSize() = 0;
    void OnLateFrame() override;

protected:
    Ref<GridLayout> gridLayoutGroup;
    Ref<RectTransform> parentRect;
    FIELDS(gridLayoutGroup, parentRect)

private:
    std::optional<Vec2> lastParentSize;
};

/// Makes that many columns and rows fill the parent.
class GridAnchors : public ResponsiveGrid {
public:
    Vec2 CardSize() const;
    void AdjustCellSize() override;

protected:
    int columns = 2;
    int rows = 2;
    FIELDS(columns, rows)
};

/// The grid whose cards set the size of the scene's other cards.
class DynamicGridAnchors : public GridAnchors {
public:
    static inline Ref<DynamicGridAnchors> Instance;
    void OnBound() override { Instance = this; }
    void AdjustCellSize() override;

private:
    /// Triples the cells of this grid alone.
    bool isUsedHereOnly = false;
    FIELDS(isUsedHereOnly)
};

/// The same for the tiles of prints, jokers and items.
class ResourcesDynamicGridAnchors : public GridAnchors {
public:
    static inline Ref<ResourcesDynamicGridAnchors> Instance;
    ResourcesDynamicGridAnchors();
    void OnBound() override { Instance = this; }
};

/// Anchors that no other grid follows.
class SelectedAbilityDynamicAnchors : public GridAnchors {};

// The followers. Without their anchors in the scene they keep their authored cells.

/// As large as the cards.
class DynamicGridSize : public ResponsiveGrid {
public:
    void AdjustCellSize() override;
};

/// A little smaller than the cards.
class MergeDynamicGridSize : public ResponsiveGrid {
public:
    void AdjustCellSize() override;
};

/// As large as the tiles.
class ResourcesDynamicGridSize : public ResponsiveGrid {
public:
    void AdjustCellSize() override;
};

} // namespace menu
