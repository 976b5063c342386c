#include "battle/turrets/items/TileExtraField.h"

#include "battle/ground/BoardGeometry.h"
#include "battle/ground/placing/DeckItem.h"
#include "battle/turrets/items/StartingSpots.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/SpriteRenderer.h"

namespace battle {

namespace {
constexpr float kProbeHeight = 2;
}

REGISTER_COMPONENT(TileExtraField)

GroundKind GroundUnder(Vec3 point, float depth) {
    const auto hit = Physics::Raycast({point, kDown}, depth, BoardLayers());
    if (!hit) return GroundKind::Nothing;
    return hit->collider->Owner()->Name() == "Outside" ? GroundKind::Outside : GroundKind::Board;
}

std::optional<Vec3> TileExtraField::CheckPlace(const DeckItem& piece) {
    // From the authored offset, which the piece's pop-in does not scale.
    const Vec3 offset = piece.GetTransform()->TransformDirection(GetTransform()->LocalPosition());
    const Vec3 landing = SnapToCell(piece.TargetMove() + offset);
    isPlacable = GroundUnder(landing + kUp * kProbeHeight, rayDistance) == GroundKind::Outside;
    SetPlaceableState(isPlacable);
    return isPlacable ? std::optional(landing) : std::nullopt;
}

void TileExtraField::SetPlaceableState(bool state) {
    if (state) return SetPlaceableView();
    SetUnPlaceableView();
}

void TileExtraField::SetPlaceableView() {
    middleRenderer->sprite = sprites.at(0);
    spriteRenderer->color = placeableColor;
}

void TileExtraField::SetUnPlaceableView() {
    middleRenderer->sprite = sprites.at(1);
    spriteRenderer->color = unplaceableColor;
}

} // namespace battle
