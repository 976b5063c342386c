#pragma once

#include "data/enums/BoardTypes.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace data {

/// The look of a chapter's board.
struct ChapterThemeConfig {
    Sprite roadTextureStraightShape;
    Sprite roadTextureLShape;
    Color roadSideColor = Color::Clear();
    Color roadSideSideColor = Color::Clear();
    Color firstBrickColor = Color::Clear();
    Color secondBrickColor = Color::Clear();

    float brightness = 0.0f;
    Color oddColor = Color::Clear();
    Color evenColor = Color::Clear();
    Color mask2Color = Color::Clear();
    Color mask3Color = Color::Clear();
    Color fakeLightColor = Color::Clear();
    Sprite firstMaskTex;
    Sprite secondmMaskTex;
    Sprite thirdMaskTex;
    float maskTilling1 = 0.0f;
    float maskTilling2 = 0.0f;
    float maskTilling3 = 0.0f;
    float maskAlpha1 = 1.0f;
    float maskAlpha2 = 0.0f;
    float maskAlpha3 = 0.0f;
    float roundGroundIntensity = 0.0f;
    Color roundGroundColor = Color::Clear();

    bool enablePlacementOutline = true;
    Color placementOutlineColor;
    float placementOutlineWidth = 0.06f;
    float placementOutlineFeather = 0.04f;

    bool enableEnemyPathIndicator = true;
    Color enemyPathIndicatorColor{1, 0.08f, 0.35f, 0.95f};
    float enemyPathDotRadius = 0.12f;
    float enemyPathHeightOffset = 0.08f;
    float enemyPathPulseSpeed = 0.65f;
    float enemyPathPulseAmount = 0.55f;
    float enemyPathAppearDuration = 0.18f;
    float enemyPathDisappearDuration = 0.45f;
    float enemyPathDisappearCascade = 0.7f;

    Prefab mountain;
    std::vector<Prefab> miscTemplates;

    Color fogOfWarColor = Color::Clear();
    Color secondFogOfWarColor = Color::Clear();
    Color cloudBrighterColor = Color::Clear();
    Color cloudDarkerColor = Color::Clear();
    Color directionLightColor = Color::Clear();
    Color skyColor = Color::Clear();
    Sprite skySprite;
    /// Euler angles in degrees.
    Vec3 LightDir{61, 30, -172};
    WeatherType weatherType = WeatherType::None;
    Color mainHallColor = Color::Clear();
    Sprite backgroundIslandSprite;

    FIELDS(roadTextureStraightShape, roadTextureLShape, roadSideColor, roadSideSideColor, firstBrickColor,
           secondBrickColor, brightness, oddColor, evenColor, mask2Color, mask3Color, fakeLightColor, firstMaskTex,
           secondmMaskTex, thirdMaskTex, maskTilling1, maskTilling2, maskTilling3, maskAlpha1, maskAlpha2, maskAlpha3,
           roundGroundIntensity, roundGroundColor, enablePlacementOutline, placementOutlineColor, placementOutlineWidth,
           placementOutlineFeather, enableEnemyPathIndicator, enemyPathIndicatorColor, enemyPathDotRadius,
           enemyPathHeightOffset, enemyPathPulseSpeed, enemyPathPulseAmount, enemyPathAppearDuration,
           enemyPathDisappearDuration, enemyPathDisappearCascade, mountain, miscTemplates, fogOfWarColor,
           secondFogOfWarColor, cloudBrighterColor, cloudDarkerColor, directionLightColor, skyColor, skySprite,
           LightDir, weatherType, mainHallColor, backgroundIslandSprite)
};

} // namespace data
