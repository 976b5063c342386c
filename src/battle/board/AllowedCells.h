/*
 * Declares a renderer that keeps its cells after Hide, so that they can still be drawn while they
 * fade out.
 */
#pragma once

#include "engine/render/Sprite.h"
#include "engine/render/world/WorldRenderer.h"
#include "foundation/Prelude.h"

namespace battle {

/// Marks the cells on which the held item may stand.
class AllowedCells : public WorldRenderer {
public:
    void Show(std::vector<Vec3> allowedCells, Color tint);
    void Hide() { isShown = false; }
    const std::vector<Vec3>& Cells() const { return cells; }

    void OnFrame() override;
    void Draw(WorldPass& pass) const override;

private:
    // Stays true during the fade-out, when isShown is already false, until visibility has reached
    // 0.
    bool HasAnythingToDraw() const override { return visibility > 0; }

    Sprite sprite;
    float fadeDuration = 0.2f;
    FIELDS(sprite, fadeDuration)

    std::vector<Vec3> cells;
    bool isShown = false;
    float visibility = 0;
};

} // namespace battle
