#pragma once

#include "engine/core/Color.h"
#include "engine/scene/Component.h"
#include "engine/scene/Prefab.h"
#include "foundation/Prelude.h"

namespace engine {
class SpriteRenderer;
}

namespace tutorial {

/// The blinking green tiles that show where an item belongs.
class TutorialTiles : public Component {
public:
    void SetTutorialTiles(const std::vector<Vec3>& positions, bool active);
    /// The same, with `dragEnd` added unless it is among the positions.
    void PreparePlacementTiles(std::vector<Vec3> positions, Vec3 dragEnd, bool active);
    void SetTutorialTilesActive(bool active);
    void ClearTutorialTiles();

    /// The earlier one on a tie; nothing without tiles.
    std::optional<Vec3> NearestTile(Vec3 point) const;
    bool HasTileWithin(Vec3 point, float distance) const;
    /// Whether a touch at that point counts as meant for a tile.
    bool IsTapNear(Vec3 point) const;

    void OnFrame() override;

private:
    struct Blinker {
        Ref<SpriteRenderer> renderer;
        float alpha = 1;
    };

    void ApplyTutorialTileBlinkColor(float fade);

    Prefab greenTile;
    float greenTileBlinkDuration = 0.45f;
    float greenTileBlinkMinAlpha = 0.35f;
    FIELDS(greenTile, greenTileBlinkDuration, greenTileBlinkMinAlpha)

    std::vector<Ref<SceneObject>> _instantiatedTiles;
    std::vector<Blinker> _tutorialTileSpriteColors;
    float elapsed = 0;
};

} // namespace tutorial
