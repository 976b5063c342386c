#pragma once

#include "data/enums/BoardTypes.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

#include <map>

namespace data {

/// The look of a chapter's board.
struct ChapterThemeConfig {
    /// A road's verge and flank, its paving, and the stones set in that.
    Color roadSideColor = Color::Clear();
    Color roadSideSideColor = Color::Clear();
    Color firstBrickColor = Color::Clear();
    Color secondBrickColor = Color::Clear();

    float brightness = 1.0f;
    Color oddColor = Color::Clear();
    Color evenColor = Color::Clear();
    /// Three white pictures that are strewn over the tiles, and their tints.
    Sprite firstMaskTex;
    Sprite secondmMaskTex;
    Sprite thirdMaskTex;
    Color mask1Color = Color::Clear();
    Color mask2Color = Color::Clear();
    Color mask3Color = Color::Clear();
    /// The soil round the island's edge.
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
    WeatherType weatherType = WeatherType::None;
    Color mainHallColor = Color::Clear();
    Sprite backgroundIslandSprite;

    FIELDS(roadSideColor, roadSideSideColor, firstBrickColor, secondBrickColor, brightness, oddColor, evenColor,
           firstMaskTex, secondmMaskTex, thirdMaskTex, mask1Color, mask2Color, mask3Color, roundGroundColor,
           enablePlacementOutline, placementOutlineColor, placementOutlineWidth, placementOutlineFeather,
           enableEnemyPathIndicator, enemyPathIndicatorColor, enemyPathDotRadius, enemyPathHeightOffset,
           enemyPathPulseSpeed, enemyPathPulseAmount, enemyPathAppearDuration, enemyPathDisappearDuration,
           enemyPathDisappearCascade, mountain, mountainColor, miscTemplates, fogOfWarColor, secondFogOfWarColor,
           cloudBrighterColor, cloudDarkerColor, directionLightColor, fakeLightColor, skyColor, horizonColor,
           weatherType, mainHallColor, backgroundIslandSprite)
};

} // namespace data
