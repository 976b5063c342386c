#pragma once

#include "battle/ground/placing/BaseMisc.h"

namespace battle {

class ExtraFieldPlacableDetector;
class TileExtraField;

/// A piece of a few tiles. Those that are dropped beyond the board's edge become part of the board.
class ExtraField : public BaseMisc {
public:
    void Init() override;
    bool CanPlace() override;
    std::string_view Refusal() const override { return Refusals::Land; }
    void CheckDetect() override;
    Vec3 TryQualifiedPlacing() override;
    Task<> PlaceItem() override;

    /// Where the new tiles go. It also reports the use.
    std::vector<Vec3> GetPositionTilePlacable();
    static int GetTileDistance(Vec3 from, Vec3 to);

private:
    bool TryNearestEdge(Vec3 point);
    void HandleAnalyticEvent(int addedTiles) const;

    Ref<ExtraFieldPlacableDetector> placableDetector;
    std::vector<Ref<TileExtraField>> tiles;
    FIELDS(placableDetector, tiles)
};

} // namespace battle
