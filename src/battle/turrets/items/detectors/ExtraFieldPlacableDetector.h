#pragma once

#include "battle/turrets/items/detectors/PlacementMarker.h"

namespace battle {

class DeckItem;
class TileExtraField;

/// Judges a held extra field: its anchor must stand on the board, and at least one of its tiles beyond it.
class ExtraFieldPlacableDetector : public PlacementMarker {
public:
    void Init(std::vector<Ref<TileExtraField>> pieceTiles, Ref<DeckItem> piece);
    bool DetectCanPlace();
    /// Checks every tile, each of which shows its own result.
    bool CheckTilesPlacable();
    void RefreshVisuals() { UpdateVisuals(DetectCanPlace()); }

    void OnFrame() override { RefreshVisuals(); }

private:
    Ref<DeckItem> _parentDeckItem;
    std::vector<Ref<TileExtraField>> tiles;
};

} // namespace battle
