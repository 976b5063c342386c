#pragma once

#include "battle/board/Tile.h"
#include "data/design/chapters/LevelLayout.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

class MainHall;
class ParallaxEffect;

/// Turns a layout's records into scene objects, a few in each frame, and keeps the board's live lists.
class LayoutManager : public Component {
public:
    using Theme = std::shared_ptr<const ChapterThemeConfig>;

    Task<> SetTiles(std::vector<Vec3> positions, Theme theme);
    void SetMainHall(const MainHallObject& placement, const ChapterThemeConfig& theme);
    Task<> SetRoads(std::vector<RoadObject> roads);
    Task<> SetMiscs(std::vector<MiscObject> obstacles, Theme theme);
    Task<> SetParallax(Sprite sprite, Color tint);
    Task<> SetFogOfWar(Color fogColor, Color cloudDarkColor, Color cloudBrightColor, Color secondFogColor);
    /// Hangs a mountain under each full block of tiles that has none yet: 3x3 blocks first, then 2x2.
    void DetectTiles3x3(const Prefab& mountain);
    void DetectTiles2x2(const Prefab& mountain);
    /// Fills the gaps of a rectangle with decorative tiles.
    Task<> SetFakeTiles(Vec3 start, Vec3 end, Theme theme);
    /// Logs which neighbours each tile has.
    void DetectTilesWithEmptySides() const;

    void SetMainHallDamage(float damage);
    void ReviveMainHall();
    bool IsMainHallAlive() const;

    const std::vector<Ref<Tile>>& Tiles() const { return tiles; }
    Ref<battle::MainHall> MainHall() const { return mainHall; }
    Ref<SceneObject> RoadParent() const { return roadParent; }

private:
    bool HasTile(Vec2i cell) const;
    void AddMountains(const Prefab& mountain, Vec2i firstCorner, Vec3 scale);
    void SpawnObstacle(const MiscObject& obstacle, const ChapterThemeConfig& theme);

    float mountainRotation = 86;
    Ref<SceneObject> tileParent, roadParent, miscParent, TurretParent, mountainParent, fakeTileParent;
    Prefab tileTemplate, fakeTileTemplate, mainhallTemplate, fogOfWarTemplate;
    OptionalRef<ParallaxEffect> parallaxEffect;
    Ref<ParticleSystem> cloudParticle;
    FIELDS(mountainRotation, tileParent, roadParent, miscParent, TurretParent, mountainParent, fakeTileParent,
           tileTemplate, fakeTileTemplate, mainhallTemplate, fogOfWarTemplate, parallaxEffect, cloudParticle)

    std::vector<Ref<Tile>> tiles;
    Ref<battle::MainHall> mainHall;
    /// The cells that a mountain already covers.
    std::vector<Vec2i> igonreTiles;
};

} // namespace battle
