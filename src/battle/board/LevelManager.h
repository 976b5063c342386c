#pragma once

#include "battle/board/BoardMaterials.h"
#include "battle/board/Tile.h"
#include "data/design/chapters/LevelLayout.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Camera;
class SkyImage;
} // namespace engine
namespace data {
struct ChapterConfig;
} // namespace data

namespace battle {

class AllowedCells;
class LayoutManager;
class MainHall;
class WeatherManager;

/// Builds the board of a battle, and is its front door afterwards.
class LevelManager : public SceneSingleton<LevelManager> {
public:
    /// Extra tiles are about to be added.
    Event<> onTileChanged;
    /// Extra tiles now stand at these positions.
    Event<const std::vector<Vec3>&> onTileSpawned;
    /// For tests and tools: build this layout instead of a random one.
    int layoutIndex = -1;
    /// A saved run's towers and items are being put back.
    bool isRestoring = false;

    /// A random layout of the chapter, unless `layoutIndex` names one.
    LevelLayout DrawLayout(const ChapterConfig& levelConfig) const;
    /// Builds the board from a layout, in the colours of the chapter.
    Task<> Init(const ChapterConfig& levelConfig, LevelLayout layout);

    /// In spawn order, with those that roads hide.
    const std::vector<Ref<Tile>>& Tiles() const;
    /// Whether the point's cell, or one that many cells away, is part of the board.
    bool HasTileWithin(Vec3 point, int cells) const;
    Ref<battle::MainHall> MainHall() const;
    Ref<SceneObject> RoadParent() const;
    Ref<battle::LayoutManager> LayoutManager() const { return layoutManager; }
    /// Null before `Init`.
    const data::ChapterThemeConfig* ChapterThemeConfig() const { return chapterThemeConfig.get(); }
    const BoardMaterials& Materials() const { return materials; }
    /// Also makes them what `Materials` gives, so that they can be readied before `Init`.
    const BoardMaterials& MaterialsOf(const std::shared_ptr<const data::ChapterThemeConfig>& theme);
    const std::vector<MiscObject>& MiscObjects() const { return activeMiscObjects; }
    data::MainHallObject MainHallObject() const;

    /// Adds tiles during the battle, one a frame.
    void SetTiles(std::vector<Vec3> tilesPosition);
    /// Dresses the island's edge, which runs around every tile and every road.
    void FitRim();
    /// Outlines the tiles or, if these are given, marks only the cells on which the held item may stand.
    void ShowPlacementGuides(std::vector<Vec3> cells = {});
    void HidePlacementGuides();
    void ReviveMainHall();
    bool IsMainHallAlive() const;

    void OnCreated() override;

private:
    Task<> Build(LevelLayout layout);
    Task<> AddTiles(std::vector<Vec3> tilesPosition);
    void ApplyTheme();
    PlacementOutline OutlineFor(bool show) const;
    void AnimatePlacementOutline(bool show);
    void SetPlacementOutlineImmediate(bool show);
    void ApplyPlacementOutlineValues(PlacementOutline outline);

    Ref<battle::LayoutManager> layoutManager;
    Ref<WeatherManager> weatherManager;
    Ref<Camera> myCamera;
    Ref<SkyImage> skyImage;
    OptionalRef<AllowedCells> allowedCells;
    float placementOutlineFadeInDuration = 0.2f;
    float placementOutlineFadeOutDuration = 0.35f;
    Ease placementOutlineFadeInEase = Ease::Linear;
    Ease placementOutlineFadeOutEase = Ease::Linear;
    FIELDS(layoutManager, weatherManager, myCamera, skyImage, allowedCells, placementOutlineFadeInDuration,
           placementOutlineFadeOutDuration, placementOutlineFadeInEase, placementOutlineFadeOutEase)

    std::shared_ptr<const data::ChapterThemeConfig> chapterThemeConfig;
    std::shared_ptr<const data::ChapterThemeConfig> themeOfMaterials;
    BoardMaterials materials;
    std::vector<MiscObject> activeMiscObjects;
    Tween placementOutlineSequence;
    PlacementOutline currentPlacementOutline;
};

} // namespace battle
