/*
 * Builds a chapter's board step by step, then serves the battle's requests to add tiles, show
 * placement guides or query the board. Init stores the theme and applies it before Build awaits
 * the steps of LayoutManager in turn. Tiles added later through SetTiles repeat the steps that
 * depend on the tile list: outline, mountains and rim. Outline changes end in
 * ApplyPlacementOutlineValues, which records the current values, since the next fade starts from
 * them and new tiles receive them.
 */
#include "battle/board/LevelManager.h"

#include "battle/board/AllowedCells.h"
#include "battle/board/IslandRim.h"
#include "battle/board/LayoutManager.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/ground/WeatherManager.h"
#include "battle/hall/MainHall.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"
#include "data/design/chapters/ChapterConfig.h"
#include "engine/render/Camera.h"
#include "engine/render/world/SkyImage.h"
#include "engine/tween/Tweens.h"

#include <algorithm>

namespace battle {

namespace {

constexpr float kSettleSeconds = 0.3f;

PlacementOutline Blend(const PlacementOutline& from, const PlacementOutline& to, float t) {
    return {Lerp(from.color, to.color, t), Lerp(from.width, to.width, t), Lerp(from.feather, to.feather, t)};
}

} // namespace

REGISTER_COMPONENT(LevelManager)

void LevelManager::OnCreated() {
    // A newly laid road can add a cell to the island, so its edge has to be fitted again.
    Road::OnLaid().Subscribe(this, &LevelManager::FitRim);
}

LevelLayout LevelManager::DrawLayout(const ChapterConfig& levelConfig) const {
    const LevelLayout& layout =
        layoutIndex < 0 ? levelConfig.RandomLayout() : levelConfig.GetLayoutByIndex(layoutIndex);
    BetterDebug::Log("MAINHALL ROT => {}", EulerAngles(layout.mainHallObject.rotation).y);
    return layout;
}

// This isn't a coroutine itself: path count and theme are set within the call, and levelConfig
// isn't used after it returns. Only the layout moves on into Build.
Task<> LevelManager::Init(const ChapterConfig& levelConfig, LevelLayout layout) {
    chapterThemeConfig = levelConfig.chapterThemeConfig.Shared();
    PathManager::Instance()->SetPathCount(layout.PathCount());
    ApplyTheme();
    return Build(std::move(layout));
}

Task<> LevelManager::Build(LevelLayout layout) {
    // The member keeps this reference valid across the awaits, as long as Init isn't called again
    // meanwhile.
    const data::ChapterThemeConfig& theme = *chapterThemeConfig;
    co_await layoutManager->SetTiles(layout.tilesPosition, chapterThemeConfig);
    SetPlacementOutlineImmediate(false);
    layoutManager->SetMainHall(layout.mainHallObject, theme);
    // An empty path takes the first road that it is offered, so the loose ones come last.
    co_await layoutManager->SetRoads(layout.roadObjects);
    co_await layoutManager->SetRoads(layout.secondRoadObjects);
    co_await layoutManager->SetRoads(layout.nonPathRoadObjects);
    co_await layoutManager->SetParallax(theme.backgroundIslandSprite, theme.cloudDarkerColor);
    co_await layoutManager->SetFogOfWar(theme.fogOfWarColor, theme.cloudBrighterColor, theme.cloudDarkerColor,
                                        theme.secondFogOfWarColor);
    activeMiscObjects = layout.miscObjects;
    co_await layoutManager->SetMiscs(layout.miscObjects, chapterThemeConfig);
    layoutManager->DetectTiles3x3(theme.mountain);
    // Comes after the last road, so that the rim takes in the cells of all tiles and roads.
    FitRim();
    co_await RealSeconds(kSettleSeconds);
}

void LevelManager::ApplyTheme() {
    weatherManager->Init(chapterThemeConfig->weatherType);
    myCamera->backgroundColor = chapterThemeConfig->skyColor;
    myCamera->horizonColor = chapterThemeConfig->horizonColor;
    myCamera->lightColor = chapterThemeConfig->directionLightColor;
    myCamera->shadeColor = chapterThemeConfig->fakeLightColor;
    myCamera->lightRotation = Euler(chapterThemeConfig->LightDir);
    skyImage->SetSprite(chapterThemeConfig->skySprite);
    // Called for its side effect: Materials is up to date before Build spawns the first tile.
    MaterialsOf(chapterThemeConfig);
}

const BoardMaterials& LevelManager::MaterialsOf(const std::shared_ptr<const data::ChapterThemeConfig>& theme) {
    // The exchange stores the new theme and returns the old one, so the coats are rebuilt only
    // when the pointer differs. If they were readied before Init, the call in ApplyTheme costs
    // almost nothing.
    if (std::exchange(themeOfMaterials, theme) != theme) materials = BoardMaterials::Of(*theme);
    return materials;
}

const std::vector<Ref<Tile>>& LevelManager::Tiles() const {
    return layoutManager->Tiles();
}

bool LevelManager::HasTileWithin(Vec3 point, int cells) const {
    // The larger of the two axis distances counts, so the reach is a square. With cells = 1 and a
    // point in (4, 3), a tile in (5, 4) is near enough, but one in (6, 3) isn't.
    return std::ranges::any_of(Tiles(), [=, cell = CellOf(point)](const Ref<Tile>& tile) {
        const Vec2i away = glm::abs(CellOf(tile->Position()) - cell);
        return std::max(away.x, away.y) <= cells;
    });
}

Ref<MainHall> LevelManager::MainHall() const {
    return layoutManager->MainHall();
}

Ref<SceneObject> LevelManager::RoadParent() const {
    return layoutManager->RoadParent();
}

// Reads the live hall, so it must have been spawned.
MainHallObject LevelManager::MainHallObject() const {
    return {MainHall()->Position(), MainHall()->GetTransform()->Rotation()};
}

void LevelManager::ReviveMainHall() {
    layoutManager->ReviveMainHall();
}

bool LevelManager::IsMainHallAlive() const {
    return layoutManager->IsMainHallAlive();
}

void LevelManager::SetTiles(std::vector<Vec3> tilesPosition) {
    // Returns without waiting for the tiles; onTileSpawned tells when they stand.
    Start(AddTiles(std::move(tilesPosition)));
}

Task<> LevelManager::AddTiles(std::vector<Vec3> tilesPosition) {
    onTileChanged();
    co_await layoutManager->SetTiles(tilesPosition, chapterThemeConfig);
    // Gives the new tiles the outline that the others have at this moment, even halfway through a
    // fade.
    ApplyPlacementOutlineValues(currentPlacementOutline);
    layoutManager->DetectTiles3x3(chapterThemeConfig->mountain);
    FitRim();
    // Sent last, so that listeners find the mountains and the rim fitted too.
    onTileSpawned(tilesPosition);
}

void LevelManager::FitRim() {
    const Ref<IslandRim> rim = GetComponentInChildren<IslandRim>();
    if (!rim) return;
    std::vector<Vec2i> cells;
    for (const Ref<Tile>& tile : Tiles())
        cells.push_back(CellOf(tile->Position()));
    for (const Ref<Transform>& road : PathManager::Instance()->AllRoadObjects()) {
        const Vec2i cell = CellOf(road->Position());
        // Each road cell is added only if it isn't listed yet, so a road on a tile doesn't make
        // the rim go over the same four sides twice.
        if (std::ranges::find(cells, cell) == cells.end()) cells.push_back(cell);
    }
    rim->Fit(cells, chapterThemeConfig->weatherType);
}

void LevelManager::ShowPlacementGuides(std::vector<Vec3> cells) {
    const bool hasOutline = chapterThemeConfig && chapterThemeConfig->enablePlacementOutline;
    // Given cells take precedence, and the outline fades out. Without them it fades in if the
    // theme enables it, and is otherwise cleared at once. This first case reads the theme
    // unchecked, so Init must have run.
    if (allowedCells && !cells.empty()) {
        AnimatePlacementOutline(false);
        allowedCells->Show(std::move(cells), chapterThemeConfig->placementOutlineColor);
    } else if (hasOutline) {
        AnimatePlacementOutline(true);
    } else {
        SetPlacementOutlineImmediate(false);
    }
    PathManager::Instance()->ShowPlacementPath(chapterThemeConfig.get());
}

void LevelManager::HidePlacementGuides() {
    AnimatePlacementOutline(false);
    if (allowedCells) allowedCells->Hide();
    PathManager::Instance()->HidePlacementPath();
}

PlacementOutline LevelManager::OutlineFor(bool show) const {
    // A default outline stands for hidden, and is also the answer while there is no theme.
    if (!show || !chapterThemeConfig) return {};
    const data::ChapterThemeConfig& theme = *chapterThemeConfig;
    return {theme.placementOutlineColor, theme.placementOutlineWidth, theme.placementOutlineFeather};
}

void LevelManager::AnimatePlacementOutline(bool show) {
    const float duration = show ? placementOutlineFadeInDuration : placementOutlineFadeOutDuration;
    if (duration <= 0) return SetPlacementOutlineImmediate(show);
    // The old fade has to stop, or both would write to the tiles. The new one starts from the
    // current values, so a reversal doesn't jump: if fading in has brought the width from 0 to 2
    // out of 4, fading out goes from 2 back to 0.
    placementOutlineSequence.Stop();
    const auto write = [this, from = currentPlacementOutline, to = OutlineFor(show)](float t) {
        ApplyPlacementOutlineValues(Blend(from, to, t));
    };
    const Ease ease = show ? placementOutlineFadeInEase : placementOutlineFadeOutEase;
    placementOutlineSequence = Tweens::Progress(this, duration, write, {.ease = ease, .useUnscaledTime = true});
}

void LevelManager::SetPlacementOutlineImmediate(bool show) {
    // A fade still running would otherwise overwrite the values set here.
    placementOutlineSequence.Stop();
    ApplyPlacementOutlineValues(OutlineFor(show));
}

void LevelManager::ApplyPlacementOutlineValues(PlacementOutline outline) {
    currentPlacementOutline = outline;
    for (const Ref<Tile>& tile : Tiles())
        tile->ApplyPlacementOutline(outline);
}

} // namespace battle
