#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class SpriteRenderer;
}

namespace battle {

class DeckItem;

/// One tile of an extra field. It shows whether it would land beyond the board's edge, and so be added.
class TileExtraField : public Component {
public:
    /// Where it will lie once the piece has arrived, if that is off the board.
    std::optional<Vec3> CheckPlace(const DeckItem& piece);
    void SetPlaceableState(bool state);
    void SetPlaceableView();
    void SetUnPlaceableView();
    bool IsPlacable() const { return isPlacable; }

private:
    Ref<SpriteRenderer> spriteRenderer, middleRenderer;
    float rayDistance = 1;
    Color unplaceableColor, placeableColor;
    /// The marks of a tile that can be placed, and of one that cannot.
    std::vector<Sprite> sprites;
    FIELDS(spriteRenderer, rayDistance, unplaceableColor, placeableColor, middleRenderer, sprites)

    bool isPlacable = false;
};

/// What lies first under the point, within that depth.
enum class GroundKind { Nothing, Outside, Board };
GroundKind GroundUnder(Vec3 point, float depth);

} // namespace battle
