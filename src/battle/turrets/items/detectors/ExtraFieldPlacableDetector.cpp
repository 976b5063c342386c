#include "battle/turrets/items/detectors/ExtraFieldPlacableDetector.h"

#include "battle/ground/placing/DeckItem.h"
#include "battle/turrets/items/TileExtraField.h"

namespace battle {

namespace {
constexpr float kHoverHeight = 0.3f;
constexpr float kAnchorDepth = 1;
} // namespace

REGISTER_COMPONENT(ExtraFieldPlacableDetector)

void ExtraFieldPlacableDetector::Init(std::vector<Ref<TileExtraField>> pieceTiles, Ref<DeckItem> piece) {
    tiles = std::move(pieceTiles);
    _parentDeckItem = piece;
    const Ref<Transform> holder = GetTransform()->Parent();
    holder->SetLocalPosition(WithY(holder->LocalPosition(), kHoverHeight));
    RefreshVisuals();
}

bool ExtraFieldPlacableDetector::DetectCanPlace() {
    const bool addsTiles = CheckTilesPlacable();
    return addsTiles && GroundUnder(WithY(RayStart(), kHoverHeight), kAnchorDepth) == GroundKind::Board;
}

bool ExtraFieldPlacableDetector::CheckTilesPlacable() {
    if (!_parentDeckItem) return false;
    bool any = false;
    for (const Ref<TileExtraField>& tile : tiles) {
        if (tile->CheckPlace(*_parentDeckItem)) any = true;
    }
    return any;
}

} // namespace battle
