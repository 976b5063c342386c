#include "battle/board/ThemePaint.h"

#include "battle/board/LevelManager.h"
#include "data/design/chapters/ChapterThemeConfig.h"
#include "engine/render/model/MeshRenderer.h"

namespace battle {

namespace {

std::pair<Color, Color> ColorsOf(ThemeSurface surface, const ChapterThemeConfig& theme) {
    switch (surface) {
    case ThemeSurface::RoadBed:
        return {theme.roadSideColor, theme.roadSideSideColor};
    case ThemeSurface::StraightPaving:
    case ThemeSurface::CornerPaving:
        return {theme.firstBrickColor, theme.secondBrickColor};
    case ThemeSurface::Turf:
        return {theme.evenColor, theme.mountainColor};
    default:
        return {theme.roundGroundColor, theme.mountainColor};
    }
}

} // namespace

REGISTER_COMPONENT(ThemePaint)

void ThemePaint::OnCreated() {
    const ChapterThemeConfig* theme =
        LevelManager::IsExist() ? LevelManager::Instance()->ChapterThemeConfig() : nullptr;
    if (!theme) return;
    const Ref<MeshRenderer> model = GetComponent<MeshRenderer>();
    std::tie(model->accent, model->accent2) = ColorsOf(surface, *theme);
    const BoardMaterials& materials = LevelManager::Instance()->Materials();
    if (surface == ThemeSurface::StraightPaving) model->coat = materials.straightShapeRoadMaterial;
    if (surface == ThemeSurface::CornerPaving) model->coat = materials.lShapeRoadMaterial;
}

} // namespace battle
