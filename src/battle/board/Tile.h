#pragma once

#include "foundation/Prelude.h"

namespace engine {
class MeshRenderer;
class SpriteRenderer;
} // namespace engine
namespace data {
struct ChapterThemeConfig;
}

namespace battle {

/// The edge that tiles show while an item is being placed.
struct PlacementOutline {
    Color color = Color::Clear();
    float width = 0;
    float feather = 0;
};

/// One ground square of the board. It stays in the board's list when a road hides it.
class Tile : public Component {
public:
    void Init(const ChapterThemeConfig& theme);
    void ApplyPlacementOutline(const PlacementOutline& outline);
    void Hide() { SetActive(false); }

    Vec3 Position() const { return GetTransform()->Position(); }
    Ref<Transform> View() const { return view; }
    bool IsFakeTile() const { return isFake; }

    bool IsNearRoad() const;
    bool IsOnRoad() const;
    bool IsNearTurret() const;
    bool IsNearMisc() const;
    bool IsNearEnemyEntrance() const;
    bool IsInMainHall() const;

private:
    /// The top, and the block under it.
    Ref<MeshRenderer> tileRenderer;
    Ref<MeshRenderer> blockRenderer;
    Ref<SpriteRenderer> outlineRenderer;
    Ref<Transform> view;
    bool isFake = false;
    FIELDS(tileRenderer, blockRenderer, outlineRenderer, view, isFake)
};

} // namespace battle
