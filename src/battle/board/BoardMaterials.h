#pragma once

#include "foundation/Prelude.h"

namespace engine {
class SurfaceCoat;
}
namespace data {
struct ChapterThemeConfig;
}

namespace battle {

/// A theme's ground and road pictures, as all of a board's tiles and roads share them.
struct BoardMaterials {
    static BoardMaterials Of(const ChapterThemeConfig& theme);

    std::shared_ptr<const SurfaceCoat> tileMaterial;
    std::shared_ptr<const SurfaceCoat> straightShapeRoadMaterial;
    std::shared_ptr<const SurfaceCoat> lShapeRoadMaterial;
};

} // namespace battle
