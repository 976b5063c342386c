#pragma once

#include "data/enums/BoardTypes.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

#include <map>

namespace data {

/// The look of a chapter's board.
struct ChapterThemeConfig {
    /// One cell of paving. The corner joins its picture's bottom and right edges.
    Sprite roadTextureStraightShape;
    Sprite roadTextureLShape;
    /// A road's verge and flank, its paving, and the tint of the picture on that.
    Color roadSideColor = Color::Clear();
    Color roadSideSideColor = Color::Clear();
    Color firstBrickColor = Color::Clear();
    Color secondBrickColor = Color::Clear();

    float brightness = 1.0f;
    Color oddColor = Color::Clear();
    Color evenColor = Color::Clear();
    /// Three white pictures that repeat across the tiles, one over the other, and their tints.
    Sprite firstMaskTex;
    Sprite secondmMaskTex;
    Sprite thirdMaskTex;
    Color mask1Color = Color::Clear();
    Color mask2Color = Color::Clear();
    Color mask3Color = Color::Clear();
    float maskAlpha1 = 1;
    float maskAlpha2 = 0;
    float maskAlpha3 = 0;
    /// Repeats in one cell.
    float maskTilling1 = 0;
    float maskTilling2 = 0;
    float maskTilling3 = 0;
    /// The soil under the turf, and how far it shows round each tile's rounded top.
    float roundGroundIntensity = 0;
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

    /// The rock that hangs under the tiles.
    Prefab mountain;
    Color mountainColor = Color::Clear();
    std::map<ObstacleTypes, Prefab> miscTemplates;

    Color fogOfWarColor = Color::Clear();
    Color secondFogOfWarColor = Color::Clear();
    Color cloudBrighterColor = Color::Clear();
    Color cloudDarkerColor = Color::Clear();
    /// The sunlight, and the light on the side that it misses.
    Color directionLightColor = Color::Clear();
    Color fakeLightColor = Color::Clear();
    /// The sky at the top of the screen, and at the bottom.
    Color skyColor = Color::Clear();
    Color horizonColor = Color::Clear();
    Sprite skySprite;
    /// Euler angles of the sunlight: x is the sun's height, y the way that shadows fall.
    Vec3 LightDir{61, 30, -172};
    WeatherType weatherType = WeatherType::None;
    Color mainHallColor = Color::Clear();
    Sprite backgroundIslandSprite;

    FIELDS(roadTextureStraightShape, roadTextureLShape, roadSideColor, roadSideSideColor, firstBrickColor,
           secondBrickColor, brightness, oddColor, evenColor, firstMaskTex, secondmMaskTex, thirdMaskTex, mask1Color,
           mask2Color, mask3Color, maskAlpha1, maskAlpha2, maskAlpha3, maskTilling1, maskTilling2, maskTilling3,
           roundGroundIntensity, roundGroundColor, enablePlacementOutline, placementOutlineColor, placementOutlineWidth,
           placementOutlineFeather, enableEnemyPathIndicator, enemyPathIndicatorColor, enemyPathDotRadius,
           enemyPathHeightOffset, enemyPathPulseSpeed, enemyPathPulseAmount, enemyPathAppearDuration,
           enemyPathDisappearDuration, enemyPathDisappearCascade, mountain, mountainColor, miscTemplates, fogOfWarColor,
           secondFogOfWarColor, cloudBrighterColor, cloudDarkerColor, directionLightColor, fakeLightColor, skyColor,
           horizonColor, skySprite, LightDir, weatherType, mainHallColor, backgroundIslandSprite)
};

} // namespace data
